#include "gamedata/tables.h"
#include "engine/lib.h"
#include "gamedata/cipher.h"
#include "gamedata/collection.h"
#include "gamedata/company.h"
#include "gamedata/conditions.h"
#include "gamedata/config.h"
#include "gamedata/defense_stages.h"
#include "gamedata/organisation.h"
#include "gamedata/quests.h"
#include "gamedata/rewards.h"
#include "gamedata/shop.h"
#include "gamedata/stages.h"
#include "gamedata/stories.h"
#include "gamedata/town.h"
#include "gamedata/units.h"

namespace gamedata {
namespace {
template<class... Managers> void make(std::vector<std::unique_ptr<vqKQSheetManager>>& tables) {
    (tables.push_back(std::make_unique<Managers>()), ...);
}

std::string describeRow(const vqSheetManager& sheet, int row) {
    std::string text;
    for (size_t column = 0; column < sheet.header().size(); ++column)
        if (auto cell = sheet.cell(row, int(column)); !cell.empty())
            text += (text.empty() ? "" : "  ") + std::string(sheet.header()[column]) + "=" + std::string(cell);
    return text + "\n";
}

std::string describeRow(std::string_view name, int index) {
    vqKQSheetManager sheet;
    int row = sheet.initFile(sheetFile(name)) ? sheet.getLineNumberByRowItemName("index", std::to_string(index)) : -1;
    return row < 0 ? "" : describeRow(sheet, row);
}
}

Tables::Tables() {
    make<vqGameDataRewardManager, vqGameDataSexManager, vqGameDataDepartmentManager, vqGameDataEmployeeRankManager,
         vqGameDataUnitWeaponManager, vqGameDataUnitSkillManager, vqGameDataUnitManager, vqGameDataDifficultyManager,
         vqGameDataGoodsManager, vqGameDataStageSpawnPatternDataManager, vqGameDataStageDefenseManager,
         vqGameDataStageManager, vqGameDataConfig, vqGameDataStageDefenseWorkManager, vqGameDataRequireConditionManager,
         vqGameDataRequireConditionUnitManager, vqGameDataProductManager, vqGameDataCompanyManager,
         vqGameDataRequireConditionSetManager, vqGameDataProductCategoryManager, vqGameDataEmployeePromotionManager,
         vqGameDataStagePuzzleManager, vqGameDataStoryManager, vqGameDataChapterManager, vqGameDataDecoManager,
         vqGameDataTurorialManager, vqGameDataDailyRewardManager, vqGameDataEventManager, vqGameDataShopManager,
         vqGameDataDailyQuestManager, vqGameDataQuestManager, vqGameDataBuildRewardManager, vqGameDataCollectionManager,
         vqGameDataRecommendPuzzleManager, vqGameDataAchievementManager>(m_tables);
}

void Tables::init() {
    for (auto& table : m_tables)
        table->init();
}

std::string describeSheet(std::string_view name) {
    vqKQSheetManager sheet;
    std::string text;
    if (sheet.initFile(sheetFile(name)))
        for (int row = 0; row < sheet.getSheedDataRowSize(); ++row)
            text += describeRow(sheet, row);
    return text;
}

std::string describeStage(int index) {
    auto stage = vqGameDataStageManager::the().getCommonGameDataByIndex(index);
    if (!stage)
        return "";
    bool puzzle = stage->kind == vqGameDataStage::Puzzle;
    return describeRow("stage", index) + describeRow(puzzle ? "stage_puzzle" : "stage_defense", stage->stageIndex);
}

std::string describeText(std::string_view key) {
    auto name = sheetFile("string");
    auto table = readText(name);
    if (!table)
        return "";
    SheetLines lines(*table, name);
    auto columns = vqLib::Tokenize(lines.header(), ",");
    while (auto line = lines.nextRow()) {
        auto cells = vqLib::getStringList(*line);
        std::string text;
        for (size_t i = 1; i < cells.size() && i < columns.size(); ++i)
            text += columns[i] + "  " + cells[i] + "\n";
        if (!cells.empty() && cells[0] == key)
            return text;
    }
    return "";
}
}
