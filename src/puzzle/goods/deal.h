// How items are sold, before a stage and in it: a few for coins, or many for coins and a video.
#pragma once
#include <optional>

namespace puzzle {
struct Goods {
    int asset;                 // its slot
    int row;                   // of the shop's sheet: for coins; the next one asks for a video too
    int coinUse;               // a platform::CoinUse
    const char *name, *reason; // for analytics; for the server, after "buy_" or "ad_"
    const char *title, *use;   // texts: its name, and what it does
    const char* largePicture;
};

struct Deal {
    const Goods& goods;
    bool afterVideo;

    int amount() const { return afterVideo ? 10 : 3; }
    std::optional<int> price() const; // in coins; none: the shop's sheet lacks the row
    bool isAffordable() const;
    bool close() const; // for the coins he has the items. False: he lacks them now
};
}
