/*
 * Shows the pieces that fly over the board. Slot i of m_flyers belongs to slot i of the board's
 * flying pieces: the board decides age, target and landing, and this code works out the path.
 * start() must be called for a slot when its piece sets off; update() then moves it each step and
 * gives its figures back once it has landed. Rockets, stars, helpers and sparks are skeletons from
 * Figures, while popcorn and garbage have none and are drawn by paint().
 */
#include "puzzle/view/flyers.h"
#include "canvas/app.h"
#include "engine/lib.h"
#include <numbers>

namespace puzzle {
using namespace canvas;

namespace {
bool isPopcorn(const FlyingPiece& piece) {
    return piece.kind == FlyingPiece::Popcorn || piece.kind == FlyingPiece::PopcornPair;
}

Vec2 bezier(Vec2 from, Vec2 one, Vec2 other, Vec2 to, float t) {
    const float s = 1 - t;
    return from * (s * s * s) + one * (3 * s * s * t) + other * (3 * s * t * t) + to * (t * t * t);
}

// x comes before y so that up is 0 and right is 90; no movement at all gives 0.
float degrees(Vec2 way) { return std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>; } // from straight up
}

Flyers::Flyers(Figures& figures, const Board& board, const Places& places)
    : m_figures(figures)
    , m_board(board)
    , m_places(places)
    , m_popcorn("P_Popcorn_01", Places::cellArt * places.scale)
    , m_garbage("P_Garbage", Places::cellArt * places.scale) {}

Vec2 Flyers::originOf(const FlyingPiece& piece) const { // a helper comes from beside the board
    return piece.from ? m_places.at(piece.from) : Vec2{200, 200} * m_places.scale;
}

void Flyers::start(int slot) {
    const FlyingPiece& piece = m_board.flying[size_t(slot)];
    Flyer& flyer = m_flyers[size_t(slot)];
    // The slot may still hold figures of its last flight, and clearing it first would lose them.
    land(flyer);
    flyer = {};
    flyer.at = originOf(piece);
    // The second spark reads trail[3], so it waits at the start for the first three steps.
    flyer.trail.fill(flyer.at);
    flyer.wind = vqLib::lookFloat(0.2f, 0.28f);
    // Each popcorn begins half a turn away from the one before.
    if (isPopcorn(piece)) // two that start together part at once
        flyer.turn = std::exchange(m_startsLeft, !m_startsLeft) ? std::numbers::pi_v<float> : 0;
    // A flyer has one show for both its figures, because land() gives them back by it.
    const auto take = [&](Show show, size_t i) {
        flyer.show = show;
        flyer.figures[i] = m_figures.take(show, flyer.at, true);
        flyer.figures[i]->setZ(piece.kind == FlyingPiece::Spark ? depth::Blasts : depth::Flyers);
    };
    if (piece.kind == FlyingPiece::RowRocket || piece.kind == FlyingPiece::ColumnRocket)
        take(m_board.stage.hasWideRockets ? Show::WideRocket : Show::Rocket, 0);
    else if (piece.kind == FlyingPiece::Star)
        take(Show::Star, 0);
    else if (piece.kind == FlyingPiece::SkillShot)
        take(helperOf(m_board.stage.character), 0);
    else if (piece.kind == FlyingPiece::Spark) {
        take(Show::Spark, 0);
        take(Show::Spark, 1);
        flyer.figures[1]->setScale(1.35f * m_places.scale);
    }
}

void Flyers::land(Flyer& flyer) {
    // The pointers are emptied, so update() can call this for an idle slot in each step.
    for (Skeleton*& figure : flyer.figures)
        if (figure)
            m_figures.giveBack(flyer.show, std::exchange(figure, nullptr));
}

void Flyers::update() {
    for (size_t i = 0; i < m_flyers.size(); ++i) {
        const FlyingPiece& piece = m_board.flying[i];
        Flyer& flyer = m_flyers[i];
        if (!piece.isActive || piece.isLanded) {
            land(flyer);
            continue;
        }
        // Spin, trail and the popcorn's spiral advance by calls, not by age, so they would run on
        // while the board stands still.
        if (flyer.age == piece.age) // something holds the board
            continue;
        const Vec2 before = flyer.at;
        move(piece, flyer, i % 2 == 0);
        flyer.age = piece.age;
        std::shift_right(flyer.trail.begin(), flyer.trail.end(), 1);
        flyer.trail[0] = flyer.at;
        flyer.spin += isPopcorn(piece) ? 16 : 48;
        const bool isHelper = piece.kind == FlyingPiece::SkillShot;
        if (flyer.figures[0])
            flyer.figures[0]->setPosition(flyer.at - Vec2{0, isHelper ? m_places.lift() : 0});
        if (flyer.figures[0] && flyer.show != Show::Spark && !isHelper)
            flyer.figures[0]->setAngle(flyer.show == Show::Star ? flyer.spin : degrees(flyer.at - before));
        // trail[0] is where the first spark is now, so the second follows three steps behind.
        if (flyer.figures[1])
            flyer.figures[1]->setPosition(flyer.trail[3]);
    }
}

void Flyers::move(const FlyingPiece& piece, Flyer& flyer, bool bendsUp) {
    if (isPopcorn(piece))
        return circle(piece, flyer);
    const bool isSpark = piece.kind == FlyingPiece::Spark;
    const Vec2 from = originOf(piece), to = isSpark ? m_places.gauge() : m_places.at(piece.to), way = to - from;
    // The share of the flight that is over: age 6 with 18 left gives 0.25. The lower bound of 1
    // avoids a division by zero.
    const float t = float(piece.age) / float(std::max(1, piece.age + piece.left));
    // Added to both inner points of the curve. A flight that is mostly upright bows sideways, the
    // others up or down; sparks take turns by even and odd slots.
    Vec2 bow; // away from the middle of the board
    if (isSpark)
        bow.y = bendsUp ? 150 : -150;
    else if (std::abs(way.x) <= std::abs(way.y))
        bow.x = piece.from.x * 2 >= columns ? 250 : -250;
    else
        bow.y = piece.from.y * 2 <= rows ? 250 : -250;
    bow = bow * m_places.scale;
    // The inner points together weigh at most 0.75, at the middle of the curve, so a bow of 250
    // carries it 187.5 aside. If that passes the upper or lower edge of the window, it bows the
    // other way.
    const float farthest = bow.y * 0.75f, margin = m_places.cell / 2; // it stays in sight
    if (!isSpark && (std::max(from.y, to.y) + farthest + margin > app::window().y ||
                     std::min(from.y, to.y) + farthest - margin < 0))
        bow.y = -bow.y;
    flyer.at = bezier(from, from + bow, to + bow, to, t);
}

// A popcorn winds up to a spiral until the board has found its target, then it shoots there.
void Flyers::circle(const FlyingPiece& piece, Flyer& flyer) {
    if (!piece.to) {
        const float age = inSeconds(piece.age);
        // The stride grows with both age and angle, which opens the circle into a spiral: at 0.2
        // seconds and angle 1 it is 1.5, times the scale.
        const float stride = (0.8f + age) * flyer.angle * 1.5f * m_places.scale;
        flyer.speed = Vec2{std::cos(flyer.angle + flyer.turn), std::sin(flyer.angle + flyer.turn)} * stride;
        flyer.at += flyer.speed;
        flyer.angle += flyer.wind;
        return;
    }
    if (!flyer.homeIn) {
        // Set once, when the target is first seen. The extra step makes the piece move at once:
        // with nine steps left, t begins at 1/10 and reaches 1 when none is left.
        flyer.homeIn = piece.left + oneStep;
        flyer.turnedAt = flyer.at;
    }
    const float steps = float(flyer.homeIn) / oneStep, t = 1 - float(piece.left) / float(flyer.homeIn);
    // A third of the steps at the last speed makes the curve begin with just that speed, so the
    // popcorn leaves its spiral without a jerk.
    const Vec2 to = m_places.at(piece.to), out = flyer.turnedAt + flyer.speed * (steps / 3);
    flyer.at = bezier(flyer.turnedAt, out, (out + to) / 2, to, t);
}

void Flyers::paint(Painter& painter) const {
    for (size_t i = 0; i < m_flyers.size(); ++i) {
        const FlyingPiece& piece = m_board.flying[i];
        if (!piece.isActive || piece.isLanded)
            continue;
        if (isPopcorn(piece))
            m_popcorn.paint(painter, m_flyers[i].at, 1, 1, m_flyers[i].spin);
        else if (piece.kind == FlyingPiece::Garbage)
            m_garbage.paint(painter, m_flyers[i].at, 1, 1, m_flyers[i].spin / 4);
    }
}
}
