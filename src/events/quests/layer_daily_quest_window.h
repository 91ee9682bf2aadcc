#pragma once
#include "events/quests/quest_card.h"

class vqLayerDailyQuest;

class vqLayerDailyQuestList : public events::QuestCardRow<vqLayerDailyQuest> {
public:
    void initlayer(); // first what can be claimed, last what was
};

// The tab of the day's quests.
class vqLayerDailyQuestWindow : public canvas::Node {
public:
    void initLayer();
    void updateLayer(); // makes all cards anew

private:
    events::QuestTray* m_tray = nullptr;
};
