// The best swap is found by trying each one on a copy. Without any, the colours are dealt anew.
#include "puzzle/board/rules.h"
#include "puzzle/board/shapes.h"

namespace puzzle {
namespace {
// Looks for the best swap and deals new colours when there is none. showHint gives each pair of
// neighbours to tryPair, which swaps them on a Trial, a copy of the colours alone, and collects
// the best in BestMoves. Without a candidate a special is pointed out, and without that shuffleIn
// starts to run, which waitForShuffle counts down to the shuffle. The board's own blocks stay
// untouched until then.
class Trial {
public:
    explicit Trial(const Board& board)
        : m_board(board) {
        for (const Spot at : board.spots())
            if (isColour(board[at].block))
                (*this)[at] = board[at].block;
    }
    void swap(Spot one, Spot other) { std::swap((*this)[one], (*this)[other]); }

    struct Found {
        Block colour = Block::None;
        int score = 0;
    };
    // The last match of the most valuable kind. The hint gets the other blocks of its match.
    Found find(Hint* hint = nullptr) const {
        Found found;
        // The families have to come with the most valuable first, as the search ends after the
        // first one with a match. Families of three are all searched, and a later match replaces
        // an earlier one.
        for (const std::span<const Shape> family : shapeFamilies) {
            for (int x = 0; x + family[0].width <= columns; ++x)
                for (int y = 0; y + family[0].height <= rows; ++y)
                    for (const Shape& shape : family)
                        look(shape, {x, y}, found, hint);
            if (found.score && family[0].size > 3) // threes count alike in rows and columns
                break;
        }
        return found;
    }

private:
    Block& operator[](Spot at) { return m_blocks[size_t(at.x)][size_t(at.y)]; }
    Block operator[](Spot at) const { return m_blocks[size_t(at.x)][size_t(at.y)]; }

    void look(const Shape& shape, Spot corner, Found& found, Hint* hint) const {
        const Block colour = (*this)[shape.cell(corner, 0)];
        if (!isColour(colour))
            return;
        for (int i = 1; i < shape.size; ++i)
            if ((*this)[shape.cell(corner, i)] != colour)
                return;
        // Three in a match score 2, four score 3 and five score 4.
        found = {colour, shape.size == 5 ? 4 : shape.size - 1};
        // The group is filled once, and only by a match in the colour of the block that the hint
        // moves.
        if (!hint || hint->groupCount || colour != m_board[hint->at].block)
            return;
        // Compared with the real board, where the swap has not happened: the cell that the moved
        // block will enter still holds another colour and is left out. A match of three gives a
        // group of two.
        for (int i = 0; i < shape.size; ++i)
            if (const Spot at = shape.cell(corner, i); m_board[at].block == colour)
                hint->group[size_t(hint->groupCount++)] = at;
    }

    const Board& m_board;
    // Cells without a colour must read None, since the constructor copies colours only and look()
    // gives up at anything else.
    std::array<std::array<Block, rows>, columns> m_blocks = [] {
        std::array<std::array<Block, rows>, columns> blocks;
        for (auto& column : blocks)
            column.fill(Block::None);
        return blocks;
    }();
};

struct BestMoves {
    struct Move {
        Spot from;
        Side side;
    };
    // Enough for every swap: each cell is tried once to the right and once down, and a try adds
    // one move at most.
    std::array<Move, size_t(columns) * rows * 2> best;
    int count = 0, score = 0;

    void add(Move move, int itsScore) {
        // A better score throws out all earlier moves, an equal one joins them. Scores 2, 3, 3
        // leave two moves.
        if (itsScore > score)
            count = 0;
        if (itsScore < score)
            return;
        score = itsScore;
        best[size_t(count++)] = move;
    }
};

void tryPair(const Board& board, Trial& trial, Spot one, Side side, BestMoves& candidates) {
    const Spot other = next(one, side);
    auto isTried = [&](Spot at) {
        const Cell& cell = board[at];
        return cell.isPresent && cell.isMovable() && !isFiring(cell.block);
    };
    if (!isTried(one) || !isTried(other) || board.isWalled(one, other) || !makesMatch(board, one, other))
        return;
    trial.swap(one, other);
    const Trial::Found found = trial.find();
    // Swapped back at once, because the next pair is tried on the same copy.
    trial.swap(one, other);
    // The move starts at the block whose colour makes the match. If that is the second one, the
    // same swap is told from its side, in the opposite direction.
    if (found.colour == board[one].block)
        candidates.add({one, side}, found.score);
    else if (found.colour == board[other].block)
        candidates.add({other, opposite(side)}, found.score);
}

bool findSpecial(Board& board) {
    // The search does not stop at the first find, so the last in the order of spots() is shown.
    for (const Spot at : board.spots())
        if ((isSpecial(board[at].block) && !board[at].isLocked()) || board[at].block == Block::Helper) {
            board.hint.at = at;
            board.hint.side = Side::Down;
        }
    return bool(board.hint.at);
}
}

void showHint(Board& board) {
    Trial trial(board);
    BestMoves candidates;
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x + 1 < columns; ++x)
            tryPair(board, trial, {x, y}, Side::Right, candidates);
    for (int x = 0; x < columns; ++x)
        for (int y = 0; y + 1 < rows; ++y)
            tryPair(board, trial, {x, y}, Side::Down, candidates);
    Hint& hint = board.hint;
    hint.groupCount = 0;
    if (candidates.count) {
        // A lone candidate draws no random number.
        const int chosen = candidates.count > 1 ? board.chance.between(0, candidates.count - 1) : 0;
        const auto& move = candidates.best[size_t(chosen)];
        hint.at = move.from;
        hint.side = move.side;
        // The swap stays this time, as the trial is not used again. hint.at must be set already:
        // find() takes the colour of the group from there.
        trial.swap(hint.at, next(hint.at, hint.side));
        trial.find(&hint);
    } else if (!findSpecial(board)) {
        board.shuffleIn = seconds(2.5);
        board.events.tell(Event::NoMoves);
        return;
    }
    board.events.tell(Event::HintShown, 0, hint.at);
}

void clearHint(Board& board) { board.hint = {}; }

std::span<const Block> paletteOf(const Board& board, Spot at) {
    const int colours = board.stage.colours;
    // Cells are split like a chessboard: with 5 colours, the even ones draw from the first three
    // and the odd ones from the other two. Neighbours thus differ, and a deal makes no row of
    // three.
    const size_t half = colours <= 4 ? 2 : 3;
    const std::span all(colourBlocks);
    return (at.x + at.y) % 2 == 0 ? all.first(half) : all.subspan(half, colours <= 5 ? 2 : 3);
}
Block anyOf(Board& board, std::span<const Block> palette) {
    return palette[size_t(board.chance.between(0, int(palette.size()) - 1))];
}

void shuffle(Board& board) {
    for (const Spot at : board.spots())
        if (isColour(board[at].block))
            board[at].block = anyOf(board, paletteOf(board, at));
    board.events.tell(Event::Shuffled);
}

Frame waitForShuffle(Board& board) {
    if (board.shuffleIn <= 0)
        return Frame::GoesOn;
    board.shuffleIn -= oneStep;
    // The wait starts at 2.5 s and ends with 0.5 s left, so the notice stands for about two
    // seconds.
    if (board.shuffleIn <= seconds(0.5)) {
        board.hint.at = {};
        board.shuffleIn = 0;
        shuffle(board);
    }
    return Frame::Ends;
}

Frame checkHint(Board& board) {
    // A hint goes when its block is gone or the game is over.
    if (board.hint.at && (board[board.hint.at].isEmpty() || board.isOver))
        clearHint(board);
    return Frame::GoesOn;
}
}
