// One of the cards that the daily reward lets the player choose from.
#pragma once
#include "canvas/node.h"

class vqSpineSprite;

class vqLayerHoroscopeCard : public canvas::Layer {
public:
    void initCard(int dailyReward);                           // empty without such a row
    int getDailyRewardIndex() const { return m_dailyReward; } // spare
    void setSelected();
    bool isEndSelectedAnimation() const; // also of a card that has none: nobody is to wait for ever

private:
    int m_dailyReward = -1;
    vqSpineSprite* m_figure = nullptr; // a child
};
