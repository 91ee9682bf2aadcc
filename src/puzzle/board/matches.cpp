// The match test: squares and lines break, and specials that are breaking get ready to fire.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
bool isSame(const Board& board, Spot one, Spot other) { // one is a colour that is there
    return board[other].isPresent && board[other].block == board[one].block;
}

class Test {
public:
    explicit Test(Board& board)
        : m_board(board) {}

    void run() {
        for (const Spot at : m_board.spots())
            m_board[at].isMatched = false;
        for (const Spot at : m_board.spots())
            if (isColour(m_board[at].block))
                breakSquare(at);
        for (int y = 0; y < rows; ++y)
            for (int x = 0; x + 2 < columns; ++x)
                breakLine({x, y}, Side::Right);
        for (int x = 0; x < columns; ++x)
            for (int y = 0; y + 2 < rows; ++y)
                breakLine({x, y}, Side::Down);
        if (m_turfColours)
            spreadTurf();
    }
    bool hasFound() const { return m_hasFound; }

private:
    void take(Spot at, Leave leave) {
        m_hasFound |= breakCell(m_board, at, leave, Cause::Match);
        if (m_board[at].hasTurf)
            m_turfColours |= 1 << int(m_board[at].block);
    }

    void breakSquare(Spot at) {
        const std::array square = {at, Spot{at.x + 1, at.y}, Spot{at.x + 1, at.y + 1}, Spot{at.x, at.y + 1}};
        if (!std::all_of(square.begin(), square.end(), [&](Spot s) { return isSame(m_board, at, s); }))
            return;
        const bool hasSwapped = std::find(square.begin(), square.end(), m_board.swappedTo) != square.end();
        bool hasTurf = false;
        for (const Spot cell : square) {
            take(cell, {Aim::Gather, hasSwapped ? m_board.swappedTo : at});
            hasTurf |= m_board[cell].hasTurf;
        }
        for (const Spot cell : square)
            if (hasTurf)
                bringTurf(m_board, cell, seconds(0.01));
    }

    // The tail of a long line is found again as a shorter one; its cells are breaking by then.
    void breakLine(Spot start, Side side) {
        const Cell& first = m_board[start];
        if (!first.isPresent || !isColour(first.block))
            return;
        int length = 1;
        for (Spot at = next(start, side); isSame(m_board, start, at); at = next(at, side))
            ++length;
        if (length < 3)
            return;
        for (Spot at = start; length > 0; --length, at = next(at, side))
            take(at, {});
    }

    // A match that touches turf covers every block of its colour that breaks now.
    void spreadTurf() {
        for (const Spot at : m_board.spots()) {
            const Cell& cell = m_board[at];
            if (cell.state == State::Breaking && isColour(cell.block) && (m_turfColours >> int(cell.block) & 1))
                bringTurf(m_board, at, 0);
        }
    }

    Board& m_board;
    bool m_hasFound = false;
    int m_turfColours = 0;
};

void ready(Board& board, Spot at) {
    Cell& cell = board[at];
    board.events.tell(Event::Readied, int(cell.combo), at);
    if (hasBall(cell.combo) || (cell.combo == Combo::None && cell.block == Block::MirrorBall))
        setOff(board, at);
    else {
        const Combo combo = cell.combo;
        const bool hasStar = combo == Combo::None ? cell.block == Block::ShootingStar
                                                  : combo == Combo::RowRocketStar || combo == Combo::ColumnRocketStar ||
                                                        combo == Combo::PopcornStar || combo == Combo::Stars;
        cell.fuse = {Fuse::Ready, readyOf(cell.block, board.stage.hasWideRockets).time()};
        board.turn.isPassDue = true;
        chargeBySpecial(board, at, hasStar ? starCharge : usualCharge);
    }
}

bool readySpecials(Board& board) {
    bool hasFound = false;
    for (const Spot at : board.spots()) {
        const Cell& cell = board[at];
        if (cell.state != State::Breaking || cell.fuse.kind == Fuse::Ready)
            continue;
        if (isSpecial(cell.block))
            ready(board, at);
        else if (cell.block == Block::Helper)
            fireHelper(board, at);
        else
            continue;
        hasFound = true;
    }
    return hasFound;
}

void countNewSpecials(Board& board) {
    for (int i = 0; i < board.newSpecialCount && board.turn.countsNewSpecials; ++i)
        count(board, traitsOf(board.newSpecials[size_t(i)].block).quest);
    board.turn.countsNewSpecials = false;
}
}

bool breakMatches(Board& board) {
    Test test(board);
    test.run();
    const bool hasReadied = readySpecials(board);
    if (test.hasFound())
        findShapes(board);
    countNewSpecials(board);
    const bool hasFound = test.hasFound() || hasReadied;
    if (hasFound)
        startBreakPhase(board);
    return hasFound;
}

bool makesMatch(const Board& board, Spot one, Spot other) {
    auto matchesAt = [&](Spot at, Block colour) {
        auto is = [&](int x, int y) { // after the swap
            const Spot s{at.x + x, at.y + y};
            if (s == one || s == other)
                return board[s == one ? other : one].block == colour;
            return board[s].isPresent && board[s].block == colour;
        };
        auto run = [&](int x, int y) {
            int length = 0;
            while (length < 2 && is(x * (length + 1), y * (length + 1)))
                ++length;
            return length;
        };
        if (run(1, 0) + run(-1, 0) >= 2 || run(0, 1) + run(0, -1) >= 2)
            return true;
        for (const int x : {-1, 1})
            for (const int y : {-1, 1})
                if (is(x, 0) && is(0, y) && is(x, y))
                    return true;
        return false;
    };
    const Block a = board[one].block, b = board[other].block;
    return (isColour(a) && matchesAt(other, a)) || (isColour(b) && matchesAt(one, b));
}
}
