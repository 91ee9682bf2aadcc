#pragma once
#include "events/quests/quest_card.h"

// The card of an achievement.
class vqLayerAchievement : public events::QuestCard {
public:
    void initLayer(int achievement);
    void updateLayer();
    void getReward();
    int achievement() const { return m_achievement; }

private:
    void menuCallback(int button) override;
    int m_achievement = -1;
};

const vqGameDataQuest* questOfAchievement(int achievement); // null: one of the two rows is missing
