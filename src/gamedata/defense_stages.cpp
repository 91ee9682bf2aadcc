/*
 * Loads the defense stages, their waves of works and the spawn patterns, and turns deck tiles into
 * places on the map and back. Simple cells go through the column tables, while columns with
 * numbered names are read in rowRead. A stage groups its bosses from the cells by line, and the
 * places are all measured from the deck's lower left corner in steps of one tile.
 */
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
}

vqGameDataStageDefenseManager::vqGameDataStageDefenseManager()
    : Table("stage_defense", stageColumns) {}

// Needs lineSize to be filled from the columns already. The list of bosses comes last, because it
// is built from bossBatch.
void vqGameDataStageDefenseManager::rowRead(Stage& stage, int row) {
    stage.deckLines = stage.lineSize;
    for (int line = 0; line < Stage::mostLines; ++line)
        stage.bossBatch[line] = getSheetDataInt(row, getBossBatchPattern(line));
    stage.initBossInfoList();
}

void Stage::initBossInfoList() {
    std::map<int, std::vector<int>> lines;
    for (int line = 0; line < mostLines; ++line)
        if (bossBatch[line] >= 0)
            lines[bossBatch[line]].push_back(line);
    bosses.clear();
    for (auto& [boss, his] : lines)
        bosses.push_back({boss, std::move(his)});
}

vqDefenseBossInfo Stage::getBossInfo(int bossIndex) const {
    const auto found = std::ranges::find(bosses, bossIndex, &vqDefenseBossInfo::bossIndex);
    return found == bosses.end() ? vqDefenseBossInfo{} : *found;
}

CVector2<int> Stage::getDeckTilePos(CVector2<float> place) const {
    const CVector2<float> onDeck = place - getSpawnLinePosLD();
    const float column = onDeck.x / float(DECK_TILE_SIZE.x), line = onDeck.y / float(DECK_TILE_SIZE.y);
    // Tested before the cast to int, which would turn -0.5 into 0 and so pull a place left of the
    // deck into column 0. One column beyond deckColumns is accepted, so with 12 columns the result
    // may be 12.
    const bool inside = column >= 0 && column < float(deckColumns + 1) && line >= 0 && line < mostLines;
    return inside ? CVector2<int>{int(column), int(line)} : NO_DECK_TILE;
}

// The tile position just past the last line and column is the upper right corner; 12 columns and 6
// lines give 1356 by 654.
CVector2<float> Stage::getDeckSize() const { return getSpawnLineTilePos(deckLines, deckColumns) - getSpawnLinePosLD(); }

CVector2<float> Stage::getSpawnLineTilePos(int line, int column) const {
    return getSpawnLinePosLD() + CVector2<float>{float(column) * DECK_TILE_SIZE.x, float(line) * DECK_TILE_SIZE.y};
}

CVector2<float> Stage::getRandomSpawnPos(int line, int column, int nth) const {
    constexpr float apart = 50, aboveTheEdge = 4;
    return getSpawnLineTilePos(line, column) + CVector2<float>{DECK_TILE_SIZE.x / 2 + apart * float(nth), aboveTheEdge};
}

vqGameDataStageDefenseWorkManager::vqGameDataStageDefenseWorkManager()
    : Table("stage_defense_work", workColumns) {}

const Work* vqGameDataStageDefenseWorkManager::getWorkByWorkIndex(int work) const {
    return first([&](auto& row) { return row.workIndex == work; });
}

// Returns copies, which the caller may change. The stable sort keeps works with the same spawn
// time in sheet order.
vqGameDataStageDefenseWorkManager::Works vqGameDataStageDefenseWorkManager::getStageWorkList(int stage) const {
    Works works;
    std::copy_if(begin(), end(), std::back_inserter(works), [&](auto& row) { return row.stageIndex == stage; });
    std::stable_sort(works.begin(), works.end(), [](auto& a, auto& b) { return a.spawnTime < b.spawnTime; });
    return works;
}

// The set removes repeated units and sorts them by number. Each is then represented by the sheet's
// first row with that workIndex, so rely on the unit and not on the row's spawn time or size.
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
    // A cell with another number of values leaves the defaults -1, -1 and 0 in place.
    if (values.size() != 3)
        return;
    gamedata::readCell(values[0], first);
    gamedata::readCell(values[1], second);
    gamedata::readCell(values[2], third);
}

vqGameDataStageSpawnPatternDataManager::vqGameDataStageSpawnPatternDataManager()
    : Table("stage_spawn_pattern", {}) {}

// Counts pattern_0, pattern_1 and so on up to the first missing name. With pattern_0 to pattern_4
// the answer is 4; with no such column it is -1, and the loop in rowRead doesn't run.
int vqGameDataStageSpawnPatternDataManager::getPatternSize() const {
    int columns = 0;
    while (isExistFieldname(getSpawnPatternFieldName(columns)))
        ++columns;
    return columns - 1;
}

void vqGameDataStageSpawnPatternDataManager::rowRead(vqGameDataStageSpawnPattern& record, int row) {
    for (int n = 0; n < getPatternSize(); ++n) {
        auto cell = getSheetData(row, getSpawnPatternFieldName(n));
        // The first empty cell ends the pattern, even if later columns are filled. A filled cell
        // adds a spawn even when it can't be split into three, so a spawn's place in the list
        // equals its column number.
        if (cell.empty())
            break;
        record.spawns.emplace_back().initFromSheetData(cell);
    }
}
