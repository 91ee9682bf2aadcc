/*
 * Gives each special and character on the board a figure of its own and keeps it in step with its
 * cell. In each update all pieces are first marked unseen, then place finds or takes the figure
 * for each cell and sets its position, size, height and state, and at last dropUnseen returns
 * those that no cell claimed. A special can be born before its cell holds it: bear makes the
 * figure, placeNewborn keeps it alive, and find hands it to the cell when that arrives.
 */
#include "puzzle/view/live_pieces.h"
#include "canvas/app.h"
#include "engine/lib.h"

namespace puzzle {
namespace {
bool waitsAsBall(const Cell& cell) { // also a special that was swapped with one
    return cell.state == State::SetOff && cell.block != Block::Helper;
}

// The ball is asked first, so a rocket that is set off shows as a ball and not as a rocket. The
// last line doesn't test whether the search found anything: the block must stand in liveBlocks,
// which update checks with shows.
Show showOf(const Board& board, const Cell& cell) {
    if (waitsAsBall(cell))
        return Show::MirrorBall;
    if (isRocket(cell.block) && board.stage.hasWideRockets)
        return Show::WideRocket;
    if (cell.block == Block::CoffeeCup && cell.cupLevel < 3)
        return cell.cupLevel == 2 ? Show::CupCover : Show::CupHolder;
    if (cell.block == Block::Helper)
        return helperOf(board.stage.character);
    return std::ranges::find(liveBlocks, cell.block, &std::pair<Block, Show>::first)->second;
}

// This leans on the order of Show: whatever stands up to MirrorBall counts as special.
constexpr bool isSpecial(Show show) { return show <= Show::MirrorBall; }
bool isRocket(Show show) { return show == Show::Rocket || show == Show::WideRocket; }

// The arrows are a child of the rocket, loaded once. A figure that has them already only shows
// them again.
void showArrows(canvas::Skeleton& rocket) { // on both sides that it will take
    if (rocket.children().empty()) {
        const Figure& look = figureOf(Show::Arrow);
        auto* arrows =
            rocket.add(canvas::Skeleton::load(std::string(look.file) + ".json", std::string(look.atlas) + ".atlas"), 1);
        arrows->setAngle(90);
        arrows->play(look.state, true);
    }
    rocket.children()[0]->setVisible(true);
}

// A new one jumps out of the blocks that made it.
float bounce(float age) {
    // It grows from 0 beyond its size and settles at 1. At 0.125 seconds t is -0.5, which gives 1
    // + 0.25 * 1.2 = 1.3.
    constexpr float time = 0.25f;
    if (age >= time)
        return 1;
    const float t = age / time - 1;
    return 1 + t * t * (4.4f * t + 3.4f);
}

// Rises from 1 to 1.3 in 0.15 seconds and is back at 1 after 0.3. A new piece has a pulse of 1,
// past all this, so it doesn't throb until pulse sets it to 0.
float throb(float age) {
    constexpr float half = 0.15f;
    return 1 + 2 * std::max(0.f, half - std::abs(age - half));
}

void behaveAsCan(const Cell& can, canvas::Skeleton& figure) {
    if (can.attackAge)
        goOnWith(figure, waits.canAttacks.state, false);
    else if (can.trashHits)
        goOnWith(figure, "Angry_Front", true);
    else
        goOnWith(figure, "Idle_Front2", true, 2);
}

// Without a charge it idles. With one it steps towards its side while approvalLeft runs, and
// otherwise shows how far it is charged.
void behaveAsDocument(const Board& board, const Cell& cell, canvas::Skeleton& figure) {
    if (!cell.approvalCharge)
        goOnWith(figure, "Idle", true);
    else if (board.turn.approvalLeft)
        goOnWith(figure, stepStateOf(cell.guideSide), true);
    else
        goOnWith(figure, cell.approvalCharge == 1 ? "Recharge1" : "Recharge2", false);
}

// They say how they are.
void behave(const Board& board, const Cell& cell, canvas::Skeleton& figure) {
    // A colleague who has stopped but still wobbles matches neither of the first two cases and
    // keeps the state he had.
    if (cell.block == Block::OffWork && cell.state == State::Moving)
        goOnWith(figure, "Walk_Front2", true, 4);
    else if (cell.block == Block::OffWork && cell.wobble <= 0)
        goOnWith(figure, "Idle_Front2", true, 2);
    else if (cell.block == Block::TrashCan)
        behaveAsCan(cell, figure);
    else if (cell.block == Block::Approval)
        behaveAsDocument(board, cell, figure);
    else if (board.ball.phase == Board::Ball::ClearsBoard && cell.id == board[board.ball.at].id)
        goOnWith(figure, waits.ballsReady.state, false, float(waits.ballsReady.speed));
}
}

// The show must match as well as the id, so a cup that loses a level or a special that becomes a
// ball gets another figure, and the old one is dropped as unseen. A newborn is known by its place,
// for its id came from a blank cell; here it takes the real id and is followed by that from now
// on. The reference holds only until m_pieces changes.
LivePieces::One& LivePieces::find(const Board& board, Spot at) {
    const Cell& cell = board[at];
    const Show show = showOf(board, cell);
    for (One& one : m_pieces)
        if (one.show == show && (one.bornAt ? one.bornAt == at : one.id == cell.id)) {
            one.id = cell.id;
            one.bornAt = {};
            return one;
        }
    return take(cell, show, at);
}

LivePieces::One& LivePieces::take(const Cell& cell, Show show, Spot at) {
    const bool isDented = show == Show::CupHolder || show == Show::CupCover; // it shows how, and stays so
    canvas::Skeleton* figure = m_figures.take(show, m_places.at(at), !isDented);
    if (isRocket(show))
        showArrows(*figure);
    figure->setAngle(isRocket(show) && cell.block == Block::RowRocket ? 90 : 0);
    if (cell.block == Block::OffWork && figure->track()) // nobody breathes in step
        figure->track()->speed = vqLib::lookFloat(1.5f, 2.7f);
    return m_pieces.emplace_back(One{cell.id, show, figure});
}

// A blank cell with only the block set is enough for showOf and take. bornAt must be set, or find
// would go by the blank cell's id.
void LivePieces::bear(const Board& board, Spot at, Block special) {
    Cell cell;
    cell.block = special;
    One& one = take(cell, showOf(board, cell), at);
    one.bornAt = at;
    placeNewborn(board, one);
}

void LivePieces::placeNewborn(const Board& board, One& one) {
    const auto coming = std::span(board.newSpecials).first(size_t(board.newSpecialCount));
    // It stays as long as the board lists its place among the new specials. If the entry goes and
    // no cell has claimed the figure, dropUnseen takes it away.
    one.isSeen = std::ranges::count(coming, one.bornAt, &Board::NewSpecial::at);
    one.age += canvas::stepSeconds;
    one.figure->setScale(sizeOf(one));
    one.figure->setZ(depth::OverRows);
}

float LivePieces::sizeOf(const One& one) const {
    return figureOf(one.show).size * m_places.scale * (isSpecial(one.show) ? bounce(one.age) * throb(one.pulse) : 1);
}

void LivePieces::place(const Board& board, Spot at, const Look& look) {
    One& one = find(board, at);
    one.isSeen = true;
    one.age += canvas::stepSeconds;
    one.pulse += canvas::stepSeconds;
    canvas::Skeleton& figure = *one.figure;
    const bool isPerson = figureOf(one.show).employee >= 0;
    figure.setPosition(look.at - canvas::Vec2{0, isPerson ? m_places.lift() : 0}); // they stand
    figure.setScale(look.size * sizeOf(one));
    figure.setOpacity(uint8_t(look.opacity * 255));
    figure.setVisible(look.isShown);
    // Ready beats all. Usual pieces and persons are sorted by row; in a swap the one that passes
    // gets OverRows + 1 and the one that covers OverRows + 2.
    figure.setZ(one.isReady                             ? depth::Ready
                : look.order == Look::Usual || isPerson ? depthOf(at.y)
                                                        : depth::OverRows + int(look.order));
    behave(board, board[at], figure);
    // A helper has loose arrows, a rocket has them as its first child. The test goes by show,
    // since a rocket that waits as a ball has no such child.
    if (board[at].block == Block::Helper)
        placeArrows(one, look);
    else if (isRocket(one.show))
        figure.children()[0]->setVisible(look.hasArrows);
}

// Two pairs, one turned by 90 degrees. They aren't children of the helper, so place, height and
// visibility are set for them each step.
void LivePieces::placeArrows(One& helper, const Look& look) {
    for (size_t i = 0; i < helper.arrows.size(); ++i) {
        canvas::Skeleton& arrows = m_figures.keep(helper.arrows[i], Show::Arrow);
        arrows.setPosition(look.at);
        arrows.setZ(helper.figure->z() + 1);
        arrows.setAngle(float(i) * 90);
        arrows.setVisible(look.isShown && look.hasArrows);
    }
}

void LivePieces::pulse(const Board& board, Spot at) {
    if (isSpecial(board[at].block))
        find(board, at).pulse = 0;
}

void LivePieces::swell(const Board& board, Spot at) {
    // What waits as a ball shows the ball's figure, which the ready state of its block doesn't
    // fit.
    if (!isSpecial(board[at].block) || waitsAsBall(board[at]))
        return;
    One& one = find(board, at);
    // Nothing clears this again: the piece stays on top until it is dropped.
    one.isReady = true;
    const Wait& ready = readyOf(board[at].block, board.stage.hasWideRockets);
    startState(*one.figure, ready.state, false, float(ready.speed));
}

void LivePieces::dropUnseen() {
    std::erase_if(m_pieces, [this](One& one) {
        if (one.isSeen)
            return false;
        // Figure and arrows go back before the entry is erased, as it holds the figure by a plain
        // pointer.
        m_figures.giveBack(one.show, one.figure);
        for (Role& arrows : one.arrows)
            m_figures.release(arrows);
        return true;
    });
}
}
