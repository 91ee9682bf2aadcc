/*
 * Gives the offline save a team that can fight and finds the defense battle to go on with.
 * prepareBattle runs the chain in a fixed order: reset, load, hire, save, and last the switches
 * for this run. The battle lookups read the cleared stages of the same player.
 */
#include "devtools/battle_start.h"
#include "framework/game.h"
#include "framework/tutorial.h"
#include "gamedata/stages.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace devtools {

bool hireEmployee(int row) {
    using Employee = vqGameProgressDataEmployee;
    const vqGameDataUnit* unit = vqGameDataUnitManager::the().getCommonGameDataByIndex(row);
    if (!unit)
        return false;
    // The row identifies an employee, so a second hire adds no record and still answers true. That
    // lets prepareBattle run again on a save that has the team.
    for (const int64_t hired : player().getGameProgressDataInventoryUniqueListByDataType(Employee::Employee))
        if (static_cast<const Employee*>(player().getGameProgressData(hired))->itemDataIndex == row)
            return true;
    auto record = std::make_unique<Employee>();
    record->itemDataIndex = row;
    player().addGameProgressDataInventory(std::move(record), -1, false);
    return true;
}

void hireBattleTeam() {
    for (const vqGameDataUnit& unit : vqGameDataUnitManager::the())
        if (unit.weapon.weaponKind != vqGameObjectSkillData::NoWeapon && !(unit.type & vqGameDataUnit::Work))
            hireEmployee(unit.index);
}

int battleToGoOnWith() {
    const std::vector<int>& battles = vqGameDataStageManager::the().getStageIndexList(vqGameDataStage::Defense);
    const auto& records = player().stageClearDataMap;
    // A battle without a record counts as not won. With battles {4, 7, 9} and only 4 cleared this
    // gives 7; with all cleared, 4; with no battles, -1.
    const auto next = std::ranges::find_if(battles, [&](int battle) {
        const auto record = records.find(battle);
        return record == records.end() || !record->second.isClear;
    });
    return next != battles.end() ? *next : battles.empty() ? -1 : battles.front();
}

std::string numberOfNextBattle() {
    const std::vector<int>& battles = vqGameDataStageManager::the().getStageIndexList(vqGameDataStage::Defense);
    // Counts from 1: battle 7 in {4, 7, 9} gives "2".
    return std::to_string(std::ranges::find(battles, battleToGoOnWith()) - battles.begin() + 1);
}

void prepareBattle() {
    vqSave& save = vqSave::the();
    vqGame::the().resetGameData();
    initHNDateData(0, "");
    save.initGame();
    save.loadGame();
    // Hiring looks through the loaded progress for duplicates, so it has to follow loadGame and
    // precede saveGame.
    hireBattleTeam();
    save.saveGame(true);
    townLeadsToBattles = true;
    save.setShowDebugFlag(save.getShowDebugFlag() | vqSave::StartsStage | lesson::NoneAtAll);
}
}
