// Mirror balls hold the board: cells of one colour turn into specials, or burst, one after the other.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
using Ball = Board::Ball;

constexpr Time oneAfterOther = seconds(0.12);

// Row by row, there and back.
template<class Do> void serpentine(Board& board, Do&& act) {
    for (int y = 0; y < rows; ++y)
        for (int i = 0; i < columns; ++i) {
            const Spot at{y % 2 ? columns - 1 - i : i, y};
            if (board[at].isPresent)
                act(at);
        }
}

void markColour(Board& board, Spot at, bool turns) {
    Ball& ball = board.ball;
    board.events.tell(Event::Blast, int(Blast::Ball), at);
    const BlastCentre centre(board, at);
    board[at].clear();
    ball.cellsLeft = ball.points = 0;
    serpentine(board, [&](Spot one) {
        Cell& cell = board[one];
        if (cell.block != ball.colour)
            return;
        if (board.isTurfBlast)
            bringTurf(board, one, 0);
        if (turns && cell.isLocked())
            return;
        cell.sweepsIn = ++ball.cellsLeft * oneAfterOther + oneAfterOther;
        cell.turnsIn = turns ? cell.sweepsIn : 0;
    });
    countSweep(board, ball.cellsLeft);
}

void convert(Board& board) {
    Ball& ball = board.ball;
    bool isDone = true;
    for (const Spot at : board.spots()) {
        Cell& cell = board[at];
        if (!cell.turnsIn)
            continue;
        cell.turnsIn = std::max(0, cell.turnsIn - oneStep);
        isDone &= !cell.turnsIn;
        if (cell.turnsIn)
            continue;
        const bool isRow = ball.combo == Combo::RocketBall && board.chance.between(0, 99) < 50;
        board.put(at, ball.combo == Combo::StarBall      ? Block::ShootingStar
                      : ball.combo == Combo::PopcornBall ? Block::Popcorn
                      : isRow                            ? Block::RowRocket
                                                         : Block::ColumnRocket);
        board.events.tell(Event::BallMarks, int(cell.block), at, ball.at);
        breakCell(board, at, {}, Cause::Match);
    }
    if (!isDone)
        return;
    ball.phase = Ball::Sweeps;
    ball.sweepsSpecials = true;
}

void sweepCell(Board& board, Spot at) {
    Ball& ball = board.ball;
    board[at].sweepsIn = 0;
    --ball.cellsLeft;
    if (!ball.sweepsSpecials)
        board.events.tell(Event::BallMarks, int(board[at].block), at, ball.at);
    fire(board, at, Combo::None);
    ball.points += 20;
    breakCell(board, at, {Aim::Explode, {}}, Cause::Match);
}

void chargeBySweep(Board& board) {
    const Ball& ball = board.ball;
    const int enough = ball.combo == Combo::None ? 0 : ball.combo == Combo::StarBall ? 250 : 100;
    chargeBySpecial(board, ball.at, ball.points >= enough ? Charge{ball.points, ball.points} : usualCharge);
}

void sweep(Board& board) {
    Ball& ball = board.ball;
    if (ball.cellsLeft > 0) {
        serpentine(board, [&](Spot at) {
            if (board[at].sweepsIn && (board[at].sweepsIn -= oneStep) <= 0)
                sweepCell(board, at);
        });
        ball.left = seconds(0.8);
        return;
    }
    if ((ball.left -= oneStep) > 0)
        return;
    chargeBySweep(board);
    ball.phase = ball.sweepsSpecials ? Ball::None : Ball::Explodes;
    ball.left = seconds(0.17);
    ball.combo = Combo::None;
}

void explode(Board& board) {
    if ((board.ball.left -= oneStep) > 0)
        return;
    board.ball.phase = Ball::None;
    for (const Spot at : board.spots()) {
        Cell& cell = board[at];
        if (cell.state != State::Breaking || cell.aim != Aim::Explode || cell.isLockHit)
            continue;
        board.events.tell(Event::BallExplodes, int(cell.block), at);
        givePoints(board, at, 5);
        cell.ice = 0;
    }
}
}

void startBall(Board& board, Spot at) {
    Ball& ball = board.ball;
    ball.at = at;
    ball.combo = board[at].combo;
    if (!board.count(ball.colour)) // the last of it went while the ball waited
        ball.colour = anyColour(board);
    keepBreaking(board); // for what it marks
    board.events.hear(Sound::BallFires);
    ball.sweepsSpecials = false;
    if (ball.combo == Combo::Balls) {
        ball.phase = Ball::ClearsBoard;
        ball.left = waits.ballsReady.time();
        return;
    }
    ball.phase = ball.combo == Combo::None ? Ball::Sweeps : Ball::Converts;
    markColour(board, at, ball.phase == Ball::Converts);
    ball.left = seconds(0.8);
}

Frame runBall(Board& board) {
    switch (board.ball.phase) {
    case Ball::None: return Frame::GoesOn;
    case Ball::Converts: convert(board); break;
    case Ball::Sweeps: sweep(board); break;
    case Ball::Explodes: explode(board); break;
    case Ball::ClearsBoard:
        if ((board.ball.left -= oneStep) <= 0) {
            board.ball.phase = Ball::None;
            blastBoard(board, board.ball.at);
        }
    }
    return Frame::Ends;
}
}
