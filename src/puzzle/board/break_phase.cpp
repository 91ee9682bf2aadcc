// The break phase: marked pieces burst, delayed hits land, readied specials fire. When its time is up, new specials
// appear and the broken pieces are gone.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
void burst(Board& board, Spot at) {
    Cell& cell = board[at];
    const auto kind = cell.aim == Aim::Gather ? Event::Gathers : Event::Burst;
    board.events.tell(kind, int(cell.block), at, cell.gathersAt);
    givePoints(board, at, 5);
    if (cell.ice) {
        cell.ice = 0;
        board.events.tell(Event::IceBreaks, 0, at);
    }
}

// True when the block burst where it lay.
bool startBreak(Board& board, Spot at) {
    Cell& cell = board[at];
    cell.isNewlyBroken = false;
    if (cell.fuse.kind == Fuse::None)
        hitLock(board, at);
    if (cell.isLockHit)
        return false;
    if (cell.aim != Aim::Explode) // a mirror ball has burst it before
        burst(board, at);
    if (cell.aim == Aim::Gather || cell.aim == Aim::Stay)
        return false;
    ++board.tally.brokenThisTurn;
    return true;
}

void landHit(Board& board, Spot at) {
    Cell& cell = board[at];
    cell.fuse = {};
    if (hitLock(board, at))
        return;
    if (isColour(cell.block)) {
        const bool isThere = cell.state != State::Breaking || cell.isNewlyBroken || cell.aim == Aim::Stay;
        cell.aim = Aim::FlyOff;
        if (isThere)
            burst(board, at);
        breakCell(board, at, {}, Cause::Blast);
        cell.isNewlyBroken = false;
    } else if (isSpecial(cell.block) && cell.block != Block::MirrorBall) {
        const bool isStar = cell.block == Block::ShootingStar;
        fire(board, at, Combo::None);
        chargeBySpecial(board, at, isStar ? starCharge : usualCharge);
    } else
        hitObstacle(board, at, Cause::Blast);
}

void burnFuse(Board& board, Spot at) {
    Cell& cell = board[at];
    cell.fuse.left -= oneStep;
    if (cell.fuse.left > 0)
        return;
    if (cell.fuse.kind == Fuse::Hit) {
        landHit(board, at);
        return;
    }
    cell.fuse = {};
    if (isSpecial(cell.block))
        fire(board, at, cell.combo);
}

void runPass(Board& board) {
    if (!board.turn.isPassDue)
        return;
    bool hasBurst = false;
    for (const Spot at : board.spots()) {
        Cell& cell = board[at];
        if (cell.isNewlyBroken)
            hasBurst |= startBreak(board, at);
        if (cell.fuse.kind != Fuse::None)
            burnFuse(board, at);
        if (cell.isTurfComing && (cell.turfIn -= oneStep) <= 0) {
            cell.isTurfComing = false;
            if (!isObstacle(cell.block) && !cell.isBundleGone)
                growTurf(board, at);
        }
    }
    board.turn.isPassDue = std::any_of(board.spots().begin(), board.spots().end(), [&](Spot at) {
        return board[at].isNewlyBroken || board[at].fuse.kind != Fuse::None || board[at].isTurfComing;
    });
    if (!hasBurst)
        return;
    using enum Sound;
    constexpr std::array scale = {BlocksBreak1, BlocksBreak2, BlocksBreak3, BlocksBreak4,
                                  BlocksBreak5, BlocksBreak6, BlocksBreak7, BlocksBreak8};
    board.events.hear(scale[std::min(size_t(board.turn.breakSteps), scale.size() - 1)]);
    ++board.turn.breakSteps;
    if (board.hasTurf)
        for (const Spot at : board.spots())
            board[at].isBundleGone = false;
}

void makeSpecials(Board& board) {
    for (int i = 0; i < board.newSpecialCount; ++i) {
        const auto [at, special] = board.newSpecials[size_t(i)];
        if (board[at].state == State::SetOff) // what had gathered was blasted, and the cell filled again
            continue;
        putSpecial(board, at, special);
        board[at].isLockHit = false;
        if (board[at].block != special)
            continue;
        board.events.tell(Event::SpecialMade, int(special), at);
        givePoints(board, at, traitsOf(special).points);
        ++board.tally.made[size_t(special)];
    }
    board.newSpecialCount = 0;
}

void finish(Board& board, Spot at) {
    Cell& cell = board[at];
    cell.state = State::AtRest;
    cell.isNewlyBroken = false;
    cell.dx = cell.dy = 0;
    if (cell.isLockHit) {
        cell.isLockHit = false;
        return;
    }
    if (const auto wear = traitsOf(cell.block).wear)
        return wear(board, at);
    switch (cell.block) {
    case Block::Parcel:
    case Block::Approval:
    case Block::Helper: break;
    case Block::OffWork:
        board.events.hear(Sound::GoesHome);
        cell.clear();
        break;
    case Block::Garbage:
        board.events.hear(Sound::PapersHit);
        cell.clear();
        break;
    default: cell.clear();
    }
}
}

void startBreakPhase(Board& board) {
    board.tally.rounds += !board.turn.isBreaking;
    keepBreaking(board);
}

void keepBreaking(Board& board) {
    board.turn.isBreaking = true;
    board.turn.breakLeft = breakTime;
}

void settle(Board& board) {
    freeBuried(board);
    findRoutes(board);
    startFalls(board);
    passCountsUp(board);
    if (board.turn.isFalling)
        return;
    board.turn.isEndDue = true;
    if (!breakMatches(board) && board.turn.isBeltWanted)
        startBelts(board);
}

void fallOrMatch(Board& board) {
    boardChanged(board);
    findRoutes(board);
    startFalls(board);
    if (!board.turn.isFalling)
        breakMatches(board);
}

void moveObjects(Board& board) {
    if (board.turn.isBeltWanted)
        startBelts(board);
    if (board.turn.isApprovalWanted)
        startApprovals(board);
}

void growTurf(Board& board, Spot at) {
    Cell& cell = board[at];
    if (cell.hasTurf)
        return;
    cell.hasTurf = true;
    score(board, Goal::Turf, QUEST_COUNT_TURF);
    board.events.tell(Event::TurfGrows, 0, at);
}

void bringTurf(Board& board, Spot at, Time in) {
    Cell& cell = board[at];
    if (cell.ground == Ground::Belt || cell.bundleLevel || cell.hasTurf)
        return;
    cell.isTurfComing = board.turn.isPassDue = true;
    cell.turfIn = in;
}

Frame breakPieces(Board& board) {
    if (!board.turn.isBreaking)
        return Frame::GoesOn;
    if (board.turn.breakLeft > 0)
        runPass(board);
    else if (board.newSpecialCount)
        makeSpecials(board);
    else {
        board.turn.isBreaking = false;
        for (const Spot at : board.spots())
            if (board[at].state == State::Breaking)
                finish(board, at);
        settle(board);
    }
    board.turn.breakLeft -= oneStep;
    if (board.turn.isBreaking && board.turn.breakLeft <= 0 && board.turn.isPassDue &&
        std::any_of(board.spots().begin(), board.spots().end(),
                    [&](Spot at) { return board[at].fuse.kind != Fuse::None; }))
        board.turn.breakLeft = seconds(0.1);
    return Frame::GoesOn;
}
}
