// The meaning of the tiles in a stage's map.
#pragma once
#include "puzzle/board/board.h"

namespace tiled {
struct Tile;
}

namespace puzzle {
using GuideShapes = std::array<std::array<int8_t, rows>, columns>; // pieces of guide lines as the map has them

void readTile(Board& board, GuideShapes& shapes, Spot at, const tiled::Tile& tile);
}
