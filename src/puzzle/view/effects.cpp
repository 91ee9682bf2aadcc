#include "puzzle/view/effects.h"
#include "canvas/app.h"
#include <numbers>

namespace puzzle {
using canvas::Skeleton;
using canvas::Vec2;

namespace {
constexpr float outlineStays = 0.6f, outlineFades = 0.21f;

struct ByBall { // how it looks when a ball marks and bursts it
    Block block;
    const char *marks, *bursts;
};
constexpr ByBall byBall[] = {
    {Block::Clock, "MB_Clock_Active", "MB_Clock_Explode"},
    {Block::FlowerPot, "MB_Floweplot_Active", "MB_Flowerpot_Explode"},
    {Block::Cup, "MB_Cup_Active", "MB_Cup_Explode"},
    {Block::Mouse, "MB_Mouse_Active", "MB_Mouse_Explode"},
    {Block::Diary, "MB_Diary_Active", "MB_Diary_Explode"},
    {Block::Tablet, "MB_Tablet_Active", "MB_Tablet_Explode"},
    {Block::RowRocket, "MB_Rocket_Active", "MB_Mouse_Explode"},
    {Block::ColumnRocket, "MB_Rocket_Active", "MB_Mouse_Explode"},
    {Block::Popcorn, "MB_Popcorn_Active", "MB_Mouse_Explode"},
    {Block::ShootingStar, "MB_Icecream_Active", "MB_Mouse_Explode"},
};
const ByBall& byBallOf(Block block) { // anything else: like the first
    const auto found = std::ranges::find(byBall, block, &ByBall::block);
    return found == std::end(byBall) ? byBall[0] : *found;
}
}

Effects::Effects(Figures& figures, LivePieces& live, const Board& board, const Places& places)
    : m_figures(figures)
    , m_live(live)
    , m_board(board)
    , m_places(places) {
    m_slides.reserve(size_t(columns) * rows);
    m_lasting.reserve(size_t(columns) * rows * 2);
}

void Effects::playRow(Show show, Spot at) { m_figures.play(show, m_places.at(at))->setZ(depthOf(at.y) + 1); }

void Effects::burst(Block colour, Spot at) { playRow(burstOf(colour), at); }

void Effects::play(const Event& event) {
    const Spot at = event.at;
    const auto show = [&](Show what) { m_figures.play(what, m_places.at(at)); };
    switch (event.kind) {
    case Event::SwapStarts: return playSwap(event);
    case Event::Burst: return burst(Block(event.value), at);
    case Event::Gathers: m_slides.push_back({Block(event.value), at, event.to, m_board.clock}); return;
    case Event::Hit: return show(m_board[at].block == Block::Garbage ? Show::Papers : Show::Tile);
    case Event::IceBreaks: return show(Show::IceBreaks);
    case Event::LockHit: return show(event.value ? Show::Lock2 : Show::Lock1);
    case Event::BundleHit: return show(event.value == 3 ? Show::Snow : Show::Ice), show(Show::Tile);
    case Event::DocumentsHit:
        return playRow(event.value == 1 ? Show::Box1 : event.value == 2 ? Show::Box2 : Show::Box3, at);
    case Event::CoffeeCleaned: return show(Show::Crown), show(Show::Tile);
    case Event::CupHit: return event.value ? void() : playRow(Show::CupEnds, at);
    case Event::CanThrows: return show(Show::PaperThrow);
    case Event::Enchanted: return show(Show::Enchanted), m_live.pulse(m_board, at);
    case Event::TurfGrows: return show(Show::Turf);
    case Event::Outline: return outline(at, Side(event.value));
    case Event::SpecialMade: return m_live.isBorn(at) ? void() : show(Show::Merge);
    case Event::Readied: return playReady(Combo(event.value), at);
    case Event::Blast: return playBlast(event);
    case Event::BallMarks: return markByBall(Block(event.value), at), playLightning(event.to, at);
    case Event::BallExplodes:
        unmark(at);
        startState(*m_figures.play(Show::BallBursts, m_places.at(at)), byBallOf(Block(event.value)).bursts, false, 1);
        return;
    case Event::PieceLands:
        if (m_board.flying[size_t(event.value)].isLanded)
            m_live.swell(m_board, at);
        return;
    default: return;
    }
}

void Effects::bearSpecial(Spot at) {
    for (const auto& [where, special] : std::span(m_board.newSpecials).first(size_t(m_board.newSpecialCount)))
        if (where == at && !m_live.isBorn(at)) {
            m_live.bear(m_board, at, special);
            m_figures.play(Show::Merge, m_places.at(at));
        }
}

void Effects::playSwap(const Event& event) {
    const bool isAcross = event.at.y == event.to.y;
    if (Combo(event.value) == Combo::None)
        m_figures.play(Show::Move, (m_places.at(event.at) + m_places.at(event.to)) / 2, isAcross ? 0 : 90);
    else
        m_figures.play(Show::Merge, m_places.at(event.to), isAcross ? 90 : 0);
}

// --- specials ---

void Effects::playReady(Combo combo, Spot at) {
    m_live.swell(m_board, at);
    const Block block = m_board[at].block;
    const bool isWide = m_board.stage.hasWideRockets;
    const bool hasLines = combo == Combo::RowRocketStar || combo == Combo::ColumnRocketStar;
    if (!hasLines && !(combo == Combo::None && isRocket(block) && isWide))
        return;
    const bool isRow = hasLines ? combo == Combo::RowRocketStar : block == Block::RowRocket;
    for (int way = -1; way <= 1; ++way) { // rockets where the other lines will run
        const Spot beside = isRow ? Spot{at.x, at.y + way} : Spot{at.x + way, at.y};
        if ((!hasLines && !way) || !beside.isOnBoard() || !m_board[beside].isPresent)
            continue;
        Skeleton* rocket =
            m_figures.play(isWide ? Show::WideRocket : Show::Rocket, m_places.at(beside), isRow ? 90 : 0);
        const Wait& ready = isWide ? waits.wideRocketReady : waits.rocketReady;
        startState(*rocket, ready.state, false, float(ready.speed));
        rocket->setZ(hasLines ? depth::ReadyBeside : depth::OverRows);
    }
}

void Effects::playRocket(const Event& event, bool isRow, float breadth) {
    Skeleton* figure = m_figures.play(Show::RocketFires, m_places.at(event.at), isRow ? 0 : 90);
    figure->setScale({1.5f * m_places.scale, 0.5f * breadth * m_places.scale});
    const int cellsLater = event.to ? std::abs(event.at.x - event.to.x) + std::abs(event.at.y - event.to.y) : 0;
    if (figure->track())
        figure->track()->setTime(-inSeconds(cellsLater * perCell));
}

void Effects::playPopcorn(Show show, Spot at) {
    for (const Side side : allSides)
        m_figures.play(show, m_places.at(at) + m_places.towards(side) / 2, turn(Side::Left, side));
}

void Effects::playBlast(const Event& event) {
    const Spot at = event.at;
    unmark(at);
    const Vec2 middle = m_places.at(at);
    switch (Blast(event.value)) {
    case Blast::Row: return playRocket(event, true, 1);
    case Blast::Column: return playRocket(event, false, 1);
    case Blast::WideRow: return playRocket(event, true, 1.2f);
    case Blast::WideColumn: return playRocket(event, false, 1.2f);
    case Blast::Popcorn: return playPopcorn(Show::PopcornFires, at);
    case Blast::IcePopcorn: return playPopcorn(Show::IcePopcornFires, at);
    case Blast::PopcornLands: m_figures.play(Show::PopcornLands, middle); return;
    case Blast::Star: m_figures.play(Show::StarFires, middle); return;
    case Blast::Stars: m_figures.play(Show::StarFires, middle)->setScale(1.45f * m_places.scale); return;
    case Blast::Ball:
        m_lasting.push_back({Show::BallFires, m_figures.take(Show::BallFires, middle, true), at, 0});
        return;
    case Blast::Board:
        m_figures.play(Show::BoardBursts, middle);
        if (shake)
            shake(middle);
    }
}

// --- mirror balls ---

void Effects::markByBall(Block block, Spot at) {
    unmark(at);
    const bool isWide = isRocket(block) && m_board.stage.hasWideRockets;
    Skeleton* mark = m_figures.take(Show::BallMarks, m_places.at(at), true);
    startState(*mark, isWide ? "MB_Rocket_Plus_Active" : byBallOf(block).marks, true, 1);
    mark->setScale(m_places.scale * (isColour(block) ? 1.1f : 1));
    mark->setAngle(block == Block::RowRocket ? 90 : 0);
    mark->setZ(isColour(block) ? depth::OverPieces : depth::UnderRows);
    m_lasting.push_back({Show::BallMarks, mark, at, 0});
}

void Effects::unmark(Spot at) {
    std::erase_if(m_lasting, [&](const Lasting& one) {
        const bool ends = one.show == Show::BallMarks && one.at == at;
        if (ends)
            m_figures.giveBack(one.show, one.figure);
        return ends;
    });
}

void Effects::playLightning(Spot ball, Spot at) {
    const Vec2 from = m_places.at(ball), way = m_places.at(at) - from;
    Skeleton* line = m_figures.play(Show::BallLine, from, std::atan2(-way.y, way.x) * 180 / std::numbers::pi_v<float>);
    line->setScale(way.length() / 600);
}

// --- the shape of a match ---

void Effects::outline(Spot at, Side side) {
    Skeleton* line = m_figures.take(Show::Outline, m_places.at(at) + m_places.towards(side) / 2, true);
    line->setAngle(turn(Side::Down, side));
    m_lasting.push_back({Show::Outline, line, at, outlineStays + outlineFades});
}

void Effects::update() {
    m_figures.update();
    const bool hasBall = m_board.ball.phase != Board::Ball::None;
    std::erase_if(m_lasting, [&](Lasting& one) {
        bool ends = !hasBall && one.show != Show::Outline;
        if (one.show == Show::Outline) {
            one.left -= canvas::stepSeconds;
            one.figure->setOpacity(uint8_t(255 * std::clamp(one.left / outlineFades, 0.f, 1.f)));
            ends = one.left <= 0;
        }
        if (ends)
            m_figures.giveBack(one.show, one.figure);
        return ends;
    });
    std::erase_if(m_slides, [&](Slide& slide) {
        if (m_board.clock - slide.start < slideTime)
            return false;
        burst(slide.block, slide.to);
        bearSpecial(slide.to);
        return true;
    });
}
}
