// The meaning of the tiles in a stage's map.
#pragma once
#include "puzzle/board/board.h"

namespace tiled {
struct Tile;
}

namespace puzzle {
// The pieces of guide lines as the map has them, by what they join. Below these, a piece leads to one Side.
enum GuideShape : int8_t { LeftAndUp = 4, LeftAndDown, RightAndDown, RightAndUp, Across, UpAndDown };
using GuideShapes = std::array<std::array<int8_t, rows>, columns>;

void readTile(Board& board, GuideShapes& shapes, Spot at, const tiled::Tile& tile);
}
