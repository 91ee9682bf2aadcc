// What grows in the town, and what the collection shows as new.
#include "gamedata/town.h"
#include "gamedata/collection.h"
#include "gamedata/shop.h"
#include "gamedata/units.h"
#include "net/network.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace {
using enum vqGameDataCollection::Kind;
constexpr int everyKind = -1;
bool isKind(int kind) { return kind >= Character && kind <= Webtoon; }
}

void vqGameProgressData::setDecoLevel(int decoSet, int level) {
    unsent.decos.insert(decoSet);
    newItems[Deco].push_back(decoSet);
    decoLevelMap[decoSet] = level;
}

vqDecoData vqGameProgressData::getDecoData(int decoSet) const {
    auto found = decoLevelMap.find(decoSet);
    return {found == decoLevelMap.end() ? 0 : found->second, 0};
}

std::vector<int> vqGameProgressData::getDecoSetIdListHasLevel() const {
    std::vector<int> list;
    for (auto& [decoSet, level] : decoLevelMap)
        list.push_back(decoSet);
    return list;
}

int vqGameProgressData::getOpenedDecoCount() const {
    return int(std::count_if(decoLevelMap.begin(), decoLevelMap.end(), [](auto& deco) { return deco.second > 0; }));
}

bool vqGameProgressData::isOpenedBuilding(std::string_view buildingSet) const {
    auto row = vqGameDataDecoManager::the().getGameDecoDataByBuildingSetId(buildingSet);
    return row && (row->openedEpisode == 0 || isClearedStory(row->openedEpisode));
}

std::vector<std::string> vqGameProgressData::getClosedBuildingSetId() const {
    std::vector<std::string> sets;
    std::ranges::copy_if(vqGameDataDecoManager::the().getUniqueBuildingSetIdList(), std::back_inserter(sets),
                         [this](auto& set) { return isOpenedBuilding(set); });
    return sets;
}

void vqGameProgressData::setOpenNpc(int npc, bool opened) {
    unsent.npcs.insert(npc);
    newItems[Character].push_back(npc);
    npcDataMap[npc] = {npc, opened};
}

bool vqGameProgressData::isOpendNpc(int npc) const {
    auto found = npcDataMap.find(npc);
    return vqSave::the().isShowDebug(vqSave::EverybodyIsOpen) || (found != npcDataMap.end() && found->second.isOpened);
}

int vqGameProgressData::getOpendNpcCount() const {
    return int(std::count_if(npcDataMap.begin(), npcDataMap.end(), [](auto& npc) { return npc.second.isOpened; }));
}

void vqGameProgressData::updateBuildingRewardData(const vqBuildingRewardData& record) {
    for (auto& old : buildRewardDataList)
        if (old.buildingId == record.buildingId) {
            old = record;
            return;
        }
    buildRewardDataList.push_back(record);
}

const vqBuildingRewardData& vqGameProgressData::getBuildingRewardData(std::string_view buildingLayerId) const {
    auto row = vqGameDataBuildRewardManager::the().getGameDataBuildingReward(buildingLayerId);
    return getBuildingRewardData(row ? row->index : -1);
}

const vqBuildingRewardData& vqGameProgressData::getBuildingRewardData(int building) const {
    static const vqBuildingRewardData none;
    for (auto& record : buildRewardDataList)
        if (record.buildingId == building)
            return record;
    return none;
}

bool vqGameProgressData::isExistBuildingReward() const {
    return std::any_of(buildRewardDataList.begin(), buildRewardDataList.end(),
                       [](auto& record) { return record.isCanGetReward(); });
}

std::string vqGameProgressData::getCharacterSkin(int character) const {
    if (auto worn = characterSkinMap.find(character); worn != characterSkinMap.end())
        return worn->second;
    auto unit = vqGameDataUnitManager::the().getCommonGameDataByIndex(character);
    return unit ? unit->defaultSkin : "";
}

void vqGameProgressData::setPurchasedShopItem(int shop, bool send) {
    purchasedShopItemList.push_back(shop);
    if (send)
        vqNetwork::the().connect(net::Request::Shop, net::action("purchase_shop_item").set("shop_item", shop));
}

namespace {
int countOwned(const std::vector<int>& owned, const vqGameDataShopManager::Offers& offers) {
    return int(std::count_if(offers.begin(), offers.end(), [&](auto* offer) {
        return std::find(owned.begin(), owned.end(), offer->index) != owned.end();
    }));
}

// Whether a thing that was marked as new is what the entry of the collection shows.
bool shows(const vqGameDataCollection& entry, int kind, int item) {
    if (kind != Building)
        return gamedata::valueOf<int>(entry.id) == item;
    auto deco = vqGameDataDecoManager::the().getCommonGameDataByIndex(item);
    return deco && deco->buildingSetId == entry.id;
}

std::vector<int>::const_iterator findNew(const std::vector<int>& items, int kind, int collection) {
    if (kind == Webtoon)
        return std::find(items.begin(), items.end(), collection);
    auto entry = vqGameDataCollectionManager::the().getCommonGameDataByIndex(collection);
    return std::find_if(items.begin(), items.end(), [&](int item) { return entry && shows(*entry, kind, item); });
}
}

bool vqGameProgressData::isPurchasedSkin(int character, std::string_view skin) const {
    auto& shop = vqGameDataShopManager::the();
    return countOwned(purchasedShopItemList, shop.getGameDataShopListByCharacterSkin(character, skin)) > 0;
}

int vqGameProgressData::getPurchasedSkinCount() const {
    return countOwned(purchasedShopItemList, vqGameDataShopManager::the().getGameDataShopListSkin());
}

void vqGameProgressData::addOpenedBuildginIndexForNew(int deco) {
    auto row = vqGameDataDecoManager::the().getCommonGameDataByIndex(deco);
    if (row && vqGameDataCollectionManager::the().isExistBuildingSetId(row->buildingSetId))
        newItems[Building].push_back(deco);
}

bool vqGameProgressData::isExistCoolectionForNew(int kind) const {
    if (kind == everyKind)
        return std::any_of(newItems.begin(), newItems.end(), [](auto& items) { return !items.empty(); });
    return isKind(kind) && !newItems[kind].empty();
}

bool vqGameProgressData::isExistCoolectionForNew(int kind, int collection) const {
    return isKind(kind) && findNew(newItems[kind], kind, collection) != newItems[kind].end();
}

void vqGameProgressData::setSeeCollectionNew(int kind, int collection) {
    if (kind == everyKind)
        for (auto& items : newItems)
            items.clear();
    if (!isKind(kind))
        return;
    auto& items = newItems[kind];
    if (!vqGameDataCollectionManager::the().getCommonGameDataByIndex(collection))
        items.clear();
    else if (auto found = findNew(items, kind, collection); found != items.end())
        items.erase(found);
}

bool compareGameDataUnit(int left, int right) {
    auto a = vqGameDataUnitManager::the().getCommonGameDataByIndex(left);
    auto b = vqGameDataUnitManager::the().getCommonGameDataByIndex(right);
    int portrait = player().portrait;
    auto order = [=](auto& unit) { return unit.sortOrder - (unit.index == portrait ? 99'999'999 : 0); };
    return a && b && order(*a) < order(*b);
}
