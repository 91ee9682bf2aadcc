// What a player can do in one turn, and how it is written: "2,1>2,2 hammer:4,5 buddy:4,5 skill clear".
#pragma once
#include "puzzle/board/board.h"
#include <optional>
#include <string_view>
#include <vector>

namespace puzzle {
struct Move {
    enum Kind : int8_t { Finger, Hammer, Buddy, Skill, Clear };
    Spot from{}, to{}; // the same cell twice: a double tap; an item needs only the first
    Kind kind = Finger;
};

std::optional<std::vector<Move>> readMoves(std::string_view text);
std::string toText(const Move& move);
void make(Board& board, const Move& move);                    // what the board refuses, does nothing
void listMoves(const Board& board, std::vector<Move>& moves); // all that cost a move
}
