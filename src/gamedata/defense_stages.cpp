#include "gamedata/defense_stages.h"
#include <set>

namespace {
using gamedata::into, gamedata::Column, gamedata::valueOf;

using Stage = vqGameDataStageDefense;
constexpr Column<Stage> stageColumns[] = {
    {"season", into<&Stage::season>},
    {"episode", into<&Stage::episode>},
    {"start_dayofweek", into<&Stage::startDayofweek>},
    {"start_hour", into<&Stage::startHour>},
    {"play_time", into<&Stage::playTime>},
    {"max_join_employee", into<&Stage::maxJoinEmployee>},
    {"line_size", into<&Stage::lineSize>},
    {"bgm", into<&Stage::bgm>},
};

using Work = vqGameDataStageDefenseWork;
constexpr Column<Work> workColumns[] = {
    {"stage_index", into<&Work::stageIndex>}, {"spawn_time", into<&Work::spawnTime>},
    {"boss_index", into<&Work::bossIndex>},   {"line_change_type", into<&Work::lineChangeType>},
    {"work_index", into<&Work::workIndex>},   {"work_spawn_size", into<&Work::workSpawnSize>},
};

std::string pattern(int n) { return "pattern_" + std::to_string(n); }
}

vqGameDataStageDefenseManager::vqGameDataStageDefenseManager()
    : Table("stage_defense", stageColumns) {}

void vqGameDataStageDefenseManager::rowRead(Stage& stage, int row) {
    stage.deckLines = stage.lineSize;
    std::map<int, std::vector<int>> bosses;
    for (int line = 0; line < Stage::mostLines; ++line) {
        int boss = stage.bossBatch[line] = getSheetDataInt(row, "boss_batch_" + std::to_string(line));
        if (boss >= 0)
            bosses[boss].push_back(line);
    }
    for (auto& [id, lines] : bosses)
        stage.bosses.push_back({id, std::move(lines)});
}

vqGameDataStageDefenseWorkManager::vqGameDataStageDefenseWorkManager()
    : Table("stage_defense_work", workColumns) {}

const Work* vqGameDataStageDefenseWorkManager::getWorkByWorkIndex(int work) const {
    return first([&](auto& row) { return row.workIndex == work; });
}

vqGameDataStageDefenseWorkManager::Works vqGameDataStageDefenseWorkManager::getStageWorkList(int stage) const {
    Works works;
    std::copy_if(begin(), end(), std::back_inserter(works), [&](auto& row) { return row.stageIndex == stage; });
    std::stable_sort(works.begin(), works.end(), [](auto& a, auto& b) { return a.spawnTime < b.spawnTime; });
    return works;
}

vqGameDataStageDefenseWorkManager::Works
vqGameDataStageDefenseWorkManager::getStageWorkUniqueListByBoss(int stage, int boss) const {
    std::set<int> units;
    for (auto& row : *this)
        if (row.stageIndex == stage && row.bossIndex == boss)
            units.insert(row.workIndex);
    Works works;
    for (int unit : units)
        works.push_back(*getWorkByWorkIndex(unit));
    return works;
}

void vqGameDataStageUnitSpawn::initFromSheetData(std::string_view cell) {
    auto values = valueOf<std::vector<std::string>>(cell);
    if (values.size() != 3)
        return;
    gamedata::readCell(values[0], first);
    gamedata::readCell(values[1], second);
    gamedata::readCell(values[2], third);
}

vqGameDataStageSpawnPatternDataManager::vqGameDataStageSpawnPatternDataManager()
    : Table("stage_spawn_pattern", {}) {}

int vqGameDataStageSpawnPatternDataManager::getPatternSize() const {
    int columns = 0;
    while (isExistFieldname(pattern(columns)))
        ++columns;
    return columns - 1;
}

void vqGameDataStageSpawnPatternDataManager::rowRead(vqGameDataStageSpawnPattern& record, int row) {
    for (int n = 0; n < getPatternSize(); ++n) {
        auto cell = getSheetData(row, pattern(n));
        if (cell.empty())
            break;
        record.spawns.emplace_back().initFromSheetData(cell);
    }
}

// The battle says where its lines stand, once it is built.
CVector2<float> Stage::getRandomSpawnPos(int, int, int) const { return {}; }
CVector2<float> Stage::getSpawnLinePosLD() const { return {}; }
CVector2<float> Stage::getDeckSize() const { return {}; }
