// Plays a board without anybody who looks at it.
#pragma once
#include "puzzle/board/board.h"
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

namespace puzzle {
struct Move {
    Spot from, to; // the same cell twice: a double tap
};
std::optional<std::vector<Move>> readMoves(std::string_view text);

// What is wrong with a settled board; empty: nothing.
std::string findFault(const Board& board);

class Player {
public:
    Player(const tiled::Map& map, const Stage& stage, uint64_t seed, bool isChecked, const Complain& complain);

    bool play(const std::vector<Move>& moves); // prints a line for each; false: a check failed
    bool countTurns(int turns);                // random ones
    bool turn(Move move);                      // until the board has settled
    std::optional<Move> anyMove();
    const Board& board() const { return *m_board; }

private:
    bool settle();
    bool check(const Progress& before);

    std::unique_ptr<Board> m_board;
    uint64_t m_seed;
    bool m_isChecked;
    Complain m_complain;
    Chance m_chance; // chooses moves
    int m_turns = 0;
};
}
