#pragma once
#include "battle/behaviour/ai_base.h"
#include "battle/stage/stage_progress_defense.h"
#include "devtools/battle_ground.h"
#include "support/game_fixture.h"
#include <gtest/gtest.h>

// A deck that runs, with the pack's sheets and sprites.
class Battle : public testing::Test, protected Game {
protected:
    using Unit = vqGameDataUnit;
    using Stat = vqGameDataStat;
    using Vec2 = canvas::Vec2;

    void SetUp() override {
        game.resetGameData();
        openDeck();
    }
    void openDeck(const vqGameDataStageDefense& stage = {}, std::vector<vqGameDataStageDefenseWork> works = {}) {
        scene()->clear();
        ground = devtools::BattleGround::make(*scene(), devtools::BattleGround::End::AsInAStage, stage, works);
    }
    void pass(float seconds) { pilot.steps(int(std::lround(seconds * 60))); }
    static Unit row(int index) { return *vqGameDataUnitManager::the().getCommonGameDataByIndex(index); }

    // Stands, has 100 health and no mind. Its body is 72 wide and 108 high.
    static Unit dummy(std::initializer_list<std::pair<int, int>> stats = {}) {
        Unit unit;
        unit.spriteId = "works/memo";
        unit.type = Unit::Unit;
        unit.moveType = Unit::Ground;
        unit.enemyCanSee = true;
        unit.stat.setValue(0, 100);
        for (const auto& [slot, value] : stats)
            unit.stat.setValue(slot, value);
        return unit;
    }
    // Strikes 10 at the nearest within a tile, in a cast of eight frames at twelve a second.
    static Unit fighter(std::initializer_list<std::pair<int, int>> stats = {}) {
        Unit unit = dummy(stats);
        unit.aiType = "ai_normal";
        unit.stat.setValue(Stat::Attack, 10);
        unit.weapon.weaponKind = vqGameObjectSkillData::Melee;
        unit.weapon.rangeType = unit.weapon.targetType = 1;
        unit.weapon.attackFrames = {0};
        return unit;
    }
    static vqDefaultObject& put(const Unit& unit, int faction, Vec2 pos, const battle::Spawn& spawn = {}) {
        vqDefaultObject& object = *battle::rules().createNpc(unit, faction, pos, spawn);
        object.setCurrentLine(battle::deck().getDeckTilePos({300, pos.y}).y);
        return object;
    }
    static vqDefaultObject& enemy(Vec2 pos, const Unit& unit = dummy()) { return put(unit, battle::Enemy, pos); }
    static vqDefaultObject& ally(Vec2 pos, const Unit& unit = dummy()) { return put(unit, battle::Team, pos); }
    static float hit(vqDefaultObject& victim, const vqDamageData& damage) {
        return victim.setDamageAndGetDamageResult(nullptr, damage).damage;
    }
    template<class T> std::vector<T*> onTheMap() const {
        std::vector<T*> found;
        for (const auto& child : ground->children())
            if (auto* one = dynamic_cast<T*>(child.get()))
                found.push_back(one);
        return found;
    }

    devtools::BattleGround* ground = nullptr;
};

struct Ear : vqObjectComponent { // keeps the commands that its object hears
    std::vector<int> heard;
    Ear()
        : vqObjectComponent("ear", 0) {}
    void handleMessage(const vqMessage& message) override { heard.push_back(battle::commandOf(message)); }
};
