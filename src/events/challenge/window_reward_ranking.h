#pragma once
#include "net/errand.h"
#include "shop/rewards/window_reward.h"

// What the closed season's rank has earned. Every way out of it claims that; the server knows what it is.
class vqWindowRewardRanking : public vqWindowReward {
public:
    ~vqWindowRewardRanking() override;
    void initEvent(int event);
    void showEarned(); // as the game holds it
    void clickOk() override;

private:
    void initRankingUi();
    void addFigure(const char* title, int value, float x);

    net::Errand m_request;
};
