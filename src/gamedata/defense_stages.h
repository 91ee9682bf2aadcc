// Stages of the defense battle: when they open, who leads on which line, and the works that come in waves.
#pragma once
#include "engine/types.h"
#include "gamedata/table.h"

constexpr CVector2<int> DECK_TILE_SIZE{113, 109};

constexpr CVector2<int> NO_DECK_TILE{-1, -1};
constexpr CVector2<float> FIELD_HEIGHT{0, 200}; // the ground, and how high what walks may stand

struct vqDefenseBossInfo {
    int bossIndex = -1;
    std::vector<int> lines; // ascending
};

struct vqGameDataStageDefense : vqGameDataCommon {
    static constexpr int mostLines = 6;
    int playType = 0; // 0: normal, the only one
    int season = 0, episode = 0, startDayofweek = 0, startHour = 0, playTime = 0, maxJoinEmployee = 0, lineSize = 0;
    std::array<int, mostLines> bossBatch{}; // by line; below 0: nobody
    std::string bgm;
    int deckColumns = 12, deckLines = mostLines;
    std::vector<vqDefenseBossInfo> bosses; // each once, ascending

    void initBossInfoList();
    vqDefenseBossInfo getBossInfo(int bossIndex) const; // spare; nobody on no line where the stage has no such boss

    // Places on the map. The deck is a grid of tiles: line 0 is the lowest, and the bosses stand behind the last
    // column.
    CVector2<int> getDeckTilePos(CVector2<float> place) const;                  // column and line, or NO_DECK_TILE
    static constexpr CVector2<float> getSpawnLinePosLD() { return {254, 266}; } // its lower left corner
    CVector2<float> getSpawnLinePosRD() const { return getSpawnLineTilePos(0, deckColumns); }
    CVector2<float> getDeckSize() const;
    CVector2<float> getSpawnLineTilePos(int line, int column) const; // the lower left corner of a tile
    CVector2<float> getInstallSpawnPos(int line, int column) const { return getRandomSpawnPos(line, column, 0); }
    CVector2<float> getRandomSpawnPos(int line, int column, int nth) const; // where those stand who come together
};

class vqGameDataStageDefenseManager : public gamedata::Table<vqGameDataStageDefense>,
                                      public vqSingleton<vqGameDataStageDefenseManager> {
public:
    vqGameDataStageDefenseManager();
    // The names of a line's columns.
    static std::string getBossBatchPattern(int line) { return "boss_batch_" + std::to_string(line); }
    static std::string getPatternLineFieldName(int line) { return "pattern_line_" + std::to_string(line); } // spare

private:
    void rowRead(vqGameDataStageDefense&, int row) override;
};

struct vqGameDataStageDefenseWork : vqGameDataCommon {
    int stageIndex = 0;
    float spawnTime = 0;
    int bossIndex = 0, lineChangeType = 0;
    int workIndex = 0; // the employee row of what spawns
    int workSpawnSize = 0;
    int spawnColumn = -1; // the last one of the deck
};

class vqGameDataStageDefenseWorkManager : public gamedata::Table<vqGameDataStageDefenseWork>,
                                          public vqSingleton<vqGameDataStageDefenseWorkManager> {
public:
    using Works = std::vector<vqGameDataStageDefenseWork>;
    vqGameDataStageDefenseWorkManager();
    const vqGameDataStageDefenseWork* getWorkByWorkIndex(int work) const;
    Works getStageWorkList(int stage) const;                       // in the order in which they spawn
    Works getStageWorkUniqueListByBoss(int stage, int boss) const; // one for each unit, by its number
};

struct vqGameDataStageUnitSpawn {
    int first = -1;
    float second = -1;
    int third = 0;
    void initFromSheetData(std::string_view cell); // only three values set something
};

struct vqGameDataStageSpawnPattern : vqGameDataCommon {
    std::vector<vqGameDataStageUnitSpawn> spawns;
};

class vqGameDataStageSpawnPatternDataManager : public gamedata::Table<vqGameDataStageSpawnPattern>,
                                               public vqSingleton<vqGameDataStageSpawnPatternDataManager> {
public:
    vqGameDataStageSpawnPatternDataManager();
    static std::string getSpawnPatternFieldName(int n) { return "pattern_" + std::to_string(n); }
    int getPatternSize() const; // the last pattern column is never read

private:
    void rowRead(vqGameDataStageSpawnPattern&, int row) override;
};
