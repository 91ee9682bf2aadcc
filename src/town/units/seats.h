// How people sit on what the map calls a seat, by the "object_category" of its tile.
#pragma once
#include "engine/types.h"

class vqMapData;

namespace town {

// From the middle of the cell to where the figure is drawn; nothing where there is no seat.
CVector2<float> seatOffset(const vqMapData& map, CVector2<int> tile, int direction);

struct Seat {
    int zOrder;
    bool seenFromBehind; // it covers the legs
};
std::optional<Seat> seatAt(const vqMapData& map, CVector2<int> tile, int direction);
}
