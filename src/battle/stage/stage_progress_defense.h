#pragma once
#include "battle/stage/stage_boss_data.h"
#include "battle/stage/stage_time.h"
#include "engine/singleton.h"
#include "framework/stage_progress.h"

class vqDefaultObject;
struct vqGameDataUnit;
struct vqSpawnUnitStageData;

inline int ACCELERATION_RATIO = 1; // of the time, under its debug switch

namespace battle {
struct Spawn {         // what is special about a new object
    float health = -1; // above 0: in place of its record's
    bool boss = false, hatchery = false, tower = false;
    std::shared_ptr<vqSpawnUnitStageData> stageData{}; // it comes with this health, and writes its own there
};
}

// The rules of a defense stage: the clock hands works to the bosses, who throw them on the deck. The stage is cleared
// when all are done, and failed when one reaches the left edge. It is a child of the stage map.
class vqStageProgressDefense : public vqStageProgress, public vqSingleton<vqStageProgressDefense> {
public:
    static constexpr int previewHeight = 20000;

    ~vqStageProgressDefense() override;
    void initStage() override; // the game's current one
    void initStage(const vqGameDataStageDefense&, std::vector<vqGameDataStageDefenseWork> works);
    void initTestSpawnNpc(); // spare; one work in place of all
    void update(float dt) override;
    void updateStageProgressMain(float dt) override;
    void timeStop(float seconds) override; // the enemies freeze

    const vqGameDataStageDefense& getStageData() const { return m_stage; }
    const vqStageTime& getStageTime() const { return m_time; }
    static float getRealTimeByGameMinute(int minutes) { return float(minutes) * vqStageTime::realSecondsOfAMinute; }
    static float getCheckRealTickInMap();       // how often those on the deck tire, in seconds
    static float getCheckRealTickInInventory(); // and those off it recover

    vqDefaultObject* createNpc(const vqGameDataUnit&, int faction, canvas::Vec2 pos, const battle::Spawn& = {});
    vqDefaultObject* createNpc(int unitIndex, int faction, canvas::Vec2 pos, const battle::Spawn& = {}); // may be null
    void spawnUnit(const vqGameDataStageDefenseWork&); // hands it to its boss
    void doSpawnUnit(const vqGameDataStageDefenseWork&, int line);
    vqStageBossData* getStageBossData(int bossIndex);       // null: the stage has no such boss
    bool isSpawnMainNpc() const { return m_spawnsMainNpc; } // spare
    void setSpawnMainNpc(bool on);

    void killObject(const vqDefaultObject*);                           // it has died
    int getKilledEnemyNpc() const { return m_killedEnemies; }          // spare
    int getKilledUserNpc() const { return m_killedTeam; }              // spare
    int getWorkCount() const { return m_workCount; }                   // all that the bosses throw
    int getWorksLeft() const { return m_workCount - m_killedEnemies; } // thrown or not
    std::string getVerdict() const override { return m_verdict; }
    bool isExistEmployeeInMap() const; // spare

    // Before the start, each boss shows what he will throw.
    void addWorkListForStartStart();
    void removeWorkListForStartStart();

protected:
    void stageClearAction() override;
    void stageFailAction() override;
    void endStageAction() override;
    void doEndTimeStop() override { setSpawnMainNpc(true); }
    void updateStageProgress(float dt) override;

private:
    void checkStageData();
    void showArrival(vqDefaultObject& flyer);

    vqGameDataStageDefense m_stage;
    std::vector<vqGameDataStageDefenseWork> m_works; // the next one first
    std::vector<vqStageBossData> m_bosses;
    std::vector<canvas::Ptr<canvas::Node>> m_preview;
    vqStageTime m_time;
    bool m_started = false, m_allWorksSpawned = false, m_spawnsMainNpc = true, m_accelerated = false;
    float m_clearCheck = 0;
    int m_workCount = 0, m_killedEnemies = 0, m_killedTeam = 0;
    std::string m_verdict;
};
