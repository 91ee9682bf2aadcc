// How often the player watched a video, and whether one may be offered. The server counts.
#pragma once
#include "canvas/json.h"
#include "gamedata/ad_slots.h"

class vqAdWatchData {
public:
    static constexpr int counted[] = {
        ad::StoryList,        ad::ShopFreeCoins,    ad::ShopVideo,        ad::Hearts,           ad::DoubleCoins,
        ad::StageStart,       ad::FirstProduct,     ad::FirstProduct + 1, ad::FirstProduct + 2, ad::FirstProduct + 3,
        ad::FirstProduct + 4, ad::FirstProduct + 5, ad::LastProduct}; // each day

    canvas::Json makeJsonValue() const; // for the offline save, in the server's form
    void initFromJsonValue(const canvas::Json&);
    void beginDay() { m_counts.clear(); }
    void addAdWatchCount(int ad); // tells the server
    bool isCanSeeAd(int ad) const;
    int getAdWatchCount(int ad) const; // today
    void addSeePromotionSeeCnt();      // tells the server
    int promotionSeeCnt() const { return m_promotionSeeCnt; }

private:
    int m_promotionSeeCnt = 0;
    std::map<int, int> m_counts;
};
