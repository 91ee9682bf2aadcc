#pragma once

namespace puzzle {
struct Board;
void reportEnd(const Board& board, bool isClear); // how the stage was played, for the analytics

// For the log server
void logEntry(int stage);
void logFailure(const Board& board); // the moves are used up
}
