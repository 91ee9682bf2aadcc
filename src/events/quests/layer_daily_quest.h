#pragma once
#include "events/quests/quest_card.h"

// The card of one of the day's six quests.
class vqLayerDailyQuest : public events::QuestCard {
public:
    void initLayer(int slot);
    void updateLayer();
    void getReward();
    void changeQuest();
    int slot() const { return m_slot; }

private:
    void menuCallback(int button) override;
    void layCheer();
    int m_slot = 0;
};

void reportDailyQuest(int slot); // how far it is; this never pays
