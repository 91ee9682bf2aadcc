/*
 * Works out where a piece is drawn, how large, how clear and above what, from the board and the
 * acting alone; nothing is kept between calls. lookOf starts with the ride on a belt and sends one
 * Look through portal, walk, hint, trembling and swap. Most of them add to the place but set the
 * size anew, so the later one wins and their order matters. Rows count downwards while the
 * picture's y grows upwards, hence the changed signs.
 */
#include "puzzle/view/look.h"
#include <numbers>

namespace puzzle {
namespace {
using canvas::Vec2;

struct Swing { // of one of two pieces that change places
    float way; // in cells towards the other
    bool isAbove;
};

// Two specials whirl around each other: three exchanges, the dragged one on top in the first and the last. Then they
// come together in one cell.
Swing whirl(float progress, bool isDragged) {
    // The cap keeps whole below 3, so the last exchange doesn't start over at its end. At progress
    // 0.5 whole is 1.5: the dragged one is at 1 and the other at 0, both in the other's cell. They
    // end in the same way, after swinging apart once more.
    const float whole = std::min(progress, 0.9999f) * 3, part = whole - std::floor(whole);
    switch (int(whole)) {
    case 0: return isDragged ? Swing{1.5f * part, true} : Swing{0.5f * part, false};
    case 1: return isDragged ? Swing{1.5f - part, false} : Swing{0.5f - part, true};
    default:
        const float out = std::min(part, 1.5f - part);
        return isDragged ? Swing{0.5f + out, true} : Swing{out - 0.5f, false};
    }
}

void swapLook(const Board& board, const Places& places, Spot at, const Grip& grip, Look& look) {
    const Swap& swap = board.swap;
    const bool isDragged = at == swap.from;
    if (swap.phase == Swap::None || !swap.to || (!isDragged && at != swap.to))
        return;
    const Spot other = isDragged ? swap.to : swap.from;
    // Only the way there whirls; a swap without a combo, or on any other phase, goes straight.
    const bool isPair = swap.phase == Swap::There && swap.combo != Combo::None;
    const float progress = swap.progress();
    Swing swing = isPair ? whirl(progress, isDragged) : Swing{progress, isDragged};
    if (isDragged && !isPair && swap.phase == Swap::There && grip.cell == at) { // it was on its way already
        // lookOf stops adding the lean once a swap is on, so the way starts from it here, or the
        // piece would jump back. With a lead of 0.4 it is at 0.4 + 0.6 * 0.5 = 0.7 halfway.
        const float lead = std::min(1.f, std::abs(grip.right) + std::abs(grip.down));
        swing.way = lead + (1 - lead) * progress;
    }
    look.at += Vec2{float(other.x - at.x), float(at.y - other.y)} * (swing.way * places.cell);
    // A pair pulses once in each of its three exchanges, any other swap once in all. Halfway the
    // upper one is at 1.2 and the lower at 0.8.
    const float part = isPair ? progress * 3 - std::floor(progress * 3) : progress;
    const float pulse = 0.4f * std::min(part, 1 - part);
    look.size = swing.isAbove ? 1 + pulse : 1 - pulse;
    look.order = swing.isAbove ? Look::Covers : Look::Passes;
}

void wobbleLook(const Cell& cell, const Places& places, Look& look) {
    if (cell.wobble <= 0)
        return;
    const float length = inSeconds(wobbleTime), t = length - inSeconds(cell.wobble);
    // A sine of 600 degrees a second that crosses zero at half time. Multiplied by the time left,
    // it fades to nothing at the end.
    const float swing = std::sin((t - length / 2) * 600 * std::numbers::pi_v<float> / 180) * (length - t);
    const Side way = cell.flow.leaves();
    // Dividing by the cell leaves a step of length one. The sum of steps turns the sign along with
    // the side, so opposite sides swing alike and only the axis counts.
    look.at -= places.towards(way) * (swing * 24 * places.scale / places.cell * float(stepX(way) + stepY(way)));
    const float squash = swing * 0.22f; // lands flat, jumps up slim
    look.size = stepY(way) ? canvas::Scale{1 - squash, 1 + squash} : canvas::Scale{1 + squash, 1 - squash};
}

void portalLook(const Board& board, const Places& places, Spot at, Look& look) {
    const Cell& cell = board[at];
    if (!isPassing(cell))
        return;
    const float way = passShare(cell);
    // The place is set anew, so the way covered so far is dropped and the piece comes up in the
    // middle of the exit.
    if (way >= divesUntil)
        look.at = places.at(cell.partner);
    // It falls from 1 to 0 at 0.66 and rises to 1 again. At a share of 0.33 it is 0.5, which gives
    // a size of 0.675 and an opacity of 0.625.
    const float left = way < divesUntil ? 1 - way / divesUntil : std::min(1.f, (way - divesUntil) / (1 - divesUntil));
    look.size = 0.35f + 0.65f * left;
    look.opacity = 0.25f + 0.75f * left;
    look.hasArrows = false;
}

void hintLook(const Board& board, const Places& places, Spot at, float age, Look& look) {
    const Hint& hint = board.hint;
    if (!hint.at || board[at].state != State::AtRest)
        return;
    constexpr float cycle = 1.2f, out = 0.5f, back = 0.12f, cellsPerSecond = 0.45f;
    const float t = std::fmod(age, cycle);
    // push climbs to 0.5 in half a second, drops to 0 within 0.12 and rests until 1.2. At 0.56
    // seconds it is 0.5 - 0.06 * 0.5 / 0.12 = 0.25.
    const float push = t < out ? t : std::max(0.f, out - (t - out) * out / back);
    const auto end = hint.group.begin() + hint.groupCount;
    // A colour slides up to 0.45 * 0.5 = 0.225 cells. The rest of the group, or a special at the
    // hint, swells to 1.125 instead.
    if (at == hint.at && isColour(board[at].block))
        look.at += places.towards(hint.side) * (cellsPerSecond * push);
    else if (at == hint.at || std::find(hint.group.begin(), end, at) != end)
        look.size = 1 + 0.25f * push;
}

// A walking document and what lies in its way change places.
void walkLook(const Board& board, const Places& places, Spot at, Look& look) {
    if (!board.turn.approvalLeft)
        return;
    const float way = 1 - float(board.turn.approvalLeft) / objectStepTime;
    for (const Side side : allSides) {
        const Spot beside = next(at, side);
        // Either this cell holds the document and goes to that side, or the neighbour's document
        // comes towards it. Both move by the same share, and the first side that fits ends the
        // search.
        const bool walks = board[at].approvalCharge && board[at].guideSide == side && board[beside].isPresent;
        if (walks || (board[beside].approvalCharge && board[beside].guideSide == opposite(side))) {
            look.at += places.towards(side) * way;
            look.order = walks ? Look::Covers : Look::Usual;
            return;
        }
    }
}

// A mirror ball or a skill holds the board: what has been struck bursts when it lets go. And what was set off can
// hardly wait.
void trembleLook(const Board& board, const Places& places, Spot at, float age, Look& look) {
    const Cell& cell = board[at];
    const bool isHeld =
        board.ball.phase != Board::Ball::None || (board.isSkillAtWork() && board.skill.phase != Skill::SetOff);
    if (cell.state != State::SetOff && !(isHeld && cell.fuse.kind == Fuse::Hit))
        return;
    // Each cell starts elsewhere in the swing, so neighbours don't shake as one.
    const float phase = float(at.x * 5 + at.y * 3);
    look.at += Vec2{std::sin(age * 70 + phase), std::cos(age * 55 + phase)} * (0.035f * places.cell);
}

// Mixed colours are dealt anew, from the middle outwards.
float dealtSize(Spot at, float age) {
    // Each cell of distance waits 0.035 seconds: four cells from the middle a piece starts at 0.14
    // and is full at 0.44, after growing a little too large. The default age, the largest float,
    // is clamped to the end and gives 1.
    constexpr float each = 0.035f, grow = 0.3f;
    const float far = float(std::abs(at.x - columns / 2) + std::abs(at.y - rows / 2));
    const float t = std::clamp((age - far * each) / grow, 0.f, 1.f) - 1;
    return 1 + t * t * (2.7f * t + 1.7f);
}

bool isPictureGone(const Cell& cell) { // its burst shows instead
    if (cell.state != State::Breaking || cell.isLockHit)
        return false;
    // A colour is still seen while it is newly broken, unless it explodes.
    if (isColour(cell.block))
        return !cell.isNewlyBroken || cell.aim == Aim::Explode;
    return cell.block == Block::Documents1 || cell.block == Block::Garbage || cell.block == Block::OffWork ||
           cell.block == Block::Helper;
}
}

Look rideOf(const Board& board, const Places& places, Spot at) {
    const Cell& cell = board[at];
    if (!board.turn.beltLeft || !cell.beltTo)
        return {places.at(at)};
    const float way = 1 - float(board.turn.beltLeft) / objectStepTime;
    Look look{places.at(at) + places.towards(cell.beltSide) * way};
    // Within the belt it just slides to the neighbour. Only at the end is beltTo some other cell.
    if (cell.beltTo == next(at, cell.beltSide))
        return look;
    // At a way of 0.75 it is a quarter of a cell before the start and half its size; at 0.5, where
    // it changes places, the size is 0.
    if (way > 0.5f) // it has dropped off the end, and comes up at the start
        look.at = places.at(cell.beltTo) - places.towards(board[cell.beltTo].beltSide) * (1 - way);
    look.size = std::abs(1 - 2 * way);
    return look;
}

Look lookOf(const Board& board, const Places& places, Spot at, const Acting& acting) {
    const Cell& cell = board[at];
    const Grip& grip = acting.grip;
    Look look = rideOf(board, places, at);
    look.at += Vec2{float(cell.dx), float(-cell.dy)} * (places.cell / cellLength);
    look.isShown = !cell.isEmpty() && !isPictureGone(cell);
    if (!look.isShown)
        return look;
    // wobbleLook sets the size anew, which would undo the shrinking at the end of a belt.
    if (!board.turn.beltLeft || !cell.beltTo)
        wobbleLook(cell, places, look);
    portalLook(board, places, at, look);
    walkLook(board, places, at, look);
    hintLook(board, places, at, acting.hint, look);
    trembleLook(board, places, at, acting.age, look);
    // Multiplied, not set, so that a hint or portal keeps its share.
    if (isColour(cell.block))
        look.size = look.size * dealtSize(at, acting.shuffle);
    swapLook(board, places, at, grip, look);
    // Only without a swap: during one, swapLook has taken the lean into account.
    if (grip.cell == at && board.swap.phase == Swap::None) {
        look.at += Vec2{grip.right, -grip.down} * places.cell;
        look.size = 1.08f;
        look.order = Look::Covers;
    }
    if (acting.pushed.cell == at && board.swap.phase == Swap::None)
        look.at += Vec2{acting.pushed.right, -acting.pushed.down} * places.cell;
    return look;
}
}
