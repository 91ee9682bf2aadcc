#pragma once

namespace puzzle {
struct Board;
void reportEnd(const Board& board, bool isClear); // how the stage was played, for the analytics
}
