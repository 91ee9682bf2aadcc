#pragma once

namespace puzzle {
struct Board;
struct Luggage;
struct Stage;
int eventOf(const Stage& stage);                             // as the game server's reports name it
void reportEnd(const Board& board, bool isClear, int coins); // how the stage was played, for the analytics

// For the log server
void logEntry(const Stage& stage, const Luggage& luggage);
void logClear(const Board& board, const Luggage& luggage, int coins);
void logResultEnd(const Board& board, int coins); // nobody touched the result
void logFailure(const Board& board);              // the moves are used up
}
