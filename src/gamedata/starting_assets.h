#pragma once
#include "gamedata/assets.h"
#include "gamedata/config.h"

// What a new player owns, with a server and without. He has some of each item, so that its lesson can choose it.
inline vqGameResourceData startingAssets() {
    using Asset = vqGameResourceData;
    constexpr int ofEachItem = 3;
    const vqGameDataConfig& config = vqGameDataConfig::the();
    Asset assets;
    assets.setValue(Asset::Heart, config.initHeart);
    assets.setValue(Asset::Star, config.initStar);
    assets.setValue(Asset::Coin, config.initCoin);
    for (const int item : {Asset::PreItem1, Asset::PreItem2, Asset::PreItem3, Asset::PreItem4})
        assets.setValue(item, ofEachItem);
    return assets;
}
