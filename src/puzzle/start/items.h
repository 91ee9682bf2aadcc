// The four things that the player can take into a stage.
#pragma once
#include "gamedata/assets.h"
#include "puzzle/goods/deal.h"

namespace prestage {
using puzzle::Deal;

struct Item : puzzle::Goods {
    int flag;    // its place in the player's puzzleStartFlags
    int opensAt; // the stage of its lesson
    int64_t lessonBit;
    const char *picture, *lockedPicture;

    int place() const;                                      // in the row, from the left
    float x() const { return -330 + 220 * float(place()); } // of its card's middle
    int button(int first) const { return first + asset - vqGameResourceData::PreItem1; }
    bool isOpenOn(int stage) const;
    bool isFree() const; // by a buff
    bool givesMoves() const;
    bool isChosen() const;
    int64_t owned() const;
};

extern const std::array<Item, 4> items;          // from the left
const Item* itemOfButton(int button, int first); // null: it is none of the four from `first` on
}
