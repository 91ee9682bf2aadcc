#include "gamedata/stages.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "gamedata/draw.h"
#include "gamedata/string_table.h"

namespace {
using gamedata::into, gamedata::Column;

using Stage = vqGameDataStage;
constexpr Column<Stage> stageColumns[] = {
    {"webtoon_start_id", into<&Stage::webtoonStartId>},
    {"webtoon_result_id", into<&Stage::webtoonResultId>},
    {"stage_title_id", into<&Stage::titleId>},
    {"stage_type",
     [](Stage& stage, std::string_view cell) { stage.kind = cell == "puzzle" ? Stage::Puzzle : Stage::Defense; }},
    {"stage_index", into<&Stage::stageIndex>},
    {"next_stage", into<&Stage::nextStage>},
    {"stage_order", into<&Stage::stageOrder>},
    {"reward_star", gamedata::amountInto<&Stage::reward, vqGameResourceData::Star>},
};

using Puzzle = vqGameDataStagePuzzle;
constexpr Column<Puzzle> puzzleColumns[] = {
    {"stage_file", into<&Puzzle::stageFile>},
    {"req_block", into<&Puzzle::reqBlock>},
    {"req_garbage", into<&Puzzle::reqGarbage>},
    {"req_briefcase", into<&Puzzle::reqBriefcase>},
    {"req_off_work", into<&Puzzle::reqOffWork>},
    {"req_approval", into<&Puzzle::reqApproval>},
    {"req_buried_char", into<&Puzzle::reqBuriedChar>},
    {"req_turf", into<&Puzzle::reqTurf>},
    {"req_cat", into<&Puzzle::reqCat>},
    {"req_coffee", into<&Puzzle::reqCoffee>},
    {"move_limit", into<&Puzzle::moveLimit>},
    {"ref_dif", into<&Puzzle::refDif>},
    {"regen_offwork", into<&Puzzle::regenOffwork>},
    {"regen_garbage", into<&Puzzle::regenGarbage>},
};

using Recommend = vqGameDataRecommendPuzzle;
void recommend(Recommend& row, std::string_view item) {
    if (!item.empty())
        row.recomItems.emplace_back(item);
}
constexpr Column<Recommend> recommendColumns[] = {
    {"stage_index", into<&Recommend::stageIndex>},
    {"recom_item1", recommend},
    {"recom_item2", recommend},
    {"recom_item3", recommend},
    {"desc", into<&Recommend::desc>},
    {"pack_id", into<&Recommend::packId>},
    {"sale_pack_id", into<&Recommend::salePackIds>},
    {"sale_pack_prob", into<&Recommend::salePackProb>},
};
}

std::string Stage::getStageName() const { return textOf(titleId); }

vqGameDataStageManager::vqGameDataStageManager()
    : Table("stage", stageColumns) {}

void vqGameDataStageManager::init() {
    m_puzzles.clear();
    m_defenses.clear();
    m_all.clear();
    Table::init();
}

void vqGameDataStageManager::rowRead(Stage& stage, int) {
    m_all.push_back(stage.index);
    (stage.kind == Stage::Puzzle ? m_puzzles : m_defenses).push_back(stage.index);
}

const std::vector<int>& vqGameDataStageManager::getStageIndexList(int kind) const {
    return kind == Stage::Puzzle ? m_puzzles : kind == Stage::Defense ? m_defenses : m_all;
}

int vqGameDataStageManager::getStageIndexByStageOrder(int order) const {
    auto stage = first([&](auto& row) { return row.stageOrder == order; });
    return stage ? stage->stageIndex : -1;
}

bool vqGameDataStageManager::isOnTheWay(int stage) const {
    return first(
        [=](auto& row) { return row.kind == Stage::Puzzle && (row.index == stage || row.nextStage == stage); });
}

vqGameDataStagePuzzleManager::vqGameDataStagePuzzleManager()
    : Table("stage_puzzle", puzzleColumns) {}

void vqGameDataStagePuzzleManager::rowRead(Puzzle& stage, int row) {
    for (int type = 0; type < 6; ++type) {
        auto number = std::to_string(type);
        if (int weight = getSheetDataInt(row, "puzzle_" + number); weight > 0)
            stage.blocks.push_back({type, weight, std::string(getSheetData(row, "puzzle_icon_id_" + number))});
    }
    if (stage.blocks.empty())
        vqLogger::the().log(vqLogger::Error, "%s, stage %d: no block has a weight", gamedata::sheetFile("stage_puzzle"),
                            stage.index);
}

int Puzzle::getRandomPuzzle() const {
    int drawn = gamedata::drawByWeight(blocks, [](auto& block) { return block.weight; });
    return drawn < 0 ? 0 : blocks[drawn].type;
}

vqGameDataDifficultyManager::vqGameDataDifficultyManager()
    : Table("difficulty", {}) {}

vqGameDataRecommendPuzzleManager::vqGameDataRecommendPuzzleManager()
    : Table("recom_puzzle", recommendColumns) {}

bool vqGameDataRecommendPuzzleManager::isExistRecommendPuzzleItem(int stage) const {
    return first([&](auto& row) { return row.stageIndex == stage; });
}

std::string Recommend::getRecommendPackage(bool& isSale) const {
    isSale = vqLib::isMatchProbability(int(salePackProb)) && !salePackIds.empty();
    return isSale ? salePackIds[vqLib::nextRandom(0, int(salePackIds.size()) - 1)] : packId;
}
