// Small records of what the player did. Each has one JSON form: in the save, from the server and to it.
#pragma once
#include "canvas/json.h"
#include "progress/deadline.h"

struct vqGameDataEvent;
struct vqGameDataShop;

struct vqStageClearData {
    int stage = -1;
    bool isClear = false;
    int star = 0, retryCount = 0;
    canvas::Json makeJsonValue() const;
    bool initFromJsonValue(const canvas::Json&); // false: something is missing or of another kind. The same below
};

struct vqStoryClearData {
    int storyIndex = -1;
    bool isClear = false, isOpened = false;
    canvas::Json makeJsonValue() const;
    bool initFromJsonValue(const canvas::Json&);
};

struct vqChapterClearData {
    int chapterIndex = -1;
    bool isClear = false, isOpened = false;
    canvas::Json makeJsonValue() const;
    bool initFromJsonValue(const canvas::Json&);
};

struct vqTutorialSaveData {
    int tutorialIndex = -1;
    bool isCompleted = false;
    canvas::Json makeJsonValue() const;
    bool initFromJsonValue(const canvas::Json&);
};

struct vqNpcData {
    int npcIndex = -1;
    bool isOpened = false;
    canvas::Json makeJsonValue() const;
    bool initFromJsonValue(const canvas::Json&);
};

struct vqAchievementData {
    int achievementIndex = -1;
    bool isReceivedReward = false;
    canvas::Json makeJsonValue() const;
    bool initFromJsonValue(const canvas::Json&);
};

struct vqCompanyData {
    std::string companyName;
    int level = 1, exp = 0;
    canvas::Json makeJsonValue() const;
    bool initFromJsonValue(const canvas::Json&);
};

struct vqGameEventData {
    int eventIndex = -1;
    Deadline expireSeconds{};
    int eventProgress = 0, rewardProgress = 0; // the player's count, and how many rewards are behind him
    bool isGotReward = false;
    int season = 0; // of the challenge, counted by the server; 0: it told none
    bool isRunning() const { return expireSeconds > 0; }
    canvas::Json makeJsonValue() const; // without the last two, which only the server says
    bool initFromJsonValue(const canvas::Json&);

    const vqGameDataEvent* getGameDataEvent() const;
    int getCurrentProgress() const { return eventProgress; }
    int getCurrentProgressMax() const; // for the next reward; 0 when none is left
    int getProgressMax() const;        // for the whole event
};

struct vqShopData { // an offer of the server
    int shopIndex = -1;
    Deadline expireSeconds{}; // of a limited one
    bool recommended = false; // by the shop itself, for the stage that the player is stuck at
    canvas::Json makeJsonValue() const;
    bool initFromJsonValue(const canvas::Json&);
    const vqGameDataShop* getGameDataShop() const;
};

struct vqReceivedDailyRewardData {
    int dailyRewardIndex = -1, receivedRewardOrder = -1;
    int64_t tableIndex = -1, buffTableIndex = -1;
    canvas::Json makeJsonValue() const;
    bool initFromJsonValue(const canvas::Json&);
};

struct vqLoginSaveData {
    int currentLoginType = -1; // none
    canvas::Json makeJsonValue() const;
    bool initFromJsonValue(const canvas::Json&);
};

struct vqBuildingRewardData { // what a building of the town has ready
    int buildingId = -1;
    int waitingTime = 0;
    float fullRemainTime = -1, nextRemainTime = -1; // in seconds; -1: nothing to wait for
    int currentRewardCount = 0;
    int fullPeriod = 0; // in seconds

    bool initFromJsonValue(const canvas::Json&);
    void update(float dt); // asks the server when the next reward should be there
    bool isCanGetReward() const { return currentRewardCount > 0; }
    int getRemainTime() const { return int(fullRemainTime); }
    float getProgressPercentage() const;
};
