// How often the player did what quests and achievements ask for.
#pragma once
#include "canvas/json.h"

struct vqGameDataDailyQuest;
struct vqGameDataQuest;

enum QuestCount {
    QUEST_COUNT_BREAK_COLOR_2,
    QUEST_COUNT_BREAK_COLOR_5,
    QUEST_COUNT_BREAK_COLOR_1,
    QUEST_COUNT_BREAK_COLOR_4,
    QUEST_COUNT_BREAK_COLOR_3,
    QUEST_COUNT_MAKE_ROCKET,
    QUEST_COUNT_MAKE_POPCORN,
    QUEST_COUNT_MAKE_SHOOTING_STAR,
    QUEST_COUNT_MAKE_MIRROR_BALL,
    QUEST_COUNT_SPECIAL_COMBO,
    QUEST_COUNT_DOCUMENT_CLEARED,
    QUEST_COUNT_COVER_CLEARED,
    QUEST_COUNT_GARBAGE,
    QUEST_COUNT_TURF,
    QUEST_COUNT_OFF_WORK_HOME,
    QUEST_COUNT_SKILL_OR_CROSS_BLAST,
    QUEST_COUNT_USE_PRE_ITEM_1,
    QUEST_COUNT_USE_PRE_ITEM_4,
    QUEST_COUNT_USE_PRE_ITEM_3,
    QUEST_COUNT_USE_PRE_ITEM_2,
    QUEST_COUNT_USE_IN_GAME_ITEM_1,
    QUEST_COUNT_USE_IN_GAME_ITEM_2,
    QUEST_COUNT_STORY_OPENED,
    QUEST_COUNT_BUILDING_COINS,
    QUEST_COUNT_SHOP_FREE_CARD,
    QUEST_COUNT_AD_WATCHED,
    QUEST_COUNT_AD_STORY_LIST,
    QUEST_COUNT_AD_STAGE_START,
    QUEST_COUNT_AD_DOUBLE_COINS,
    QUEST_COUNT_AD_HEARTS,
    QUEST_COUNT_AD_SHOP,
    QUEST_COUNT_FORTUNE_DRAWN,
    QUEST_COUNT_COINS_SPENT,
    QUEST_COUNT_SKILL_RUSH,
    QUEST_COUNT_CROSS_BLAST,
    QUEST_COUNT_SKILL_3X3,
    QUEST_COUNT_SKILL_FLIGHT,
    QUEST_COUNT_SKILL_FREEZE,
    QUEST_COUNT_CASCADE_5 = 43,
    QUEST_COUNT_CASCADE_10,
    QUEST_COUNT_CASCADE_15,
    QUEST_COUNT_CASCADE_20,
    QUEST_COUNT_BIG_BLAST_10,
    QUEST_COUNT_BIG_BLAST_15,
    QUEST_COUNT_BIG_BLAST_20,
    QUEST_COUNT_BIG_BLAST_25,
    QUEST_COUNT_COMBO_ROCKET_ROCKET,
    QUEST_COUNT_COMBO_ROCKET_POPCORN,
    QUEST_COUNT_COMBO_ROCKET_STAR,
    QUEST_COUNT_COMBO_ROCKET_BALL,
    QUEST_COUNT_COMBO_POPCORN_POPCORN,
    QUEST_COUNT_COMBO_POPCORN_STAR,
    QUEST_COUNT_COMBO_POPCORN_BALL,
    QUEST_COUNT_COMBO_STAR_STAR,
    QUEST_COUNT_COMBO_STAR_BALL,
    QUEST_COUNT_COMBO_BALL_BALL,
    QUEST_COUNT_MAIN_CHARACTER_20,
    QUEST_COUNT_MAIN_CHARACTER_12,
    QUEST_COUNT_MAIN_CHARACTER_15,
    QUEST_COUNT_MAIN_CHARACTER_41,
    QUEST_COUNT_TOUCH_NPC_49,
    QUEST_COUNT_TOUCH_NPC_7,
    QUEST_COUNT_TOUCH_NPC_28,
    QUEST_COUNT_TOUCH_NPC_56,
    ACHIEVEMENT_COUNT_CONNECT_DAYS,
    QUEST_COUNT_CHALLENGE_CLEAR,
    QUEST_COUNT_BURIED_CHARACTER,
    QUEST_COUNT_APPROVAL,
    QUEST_COUNT_LOCK_REMOVED,
    QUEST_COUNT_CAT_FOUND,
    QUEST_COUNT_COFFEE_CLEANED,
    ACHIEVEMENT_COUNT_STAGES_CLEARED = 1001,
    ACHIEVEMENT_COUNT_STORIES_CLEARED,
    ACHIEVEMENT_COUNT_NPCS_OPENED,
    ACHIEVEMENT_COUNT_BUILDINGS_OPENED,
    ACHIEVEMENT_COUNT_DECOS_OPENED,
    ACHIEVEMENT_COUNT_WEBTOONS_OPENED,
    ACHIEVEMENT_COUNT_SKINS_PURCHASED,
    QUEST_COUNT_DAILY_QUESTS_CLEARED,
};

class vqDailyQuestStaticsData {
public:
    static constexpr int size = 128;

    void addQuestCount(int kind, int amount = 1); // a kind that isn't counted changes nothing
    int getQuestCount(int kind) const;            // today's
    int getAchievementCount(int kind) const;      // ever; some are read off the player's progress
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
