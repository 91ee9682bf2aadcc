// What is new each day or only for a time: rewards, quests, offers, events.
#include "engine/settings.h"
#include "gamedata/quests.h"
#include "gamedata/shop.h"
#include "net/requests.h"
#include "progress/game_progress.h"

// Records each pair of reward and order once. A repeated pair returns early, so it doesn't become
// the current one either, even with setCurrent.
void vqGameProgressData::addReceivedDailyReward(int dailyReward, int order, bool setCurrent) {
    if (isReceivedDailyReawrd(dailyReward, order))
        return;
    receivedDailyRewardList.push_back({dailyReward, order, -1, -1});
    if (setCurrent)
        currentDailyReward = receivedDailyRewardList.back();
}

// Both numbers must match: having received order 2 of a reward says nothing about its order 3.
bool vqGameProgressData::isReceivedDailyReawrd(int dailyReward, int order) const {
    return std::any_of(receivedDailyRewardList.begin(), receivedDailyRewardList.end(), [=](auto& received) {
        return received.dailyRewardIndex == dailyReward && received.receivedRewardOrder == order;
    });
}

// The orders come in the sequence in which they were recorded, not sorted; the result is empty if
// there are none.
std::vector<int> vqGameProgressData::getReceivedDailyRewardOrder(int dailyReward) const {
    std::vector<int> orders;
    for (auto& received : receivedDailyRewardList)
        if (received.dailyRewardIndex == dailyReward)
            orders.push_back(received.receivedRewardOrder);
    return orders;
}

// Single mode returns what addReceivedDailyReward() last set as current. Otherwise the entry is
// looked up by its table index, and a default one is returned if none fits.
vqReceivedDailyRewardData vqGameProgressData::getCurrentDailyRewardData() const {
    if (IS_SINGLE_MODE)
        return currentDailyReward;
    for (auto& received : receivedDailyRewardList)
        if (currentDailyRewardTableIndex != -1 && received.tableIndex == currentDailyRewardTableIndex)
            return received;
    return {};
}

bool vqGameProgressData::isReceivedRewardAchievement(int achievement) const {
    auto found = achievementDataMap.find(achievement);
    // Uses find() because operator[] would insert an entry, which a const method can't do.
    return found != achievementDataMap.end() && found->second.isReceivedReward;
}

void vqGameProgressData::setReceiveRewardAchievement(int achievement, bool received) {
    // Noted as unsent whichever way the flag is set, so taking a reward back is noted too.
    unsent.achievements.insert(achievement);
    achievementDataMap[achievement] = {achievement, received};
}

bool vqGameProgressData::isExistCanReceiveRewardAchievement() const {
    return vqGameDataAchievementManager::the().isExistCanReceiveRewardAchiement();
}

const vqShopData& vqGameProgressData::getShopData(int shop) const {
    // Static, so that the returned reference stays valid when no offer is found. A reference to a
    // found offer lasts only until the list changes.
    static const vqShopData none;
    auto found =
        std::find_if(shopDataList.begin(), shopDataList.end(), [=](auto& offer) { return offer.shopIndex == shop; });
    return found == shopDataList.end() ? none : *found;
}

bool vqGameProgressData::isExistExpiredShop() const {
    return std::any_of(shopDataList.begin(), shopDataList.end(), [](auto& offer) {
        auto row = offer.getGameDataShop();
        // Offers without a row, or with a limit below one hour, don't expire. Exactly 0 seconds
        // left isn't expired yet.
        return row && row->timelimitHour >= 1 && offer.expireSeconds < 0;
    });
}

// Returns a shared default object if the event isn't in the list; isNeedShowGameEventInMain()
// tells it by its eventIndex of -1.
const vqGameEventData& vqGameProgressData::getGameEventData(int event) const {
    static const vqGameEventData none;
    auto found = std::find_if(gameEventDataList.begin(), gameEventDataList.end(),
                              [=](auto& one) { return one.eventIndex == event; });
    return found == gameEventDataList.end() ? none : *found;
}

// Adds an event once, however often it is shown.
void vqGameProgressData::setShowGameEventInMain(int event) {
    if (std::find(showGameEventInMainList.begin(), showGameEventInMainList.end(), event) ==
        showGameEventInMainList.end())
        showGameEventInMainList.push_back(event);
}

bool vqGameProgressData::isNeedShowGameEventInMain(int event) const {
    return getGameEventData(event).eventIndex != -1 && !std::ranges::count(showGameEventInMainList, event);
}

// Takes the first event in list order that the server spawns and that hasn't been shown. Events
// without a row are skipped, and -1 means none is left.
int vqGameProgressData::getLastNeedShowGameEventInMain() const {
    for (auto& event : gameEventDataList) {
        auto row = event.getGameDataEvent();
        auto& shown = showGameEventInMainList;
        if (row && row->spawnByServer && std::find(shown.begin(), shown.end(), event.eventIndex) == shown.end())
            return event.eventIndex;
    }
    return -1;
}

int vqGameProgressData::setClearGameEvent(int64_t mask, bool send, vqNetworkListener* listener) {
    // Bits only add up here: 1 followed by 4 leaves 5, and repeating a bit changes nothing. They
    // are set before sending and don't depend on the outcome.
    clearedGameEventBits |= mask;
    // Sends just this call's mask, not the collected bits. Without sending, the result is -1 and
    // the listener isn't used.
    return send ? netSendGameEventForReward(mask, listener) : -1;
}

// Overwrites every slot with a new quest whose reward isn't received. Slots count from 0 here, but
// the quest manager is asked from 1, so slot 0 asks for 1.
void vqGameProgressData::initDailyQuest() {
    for (int slot = 0; slot < dailyQuests; ++slot)
        dailyQuestProgress[slot] = {vqGameDataDailyQuestManager::the().getRandomQuestIndex(slot + 1, {}, true), slot,
                                    false};
}

bool vqGameProgressData::isCanReceiveDailyQuest() const {
    return std::any_of(dailyQuestProgress.begin(), dailyQuestProgress.end(),
                       [](auto& quest) { return quest.isCompleted() && !quest.isReceivedReward; });
}

// Counts received rewards, not finished quests: three finished with one reward taken gives 1.
int vqGameProgressData::getClearedDailyQuestCount() const {
    return int(std::count_if(dailyQuestProgress.begin(), dailyQuestProgress.end(),
                             [](auto& quest) { return quest.isReceivedReward; }));
}

// Sorts the higher eventSortOrder first, so 5 comes before 3. An event without a row gets the
// lowest value and goes last. Equal orders give false both ways, which std::sort needs.
bool compareGameDataEvent(int left, int right) {
    auto order = [](int event) {
        auto row = vqGameDataEventManager::the().getCommonGameDataByIndex(event);
        return row ? row->eventSortOrder : INT32_MIN;
    };
    return order(left) > order(right);
}
