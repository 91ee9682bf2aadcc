/*
 * Loads the collection sheet and answers, for an entry, whether the player has unlocked it and
 * which texts describe it. The sheet's type cell becomes a kind, and the entry's methods branch on
 * it: unlocking is looked up in the player's progress, titles and descriptions mostly in the
 * string table under keys built from the id. Nothing is cached here, so the answers follow the
 * progress while the loaded rows stay as they are.
 */
#include "gamedata/collection.h"
#include "gamedata/names.h"
#include "gamedata/string_table.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace {
using gamedata::into;
using Entry = vqGameDataCollection;
constexpr gamedata::Column<Entry> columns[] = {
    {"type", [](Entry& entry, std::string_view cell) { entry.kind = getCollectionSubmenuIndexByTypeString(cell); }},
    {"sort_order", into<&Entry::sortOrder>},
    {"open_string_id", into<&Entry::openStringId>},
    {"open_episode", into<&Entry::openEpisode>},
    {"icon_list", into<&Entry::iconList>},
    {"icon_main", into<&Entry::iconMain>},
    {"icon_list_disable", into<&Entry::iconListDisable>},
};

}

// People and decorations are asked for by the id as a number, buildings by the id as text. A page
// of the loading screen ignores its id and goes by openEpisode alone.
bool Entry::isSelectable() const {
    switch (kind) {
    case Character: return player().isOpendNpc(gamedata::valueOf<int>(id));
    case Building: return player().isOpenedBuilding(id);
    case Deco: return player().getDecoLevel(gamedata::valueOf<int>(id)) != 0;
    case Webtoon: return openEpisode == -1 || player().isOpenedStory(openEpisode);
    }
    return false;
}

bool Entry::isRepresentative() const { return kind == Character && gamedata::valueOf<int>(id) == player().portrait; }

std::string Entry::getTitle() const {
    int number = gamedata::valueOf<int>(id);
    switch (kind) {
    case Character: {
        auto unit = vqGameDataUnitManager::the().getCommonGameDataByIndex(number);
        return unit ? unit->getUnitName() : "";
    }
    case Building: return textOf("building_title_set_" + id);
    case Deco: return textOf("deco_set_" + id + "_title");
    // The number is padded to two digits, so id 3 asks for loading_title_03.
    case Webtoon: return textOf(canvas::formatText("loading_title_%02d", {number}));
    }
    return "";
}

std::string Entry::getDetailDesc() const {
    switch (kind) {
    case Character: return textOf("character_desc_" + id);
    case Building: return textOf("building_desc_set_" + id);
    case Deco: return textOf("deco_set_" + id + "_desc");
    case Webtoon: return textOf(canvas::formatText("loadinig_desc_%02d", {gamedata::valueOf<int>(id)})); // spelt so
    }
    return "";
}

// A text named in the sheet wins over the story: without one, openEpisode 7 gives story_title_7,
// and a page with -1 gives an empty text.
std::string Entry::getOpenDesc() const {
    if (!openStringId.empty())
        return textOf(openStringId);
    return openEpisode < 0 ? "" : textOf("story_title_" + std::to_string(openEpisode));
}

vqGameDataCollectionManager::vqGameDataCollectionManager()
    : Table("collection", columns) {}

std::vector<const Entry*> vqGameDataCollectionManager::getGameDataCollectionListBySubmenu(int kind) const {
    return all([=](auto& entry) { return entry.kind == kind; });
}

std::vector<std::string> vqGameDataCollectionManager::openedWebtoonLoadingIdList() const {
    std::vector<std::string> ids;
    for (auto& entry : *this)
        if (entry.kind == Entry::Webtoon && entry.isSelectable())
            ids.push_back(entry.id);
    return ids;
}

const Entry* vqGameDataCollectionManager::getWebtoonLoadingDataOpenEpisode(int story) const {
    return first([=](auto& entry) { return entry.kind == Entry::Webtoon && entry.openEpisode == story; });
}

bool vqGameDataCollectionManager::isExistBuildingSetId(std::string_view id) const {
    return first([=](auto& entry) { return entry.kind == Entry::Building && entry.id == id; });
}

// The place in the list is cast to no enum but compared with Kind as it is, so both must keep the
// same order: "doddad" stands third, gives 2 and means Deco.
int getCollectionSubmenuIndexByTypeString(std::string_view name) {
    constexpr std::string_view names[] = {"character", "building", "doddad", "loading"};
    return gamedata::placeOf(name, names);
}

// A null on either side compares as not smaller, so neither pointer is followed then.
bool compareGameDataCollection(const Entry* a, const Entry* b) { return a && b && a->sortOrder < b->sortOrder; }
