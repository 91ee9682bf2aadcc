// How the two items are sold in a stage.
#pragma once
#include "puzzle/board/board.h"

namespace puzzle {
struct Pack {
    Item::Kind kind;
    int count;
    int row;            // of the shop's sheet
    const char* reason; // for the server

    std::optional<int> price() const; // in coins; none: it is not for sale
    bool isAffordable() const;
};
Pack threeOf(Item::Kind kind);
Pack tenOf(Item::Kind kind); // only after a video
void buy(const Pack& pack);
}
