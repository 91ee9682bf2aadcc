/*
 * Fingers go into the board from here, and what the board tells comes out as pictures, sounds and
 * news. init must succeed before anything else runs, since it fills the board and makes the view
 * that every step and touch uses. After that update either hands the time to the flow or steps the
 * board itself, and showBoard passes the gathered events on and empties their list. Flow and
 * corner may be absent, so the code here tests for them before each use.
 */
#include "puzzle/view/layer_puzzle.h"
#include "canvas/app.h"
#include "engine/measuring.h"
#include "engine/screen_metrics.h"
#include "maps/map_files.h"
#include "progress/save.h"
#include "puzzle/flow/stage_flow.h"
#include "puzzle/view/board_view.h"
#include "puzzle/view/heights.h"
#include "puzzle/view/skills/skill_corner.h"
#include "puzzle/view/sounds.h"
#include <bitset>

using namespace puzzle;
using canvas::Touch;

vqLayerPuzzle::vqLayerPuzzle()
    : m_board(std::make_unique<Board>()) {}
vqLayerPuzzle::~vqLayerPuzzle() = default;

bool vqLayerPuzzle::init(const Stage& stage, const std::string& map, uint64_t seed) {
    checkMemory("vqLayerPuzzle::initPuzzle() ss");
    const auto complain = [&](const std::string& line) { maps::complain("board " + map + ": " + line); };
    const std::optional<tiled::File> file = maps::openMap("puz_map/", map + ".tmx");
    if (!file)
        return false;
    setUp(*m_board, file->read(), stage, seed, complain);
    // The cells are known only once setUp has read the map. A refusal here or above leaves m_view
    // null, so a layer whose init gave false must not be updated or touched.
    if (m_board->spots().empty()) {
        complain("has no cell");
        return false;
    }
    canvas::Node* over = add(canvas::build<canvas::Node>(), height::OverBoard);
    m_view =
        add(canvas::build<BoardView>(*m_board, Places(canvas::app::window(), getGameUiScale()), *over), height::Board);
    // The finger that came last plays, whatever rests on the glass beside it.
    const auto ifItPlays = [this](void (vqLayerPuzzle::*act)(const Touch&)) {
        return [this, act](std::span<const Touch> touches) {
            for (const Touch& touch : touches)
                if (touch.finger == m_finger)
                    (this->*act)(touch);
        };
    };
    listen(canvas::Fingers{.began =
                               [this](std::span<const Touch> touches) {
                                   // A touch that is refused leaves m_finger alone, so a tap on
                                   // the corner doesn't take the play from a finger that is
                                   // dragging.
                                   for (const Touch& touch : touches)
                                       if (touchBegan(touch))
                                           m_finger = touch.finger;
                               },
                           .moved = ifItPlays(&vqLayerPuzzle::touchMoved),
                           .ended = ifItPlays(&vqLayerPuzzle::touchEnded)});
    updateEachStep();
    checkMemory("vqLayerPuzzle::initPuzzle() ee");
    return true;
}

void vqLayerPuzzle::startFlow() { m_flow = std::make_unique<StageFlow>(*this); }

void vqLayerPuzzle::addCorner() { m_corner = std::make_unique<SkillCorner>(*this, *m_board, m_view->places()); }

void vqLayerPuzzle::update(float dt) {
    // Once startFlow has run, the board is no longer stepped from here.
    if (m_flow)
        m_flow->update(dt);
    else
        stepBoard();
}

void vqLayerPuzzle::stepBoard() {
    step(*m_board);
    showBoard();
}

void vqLayerPuzzle::showBoard() {
    Events& events = m_board->events;
    std::bitset<size_t(Sound::Count)> heard; // many blasts at once are one sound
    for (const Event& event : events)
        if (event.kind != Event::Sound)
            m_view->play(event);
        else if (!heard.test(size_t(event.value))) {
            heard.set(size_t(event.value));
            hear(Sound(event.value));
        }
    m_view->show();
    if (m_corner) {
        for (const Event& event : events)
            m_corner->hear(event);
        m_corner->show();
    }
    // The list is walked by index and its count read anew each time, since told may lengthen it.
    // What is added now reaches told alone: view and corner have had their turn.
    if (told)
        for (int i = 0; i < events.count; ++i) // who hears may tell more
            told(events.list[size_t(i)]);
    events.count = 0;
}

bool vqLayerPuzzle::touchBegan(const Touch& touch) {
    const Spot at = m_view->places().cellAt(touch.at);
    // The order counts: a touch for which liftShade answers true is used up and reaches neither
    // guide nor board.
    if ((m_flow && !m_flow->hasBegun()) || m_view->liftShade() || (m_flow && !m_flow->guide().takesTouch(at, touch.at)))
        return false;
    // press comes last because it changes the board, which a touch taken by the corner must not
    // do.
    if ((m_corner && m_corner->touch(touch.at)) || !press(*m_board, at))
        return false;
    m_view->touch();
    if (m_board->finger.canSwipe)
        m_view->hold({at, 0, 0});
    return true;
}

void vqLayerPuzzle::touchMoved(const Touch& touch) {
    const Finger& finger = m_board->finger;
    if (!finger.canSwipe)
        return;
    // Measured in cells from where the touch began, not from its last place.
    const canvas::Vec2 way = (touch.at - touch.start) / m_view->places().cell;
    const bool isAcross = std::abs(way.x) > std::abs(way.y);
    // The lesser direction counts for 0.3 and both stop at 0.4 cells: a pull of 0.6 across and 0.2
    // down leans 0.4 and 0.06.
    const auto lean = [](float pull, bool isMain) { return std::clamp(pull * (isMain ? 1 : 0.3f), -0.4f, 0.4f); };
    m_view->hold({finger.cell, lean(way.x, isAcross), lean(-way.y, !isAcross)});
    // The board gets the whole way, not the shortened lean. finger refers to the board's own, so
    // the test below sees what drag made of it.
    drag(*m_board, way.x, -way.y);
    if (!finger.canSwipe)
        m_view->letGo();
}

void vqLayerPuzzle::touchEnded(const Touch& touch) {
    const Spot at = m_view->places().cellAt(touch.at);
    puzzle::release(*m_board, at);
    if (m_flow)
        m_flow->release(touch.at, at);
    if (vqSave::the().isShowDebug(vqSave::TapsMakeSpecials))
        turnTappedIntoSpecial(*m_board, at);
    m_view->letGo();
    m_finger = -1;
}
