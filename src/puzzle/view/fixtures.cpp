/*
 * Sets up the unmoving things of a stage once, in the constructor, from the cells of the board,
 * and later only changes their states. Portals, belts and most line pieces are skeletons from
 * Figures, remembered for later; line ends, arrows and beads are plain pictures added to the board
 * node and not touched again. play() answers events by starting belts and lines, while update()
 * reads from the board which portals a piece is passing.
 */
#include "puzzle/view/fixtures.h"
#include "canvas/picture.h"

namespace puzzle {
using namespace canvas;

namespace {
// The side as the hour at that place on a clock face, which ends the file's name: GLine_end to the
// left is ui/GLine_end9.png.
const char* clockHour(Side side) { // of the picture's name
    switch (side) {
    case Side::Right: return "3";
    case Side::Down: return "6";
    case Side::Left: return "9";
    case Side::Up: return "12";
    }
    return "";
}
}

Fixtures::Fixtures(Node& board, Figures& figures, const Board& state, const Places& places)
    : m_figures(figures)
    , m_board(state)
    , m_places(places) {
    for (const Spot at : state.spots()) {
        const Cell& cell = state[at];
        if (cell.portal != Portal::None)
            addPortal(at);
        if (cell.ground == Ground::Belt)
            m_belts.emplace_back(figures.take(Show::Belt, places.at(at), true))->setAngle(degreesOf(cell.beltSide));
        if (cell.ground == Ground::Guide)
            addLine(board, at);
        // Falling down is the usual way and gets no arrow; nor does a flow that leads to a cell
        // that isn't present.
        if (cell.flow.leaves() != Side::Down && state[next(at, cell.flow.leaves())].isPresent)
            addArrow(board, at);
    }
    // Only after the loop, since the partner of a portal may come later among the spots.
    markPairs(board);
}

void Fixtures::play(const Event& event) {
    if (event.kind == Event::BeltsStart || event.kind == Event::BeltsStop)
        for (Skeleton* belt : m_belts)
            startState(*belt, event.kind == Event::BeltsStart ? "Conbey_Move" : "Conbey_Stop", true, 1);
    // Only straight pieces and corners are in m_lines, so an event on a line's end, or on a cell
    // without a line, matches nothing.
    if (event.kind == Event::ApprovalSteps || event.kind == Event::Hit || event.kind == Event::Burst)
        for (const auto& [at, line] : m_lines)
            if (at == event.at)
                startState(*line, "Play", false, 1);
}

// --- portals: pieces go in where they leave the cell, and come out where they enter it ---

void Fixtures::addPortal(Spot at) {
    const Cell& cell = m_board[at];
    const bool isEntrance = cell.portal == Portal::Entrance;
    // With a flow that leaves downwards, an entrance stands at the lower side of its cell and an
    // exit at the upper.
    const Side side = isEntrance ? cell.flow.leaves() : opposite(cell.flow.leaves());
    const Vec2 place = m_places.at(at) + m_places.towards(side) * 0.75f;
    Skeleton* figure = m_figures.take(isEntrance ? Show::Entrance : Show::Exit, place, true);
    figure->setAngle(turn(Side::Up, side));
    m_gates.push_back({at, figure, place});
}

// Both ends of a pair wear a bead of one colour, so that it can be seen where a piece will come out.
void Fixtures::markPairs(Node& board) {
    constexpr canvas::Rgb colours[] = {{255, 214, 64},  {255, 92, 92},  {92, 214, 92},   {72, 164, 255},
                                       {214, 112, 255}, {255, 152, 56}, {255, 255, 255}, {64, 224, 208},
                                       {255, 140, 200}, {150, 110, 70}, {120, 130, 160}, {190, 240, 120}};
    size_t pair = 0;
    for (const Gate& gate : m_gates) {
        // A single pair needs no telling apart. Exits are passed over so that each pair is counted
        // once, from its entrance. With twelve colours, the thirteenth pair wears the first again.
        if (m_gates.size() <= 2 || m_board[gate.at].portal != Portal::Entrance)
            continue;
        const Spot partner = m_board[gate.at].partner;
        for (const Gate& end : m_gates)
            if (end.at == gate.at || end.at == partner) {
                auto* bead = board.add(Picture::load("ui/portal_bead.png"), depth::PortalBeads);
                bead->setPosition(end.place);
                bead->setScale(m_places.scale);
                bead->setColor(colours[pair % std::size(colours)]);
            }
        ++pair;
    }
}

void Fixtures::addArrow(Node& board, Spot at) {
    const Side side = m_board[at].flow.leaves();
    auto* arrow = board.add(Picture::load("ui/flow_arrow.png"), depth::FlowArrows);
    arrow->setPosition(m_places.at(at) + m_places.towards(side) * 0.5f);
    arrow->setScale(m_places.scale);
    // The picture points down, so the turn is reckoned from there.
    arrow->setAngle(turn(Side::Down, side));
}

// update() calls this in each step of the passage, and startState() winds the state back each
// time. The gate is thus held at the start of its state and runs on only when the calls stop.
void Fixtures::pass(Spot portal, const char* state) {
    for (Gate& gate : m_gates)
        if (gate.at == portal) {
            startState(*gate.figure, state, false, 1); // runs once the piece is through
            gate.isPassed = true;
        }
}

void Fixtures::update() {
    for (const Gate& gate : m_gates) {
        const Cell& cell = m_board[gate.at];
        // The entrance drives both gates: until the share reaches divesUntil its own is held,
        // afterwards that of its partner.
        if (cell.portal == Portal::Entrance && isPassing(cell))
            passShare(cell) < divesUntil ? pass(gate.at, "Potal_Blue_In") : pass(cell.partner, "Potal_Red_Out");
    }
    // Only gates that pass() has started go back to the idle loop of their row.
    for (Gate& gate : m_gates)
        if (gate.isPassed && hasEnded(*gate.figure)) {
            gate.isPassed = false;
            const bool isEntrance = m_board[gate.at].portal == Portal::Entrance;
            startState(*gate.figure, figureOf(isEntrance ? Show::Entrance : Show::Exit).state, true, 1);
        }
}

// --- lines of documents ---

void Fixtures::addLineEnd(Node& board, Spot at, const char* name, Side side) {
    auto* picture = board.add(Picture::load(std::string("ui/") + name + clockHour(side) + ".png"), depth::UnderRows);
    picture->setPosition(m_places.at(at));
    picture->setScale(m_places.scale * Places::cellArt);
}

void Fixtures::addLine(Node& board, Spot at) {
    const Cell& cell = m_board[at];
    // Tested before the start, so a cell that is both is drawn as an end. It then has its side
    // from guideSide: leading right, it shows GLine_end9.
    if (cell.isGuideEnd)
        return addLineEnd(board, at, "GLine_end", cell.isGuideStart ? opposite(cell.guideSide) : cell.guideFrom);
    if (cell.isGuideStart)
        return addLineEnd(board, at, "GLine_start", cell.guideSide);
    Skeleton* line = m_figures.take(cell.isGuideCorner ? Show::LineCorner : Show::Line, m_places.at(at), false);
    m_lines.emplace_back(at, line);
    if (!cell.isGuideCorner)
        return line->setAngle(degreesOf(cell.guideSide));
    // A corner joins one of left and right with one of up and down, so two answers settle it,
    // whichever way the documents go. From left to down gives true and false, hence 270.
    const bool joins[] = {cell.guideFrom == Side::Left || cell.guideSide == Side::Left,
                          cell.guideFrom == Side::Up || cell.guideSide == Side::Up};
    line->setAngle(joins[0] ? (joins[1] ? 0 : 270) : (joins[1] ? 90 : 180));
}
}
