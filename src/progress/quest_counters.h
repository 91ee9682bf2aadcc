// How often the player did what quests and achievements ask for.
#pragma once
#include "canvas/json.h"
#include "gamedata/quest_count.h"

struct vqGameDataDailyQuest;
struct vqGameDataQuest;

class vqDailyQuestStaticsData {
public:
    static constexpr int size = 128;

    // A kind that isn't counted changes nothing. The game is saved with the step: what was done is booked already, and
    // a killed game can't do it again.
    void addQuestCount(int kind, int amount = 1);
    void addUnsaved(int kind, int amount = 1); // where one tap or move follows the other, and in the server's books
    void setQuestCount(int kind, int count);   // spare; of today and of ever
    int getQuestCount(int kind) const;         // today's
    int getAchievementCount(int kind) const;   // ever; some are read off the player's progress
    void init();
    canvas::Json makeJsonValueForQuest() const;
    canvas::Json makeJsonValueForAchievement() const;
    // "" empties today's counters and those of ever; of a longer list the first ones count, a shorter one is refused.
    bool initFromJsonValueForQuest(const canvas::Json&);
    bool initFromJsonValueForAchievement(const canvas::Json&);
    void setChangedValue(bool changed) { m_changed = changed; }
    bool isChangedValue() const { return m_changed; } // since the server heard of them

private:
    using Counts = std::array<int, size>;
    bool read(Counts&, const canvas::Json&);
    Counts m_today{}, m_ever{};
    bool m_changed = false;
};

struct vqDailyQuestDataProgress { // one of the six quests of the day
    int dailyQuestIndex = -1, inventory = -1;
    bool isReceivedReward = false;

    bool initFromJsonValue(const canvas::Json&);
    const vqGameDataDailyQuest* getDataDailyQuest() const;
    const vqGameDataQuest* getDataQuest() const;
    int getProgress() const;
    bool isCompleted() const;
};
