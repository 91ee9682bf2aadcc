// Which cells a large object covers, counted from the cell that carries its tile.
#pragma once
#include "prelude.h"

namespace maps {

struct CellRange { // both ends included
    int left = 0, right = -1, top = 0, bottom = -1;
};
// By the tile's property "object_category". An unknown one covers its own cell; some cover nothing.
std::span<const CellRange> objectArea(std::string_view category);
}
