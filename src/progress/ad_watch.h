// How often the player watched a video, and whether one may be offered. The server counts.
#pragma once
#include "canvas/json.h"

class vqAdWatchData {
public:
    void initFromJsonValue(const canvas::Json&);
    void addAdWatchCount(int ad); // tells the server
    bool isCanSeeAd(int ad) const;
    void addSeePromotionSeeCnt(); // tells the server
    int promotionSeeCnt() const { return m_promotionSeeCnt; }

private:
    int m_promotionSeeCnt = 0;
    std::map<int, int> m_counts;
};
