// What a match looks like decides which special it leaves, and where.
#include "puzzle/board/shapes.h"
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
class Found {
public:
    Found(Board& board, const Shape& shape, Spot corner)
        : m_board(board)
        , m_shape(shape)
        , m_corner(corner) {}

    bool hasBroken() const {
        return all([&](Spot at) { return m_board[at].isMatched; });
    }
    bool isOneColour() const {
        return all([&](Spot at) { return m_board[at].block == m_board[cell(0)].block; });
    }
    void leaveSpecial() {
        const auto [at, gathersAt] = place();
        for (int i = 0; i < m_shape.size; ++i) {
            breakCell(m_board, cell(i), {Aim::Gather, gathersAt}, Cause::Blast);
            m_board[cell(i)].isMatched = false;
            outline(cell(i));
        }
        if (m_board.newSpecialCount < int(m_board.newSpecials.size()))
            m_board.newSpecials[size_t(m_board.newSpecialCount++)] = {at, m_shape.special};
        m_board.events.hear(m_shape.special == Block::MirrorBall     ? Sound::SpecialMade3
                            : m_shape.special == Block::ShootingStar ? Sound::SpecialMade2
                                                                     : Sound::SpecialMade1);
    }

private:
    Spot cell(int i) const { return m_shape.cell(m_corner, i); }
    template<class Is> bool all(Is&& is) const {
        for (int i = 0; i < m_shape.size; ++i)
            if (!is(cell(i)))
                return false;
        return true;
    }
    bool holds(Spot at) const {
        return !all([&](Spot other) { return other != at; });
    }
    std::pair<Spot, Spot> place() const { // of the special, and where the blocks gather
        if (holds(m_board.swappedTo))
            return {m_board.swappedTo, m_board.swappedTo};
        if (m_shape.special != Block::MirrorBall && holds(m_board.swappedFrom))
            return {m_board.swappedFrom, m_board.swappedFrom};
        for (int i = 0; i < m_shape.size; ++i)
            if (!m_board[cell(i)].isLocked())
                return {cell(i), cell(0)};
        return {cell(0), cell(0)};
    }
    void outline(Spot at) const {
        for (const Side side : allSides)
            if (!holds(next(at, side)))
                m_board.events.tell(Event::Outline, int(side), at);
    }

    Board& m_board;
    const Shape& m_shape;
    Spot m_corner;
};
}

void findShapes(Board& board) {
    for (const std::span<const Shape> family : shapeFamilies) {
        if (family[0].special == Block::None)
            break;
        for (int x = 0; x + family[0].width <= columns; ++x)
            for (int y = 0; y + family[0].height <= rows; ++y)
                for (const Shape& shape : family) {
                    Found found(board, shape, {x, y});
                    if (!found.hasBroken())
                        continue;
                    if (found.isOneColour())
                        found.leaveSpecial();
                    break; // the first bend that broke decides its box
                }
    }
}
}
