#include "puzzle/board/board.h"

namespace puzzle {
void Board::listSpots() {
    m_spotCount = 0;
    for (int x = 0; x < columns; ++x)
        for (int y = 0; y < rows; ++y)
            if ((*this)[{x, y}].isPresent)
                m_spots[size_t(m_spotCount++)] = {x, y};
}

bool Board::isWalled(Spot from, Spot to) const {
    auto isBetween = [&](Spot a, Spot b) { // straight neighbours
        if (a.x == b.x)
            return (*this)[a.y < b.y ? a : b].wallDown;
        return (*this)[a.x < b.x ? a : b].wallRight;
    };
    if (from == to)
        return false;
    if (from.x == to.x || from.y == to.y)
        return isBetween(from, to);
    const Spot one{to.x, from.y}, other{from.x, to.y}; // across a corner: both ways round have to be shut
    return (isBetween(from, one) || isBetween(one, to)) && (isBetween(from, other) || isBetween(other, to));
}

int Board::count(Block block) const {
    return int(std::count_if(spots().begin(), spots().end(), [&](Spot at) { return (*this)[at].block == block; }));
}

void Board::put(Spot at, Block block) {
    Cell& cell = (*this)[at];
    cell.clear();
    cell.block = block;
    cell.id = block == Block::None ? uint16_t(0) : ++lastId;
    cell.state = State::AtRest;
    cell.dx = cell.dy = 0;
}

std::string toText(const Board& board) {
    return toText(board, [](const Cell& cell) { return traitsOf(cell.block).sign; });
}

std::string toText(const std::array<int, goalCount>& goals) {
    std::string text;
    for (size_t i = 1; i < goals.size(); ++i)
        text += (i > 1 ? "," : "") + std::to_string(goals[i]);
    return text;
}

std::string toText(const Board& board, const std::function<char(const Cell&)>& signOf) {
    std::string text;
    size_t end = 0;
    for (int y = 0; y < rows; ++y) {
        std::string row;
        for (int x = 0; x < columns; ++x) {
            const Cell& cell = board[{x, y}];
            row += !cell.isPresent ? '.' : signOf(cell);
        }
        row.resize(row.find_last_not_of('.') + 1);
        text += (y ? "/" : "") + row;
        if (!row.empty())
            end = text.size();
    }
    text.resize(end);
    return text;
}
}
