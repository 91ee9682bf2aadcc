#include "progress/game_progress.h"
#include "engine/settings.h"
#include "gamedata/company.h"
#include "gamedata/config.h"
#include "gamedata/stages.h"
#include "gamedata/starting_assets.h"
#include "platform/system.h"
#include "progress/buffs.h"

vqGameProgressData vqGameProgressData::newGame() {
    vqGameProgressData game;
    game.companyData.companyName = "Marro";
    game.currentDate = {1, 1, -1, 1, 0, 0, 0};
    game.lastReceivedHeartTime = game.lastDailyResetTime = getHNTimeStamp();
    if (!IS_SINGLE_MODE)
        return game;
    game.asset = game.assetSum = startingAssets();
    game.setOpenChapter(firstChapter, true, true);
    return game;
}

bool vqGameProgressData::isMaxHearts() const {
    return asset.getValue(vqGameResourceData::Heart) >= vqGameDataConfig::the().maxHeart;
}

void vqGameProgressData::setUser(const std::string& id) {
    userId = id;
    const std::string before = std::exchange(playedBy, id);
    if (before.empty() || before == id)
        return;
    winningStreakCount = catAssistPuzzleRate = challengeCurrentTurn = 0;
    unfinishedStory = -1;
}

void vqGameProgressData::addHearts(int count, bool ignoreMax) {
    auto hearts = asset.getValue(vqGameResourceData::Heart);
    if (count < 0)
        asset.setValue(vqGameResourceData::Heart, std::max<int64_t>(hearts + count, 0));
    else if (ignoreMax || hearts < g_limits.maxHearts)
        asset.addValue(vqGameResourceData::Heart, count);
    cancelNotification(heartReminder);
}

bool vqGameProgressData::isCanStartPuzzle() const {
    return vqBuffManager::the().endlessHearts() || asset.getValue(vqGameResourceData::Heart) > 0;
}

vqGameResourceData vqGameProgressData::getAssetForPurchaseHeart(int) const {
    vqGameResourceData price;
    price.setValue(vqGameResourceData::Coin, 1000);
    return price;
}

bool vqGameProgressData::isClearedStageByStageOrder(int order) const {
    return isClearedStage(vqGameDataStageManager::the().getStageIndexByStageOrder(order));
}

void vqGameProgressData::setClearStage(int stage, int stars) {
    auto& record = stageClearDataMap[stage];
    record.stage = stage;
    record.isClear = true;
    record.star = std::max(record.star, stars);
}

int vqGameProgressData::getStageRetryCount(int stage) const {
    auto record = stageClearDataMap.find(stage);
    return record == stageClearDataMap.end() ? 0 : record->second.retryCount;
}

void vqGameProgressData::addStageRetryCount(int stage) {
    auto& record = stageClearDataMap[stage];
    record.stage = stage;
    ++record.retryCount;
}

void vqGameProgressData::clearStageRetryCount(int stage) {
    auto& record = stageClearDataMap[stage];
    record.stage = stage;
    record.retryCount = 0;
}

int vqGameProgressData::getLastStageIndex() const {
    return g_limits.lastStage > 0 ? std::min(g_limits.lastStage, CLIENT_LAST_STAGE_INDEX) : CLIENT_LAST_STAGE_INDEX;
}

bool vqGameProgressData::isCanPlayStage(int stage) const {
    if (stage <= 1 || stage >= START_TEST_STAGE)
        return stage >= 1;
    auto before = stageClearDataMap.find(stage - 1);
    return before != stageClearDataMap.end() && before->second.isClear;
}

bool vqGameProgressData::isEquippedUnit(int64_t unit) const {
    return std::find(equippedDefenseUnit.begin(), equippedDefenseUnit.end(), unit) != equippedDefenseUnit.end();
}

bool vqGameProgressData::equipUnit(int64_t unit, int slot) {
    if (slot < 0)
        slot = int(
            std::find_if(equippedDefenseUnit.begin(), equippedDefenseUnit.end(), [](auto held) { return held < 0; }) -
            equippedDefenseUnit.begin());
    if (slot >= unitSlots)
        return false;
    equippedDefenseUnit[slot] = unit;
    return true;
}

bool vqGameProgressData::unequpeUnit(int64_t unit) {
    auto place = std::find(equippedDefenseUnit.begin(), equippedDefenseUnit.end(), unit);
    if (unit < 0 || place == equippedDefenseUnit.end())
        return false;
    *place = -1;
    arrangeEquippedUnitList(int(place - equippedDefenseUnit.begin()));
    return true;
}

void vqGameProgressData::arrangeEquippedUnitList(int from) {
    auto slots = std::span(equippedDefenseUnit).subspan(size_t(std::clamp(from, 0, unitSlots)));
    std::ranges::fill(std::ranges::remove_if(slots, [](auto held) { return held < 0; }), -1);
}

int vqGameProgressData::getEquippedUnitSize() const {
    return int(
        std::count_if(equippedDefenseUnit.begin(), equippedDefenseUnit.end(), [](auto unit) { return unit >= 0; }));
}

int64_t vqGameProgressData::addGameProgressDataInventory(std::unique_ptr<vqGameProgressDataCommon> record,
                                                         int64_t uniqueIndex, bool isNew) {
    if (uniqueIndex < 0) {
        do {
            if (lastInventoryUniqueIndex >= INT64_MAX - 1)
                lastInventoryUniqueIndex = 0;
            record->uniqueIndex = ++lastInventoryUniqueIndex;
        } while (gameProgressDataMap.contains(record->uniqueIndex)); // it went round, or the save held a lower one
    }
    record->setNewMark(isNew);
    auto index = record->uniqueIndex;
    gameProgressDataMap.try_emplace(index, std::move(record));
    return index;
}

vqGameProgressDataCommon* vqGameProgressData::getGameProgressData(int64_t uniqueIndex) const {
    auto found = gameProgressDataMap.find(uniqueIndex);
    return found == gameProgressDataMap.end() ? nullptr : found->second.get();
}

std::vector<int64_t> vqGameProgressData::getGameProgressDataInventoryUniqueListByDataType(int kind) const {
    std::vector<int64_t> list;
    for (auto& [index, record] : gameProgressDataMap)
        if (record->kind() == kind)
            list.push_back(index);
    return list;
}

std::vector<int64_t> vqGameProgressData::getGameProgressDataInventoryUniqueListInAction(int64_t forWhom) const {
    std::vector<int64_t> list;
    for (auto& [index, record] : gameProgressDataMap)
        if (record->isInAction() && record->currentActionUniqueIndex == forWhom)
            list.push_back(index);
    return list;
}

vqGameProgressDataProduct* vqGameProgressData::getGameProgressDataProduct(int item, int produceType) const {
    for (auto& [index, record] : gameProgressDataMap)
        if (auto product = dynamic_cast<vqGameProgressDataProduct*>(record.get()))
            if (product->itemDataIndex == item && product->produceType == produceType)
                return product;
    return nullptr;
}

std::vector<int64_t> vqGameProgressData::getGameProgressDataProductUniqueList(int produceType) const {
    std::vector<int64_t> found;
    for (auto& [index, record] : gameProgressDataMap)
        if (auto product = dynamic_cast<vqGameProgressDataProduct*>(record.get());
            product && product->produceType == produceType &&
            (produceType != product->Selling || product->stockSize > 0))
            found.push_back(index);
    return found;
}

bool vqGameProgressData::isExistNewProduct(int produceType) const {
    return std::ranges::any_of(gameProgressDataMap, [=](auto& entry) {
        auto product = dynamic_cast<vqGameProgressDataProduct*>(entry.second.get());
        return product && product->produceType == produceType && product->isNewMark();
    });
}

void vqGameProgressData::updateGameProgressData() {
    for (auto& [index, record] : gameProgressDataMap)
        record->update();
}

namespace {
int countOf(const std::map<int, int>& counts, int product) {
    auto found = counts.find(product);
    return found == counts.end() ? 0 : found->second;
}

int countFrom(const std::map<int, int>& counts, int level) {
    int sum = 0;
    for (int product : vqGameDataProductManager::the().getProductIndexListRequireCompanyLevelGT(level))
        sum += countOf(counts, product);
    return sum;
}
}

int vqGameProgressData::getProductProduceCount(int product) const { return countOf(productProduceCount, product); }
int vqGameProgressData::getProductSellCount(int product) const { return countOf(productSellCount, product); }
int vqGameProgressData::getProductRequireCompanyLevelGTProduceCount(int level) const {
    return countFrom(productProduceCount, level);
}
int vqGameProgressData::getProductRequireCompanyLevelGTSellCount(int level) const {
    return countFrom(productSellCount, level);
}

int vqGameProgressData::getMaxProduceOnceCount() const {
    auto company = vqGameDataCompanyManager::the().getCompanyDataByLevel(companyData.level);
    return company ? company->maxProduce : 0;
}

int vqGameProgressData::getMaxSellOnceCount() const {
    auto company = vqGameDataCompanyManager::the().getCompanyDataByLevel(companyData.level);
    return company ? company->maxSell : 0;
}
