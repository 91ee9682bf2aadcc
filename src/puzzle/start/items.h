// The four things that the player can take into a stage.
#pragma once
#include "gamedata/assets.h"

struct vqGameDataShop;

namespace prestage {

struct Item {
    int asset, flag; // its slot, and its place in the player's puzzleStartFlags
    int opensAt;     // the stage of its lesson
    int64_t lessonBit;
    int coinRow, videoRow;     // of the shop's sheet
    int coinUse;               // a platform::CoinUse
    const char *name, *reason; // for analytics; for the server, after "buy_" or "ad_"
    const char *picture, *lockedPicture, *largePicture;
    const char *title, *explanation;

    int place() const; // in the row, from the left
    int button(int first) const { return first + asset - vqGameResourceData::PreItem1; }
    bool isOpenOn(int stage) const;
    bool isFree() const; // by a buff
    bool isChosen() const;
    int64_t owned() const;
};

extern const std::array<Item, 4> items;          // from the left
const Item* itemOfButton(int button, int first); // null: it is none of the four from `first` on

// One of the two ways to buy an item.
struct Deal {
    const Item& item;
    bool afterVideo;

    int amount() const { return afterVideo ? 10 : 3; }
    std::optional<int64_t> price() const; // in coins; none: the shop's sheet lacks the row
    bool isAffordable() const;
    void close() const; // takes the coins, gives the items, saves and reports
};
}
