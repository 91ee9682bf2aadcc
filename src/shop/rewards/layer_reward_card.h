#pragma once
#include "canvas/node.h"

class vqSpineSprite;

// One reward as a playing card, around this node's origin. An animated one turns over first.
class vqLayerRewardCard : public canvas::Node {
public:
    static constexpr canvas::Vec2 shownSize{269, 388};
    void initCard(int rewardIndex, bool disabled, bool animate);
    void update(float dt) override;
    bool isEndRewardAnimation() const { return m_ended; } // at once when there is no such reward

private:
    void initCardInfo();
    int m_rewardIndex = -1;
    bool m_disabled = false, m_ended = false;
    vqSpineSprite* m_card = nullptr;
};
