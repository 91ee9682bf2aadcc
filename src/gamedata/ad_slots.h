// The places at which a video is offered. Up to lastCounted they are rows of the shop's sheet, with a limit a day.
#pragma once

namespace ad {
enum Slot {
    StoryList = 601,
    ShopFreeCoins = 602,
    ShopVideo = 603,
    Hearts = 604,
    DoubleCoins = 701,
    StageStart = 702,
    FirstProduct = 1000, // goods that cost nothing, or a video
    LastProduct = 1006,
    FirstCoinOffer = 20001,
    SecondCoinOffer = 20002,
    CollectAll = 20003,
    QuestChange = 20004,
};
constexpr int lastCounted = 19999; // the server alone counts the others
}
