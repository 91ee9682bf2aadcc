// What units do by themselves, and the rules that send them.
#include "battle/behaviour/carriers.h"
#include "engine/lib.h"
#include "framework/scenes/game_result.h"
#include "gamedata/config.h"
#include "support/battle_fixture.h"

using namespace battle;

namespace {
vqGameDataStageDefense stageWithBossOn(std::initializer_list<int> lines) { // boss 7
    vqGameDataStageDefense stage;
    stage.bossBatch.fill(-1);
    for (const int line : lines)
        stage.bossBatch[size_t(line)] = 7;
    stage.initBossInfoList();
    return stage;
}

vqGameDataStageDefenseWork work(float minute, int count = 1, int unit = 11001, int boss = 7) {
    vqGameDataStageDefenseWork made;
    made.spawnTime = minute;
    made.bossIndex = boss;
    made.lineChangeType = vqStageBossData::AnotherLine;
    made.workIndex = unit;
    made.workSpawnSize = count;
    return made;
}

int enemies() { return registry().getFactionObjectSize(Enemy, false); }
}

TEST_F(Battle, attacksKeepTheirRhythm) {
    Unit triple = fighter({{Stat::AttackSpeed, 150}});
    triple.weapon.attackFrames = {0, 3, 6};
    ally({600, 488}, triple);
    vqDefaultObject& victim = enemy({700, 488});
    std::vector<int> hits;
    for (int step = 1; step <= 150; ++step)
        if (const float before = victim.getHealth(); pilot.steps(1), victim.getHealth() != before)
            hits.push_back(step);
    ASSERT_EQ(hits.size(), 5u);
    EXPECT_LE(hits[0], 3);
    EXPECT_NEAR(hits[2] - hits[0], 30, 1);
    EXPECT_NEAR(hits[3] - hits[0], 40 + 90, 2); // the cast, then the pause
}

TEST_F(Battle, workOnlyStrikesBack) {
    Unit unit = fighter();
    unit.type |= Unit::Work;
    vqDefaultObject &memo = enemy({700, 488}, unit), &bystander = ally({620, 488}), &attacker = ally({300, 270});
    pass(1);
    EXPECT_EQ(bystander.getHealth(), 100);
    memo.setDamageAndGetDamageResult(&attacker, {.damage = 1});
    pass(0.2f);
    EXPECT_EQ(bystander.getHealth(), 90);
    attacker.withdrawFromContainerBelt();
    pass(2);
    EXPECT_EQ(bystander.getHealth(), 90);
}

TEST_F(Battle, aBombBurstsOnContact) {
    const canvas::Weak bomb = &ally({400, 488}, row(1006));
    const Unit tough = dummy({{0, 1000}});
    vqDefaultObject &first = enemy({800, 488}, tough), &neighbour = enemy({820, 597}, tough),
                    &far = enemy({760, 706}, tough);
    ASSERT_TRUE(pilot.until([&] { return !bomb; }, 120));
    EXPECT_LT(first.getHealth(), 1000);
    EXPECT_EQ(neighbour.getHealth(), first.getHealth());
    EXPECT_EQ(far.getHealth(), 1000);
}

TEST_F(Battle, eachWayOfMovingKeepsItsShape) {
    const auto start = [](int moveType, Vec2 pos) -> vqDefaultObject& {
        Unit unit = fighter({{Stat::MoveSpeed, 4000}});
        unit.moveType = moveType;
        return enemy(pos, unit);
    };
    vqDefaultObject &walker = start(Unit::Ground, {1000, 488}), &bee = start(Unit::Bee, {1000, 30});
    vqDefaultObject &hopper = start(Unit::Spring, {1000, 597}), &leaf = start(Unit::Fall | Unit::Bee, {1000, 900});
    vqDefaultObject &thrown = start(Unit::Noop, {1000, 300}), &buried = start(Unit::Bee, {1000, -900});
    thrown.addComponent<vqThrowWorkComponent>().initThrow({1000, 780}, 960); // straight up
    EXPECT_FALSE(thrown.isVisibleToEnemy() || thrown.isCanAction());
    float lowestBee = 30, highestHop = 0;
    int landings = 0;
    for (int step = 0; step < 300; ++step) {
        pilot.steps(1);
        lowestBee = std::min(lowestBee, bee.getPos().y);
        highestHop = std::max(highestHop, hopper.getPos().y - 597);
        landings += step > 5 && hopper.getPos().y == 597;
    }
    EXPECT_NEAR(walker.getPos().x, 800, 1);
    EXPECT_GT(lowestBee, 0);
    EXPECT_NEAR(highestHop, 156, 6);
    EXPECT_EQ(landings, 3);
    EXPECT_NEAR(leaf.getPos().y, 700, 2);
    EXPECT_GT(buried.getPos().y, -900);
    EXPECT_TRUE(thrown.getPos() == (Vec2{1000, 780}) && thrown.isVisibleToEnemy() && thrown.isCanAction());
}

TEST_F(Battle, aCallLuresAndABlowKnocksBack) {
    Unit hunter = fighter({{Stat::MoveSpeed, 20000}}), bait = dummy();
    hunter.moveType |= Unit::Horizontal;
    hunter.hitSpriteState = "hit";
    hunter.knockbackSpeed = 600;
    hunter.knockbackDistance = 200;
    hunter.weapon.skillRange = 30;
    bait.seeMe = "see_me";
    bait.seeMeChance = "100;100";
    vqDefaultObject &unit = enemy({1200, 488}, hunter), &caller = ally({600, 488}, bait);
    pass(0.2f);
    EXPECT_EQ(unit.getAiBase()->getAiState(), AI_STATE_MOVE);
    EXPECT_EQ(caller.getTargetMeSize(), 1u);
    ASSERT_TRUE(pilot.until([&] { return caller.getHealth() < 100; }, 240));
    const float x = unit.getPos().x;
    unit.send(CMD_HIT_REACTION, 100.f);
    ASSERT_TRUE(pilot.until([&] { return unit.getAiBase()->getAiState() != AI_STATE_KNOCKBACK; }, 30));
    EXPECT_NEAR(unit.getPos().x, x + 200, 10);
    EXPECT_EQ(caller.getTargetMeSize(), 0u);
}

TEST_F(Battle, bossesThrowByTheClock) {
    vqGameDataStageDefense stage = stageWithBossOn({1, 4});
    stage.startDayofweek = 6;
    stage.startHour = 23;
    openDeck(stage, {work(15, 3), work(30), work(40, 1, 11006)});
    const vqStageBossData& boss = *rules().getStageBossData(7);
    const int first = boss.getCurrentLine(), other = 5 - first;
    pilot.steps(119);
    EXPECT_EQ(boss.getCurrentLine(), first);
    pilot.steps(1);
    EXPECT_EQ(boss.getCurrentLine(), other);
    pilot.steps(26);
    EXPECT_EQ(enemies(), 0);
    pilot.steps(1);
    std::vector<Vec2> places;
    for (const vqDefaultObject* one : registry().getFactionObjectList(Enemy))
        places.push_back(one->getSpawnPos());
    const float y = deck().getRandomSpawnPos(other, 0, 0).y;
    EXPECT_EQ(places, (std::vector<Vec2>{{1553, y}, {1603, y}, {1653, y}}));
    pass(1);
    EXPECT_EQ(boss.getCurrentLine(), first);
    pass(2.4f);
    EXPECT_LT(onTheMap<vqDefaultObject>().front()->getPos().x, 1553);
    EXPECT_TRUE(std::ranges::any_of(onTheMap<vqDefaultObject>(),
                                    [](auto* one) { return one->getPos().x < 930; })); // thrown far
    const auto dial = [] {
        return std::tuple(rules().getStageTime().day, rules().getStageTime().hour, rules().getStageTime().minute);
    };
    EXPECT_EQ(dial(), std::tuple(6, 23, 50));
    pass(0.2f);
    EXPECT_EQ(dial(), std::tuple(0, 0, 0));
}

TEST_F(Battle, clearsWhenTheLastWorkIsGone) {
    pass(3);
    EXPECT_FALSE(rules().isEndStage()); // without works never
    openDeck(stageWithBossOn({2}), {work(0)});
    pass(1.9f);
    registry().sendMessage(command(CMD_DEAD), Enemy);
    pass(1); // at the check in between it was still dying
    EXPECT_FALSE(rules().isEndStage());
    pass(0.1f);
    EXPECT_TRUE(rules().isCleared());
}

TEST_F(Battle, failsAtTheLeftEdge) {
    const Unit walker = fighter({{Stat::MoveSpeed, 4000}});
    vqDefaultObject &second = enemy({1000, 597}, walker), &person = ally({400, 706});
    const canvas::Weak leaver = &ally({1610, 488});
    pilot.steps(1);
    EXPECT_FALSE(leaver || rules().isEndStage());
    enemy({254, 488}, walker);
    pilot.steps(1);
    EXPECT_TRUE(rules().isEndStage() && person.hasDied());
    const Vec2 stands = second.getPos();
    rules().stageClear();
    pass(0.95f);
    EXPECT_FALSE(vqGameResult::ifAny());
    pass(0.1f);
    EXPECT_TRUE(vqGameResult::ifAny() && !rules().isCleared() && !second.hasDied());
    EXPECT_EQ(second.getPos(), stands);
}

TEST_F(Battle, badDataIsToldOnce) {
    vqGameDataStageDefense stage = stageWithBossOn({2});
    stage.deckLines = 9;
    vqGameDataConfig::the().checkTickInMapMin = 0;
    openDeck(stage, {work(0, 1, 11001, 8), work(0, 1, 404), work(0, 1, 404), work(0, -1), work(0, 1 << 30, 11004)});
    Unit unseen = fighter(), mindless = dummy(), stiff = fighter(), odd = fighter(),
         unarmed = fighter({{Stat::MoveSpeed, 100}});
    unseen.spriteId = "nothing";
    mindless.aiType = "ai_genius";
    stiff.spriteId = "effect_53";
    odd.weapon.additional = "debuff_stun";
    odd.weapon.attackFrames = {0, 0};
    unarmed.weapon = {};
    for (const Unit& unit : {unseen, unseen, mindless, mindless, stiff, odd, unarmed})
        ally({600, 270}, unit);
    enemy({650, 270}, dummy({{0, 10000}}));
    pass(1.5f);
    for (const char* word : {"line_size", "check_tick", "no boss 8", "no unit 404", "of -1", "of 1073741824",
                             "sprite nothing", "ai_genius", "no state attack", "action debuff_stun"})
        EXPECT_EQ(std::ranges::count_if(errors, [&](auto& line) { return line.find(word) != line.npos; }), 1) << word;
}

TEST_F(Battle, randomRecordsBreakNothing) {
    const auto any = [](int least, int most) { return least + vqLib::nextRandom(0, most - least); };
    const auto oneOf = [&](std::initializer_list<const char*> words) {
        return words.begin()[any(0, int(words.size()) - 1)];
    };
    for (int round = 0; round < 60; ++round) {
        Unit unit = row(round % 3 ? 11001 : 1001 + round % 6);
        unit.moveType = any(0, 0x7fff) & any(0, 0x7fff) & ~Unit::TowerAir;
        unit.type = any(0, 63);
        unit.aiType = oneOf({"ai_normal", "ai_normal", "ai_bomb", "ai_none", "cave_normal", ""});
        unit.aiActionType = any(0, 0xfff);
        unit.seeMe = oneOf({"", "see_me", "global_debuff"});
        unit.seeMeChance = oneOf({"", "50;100", "enemy_hp", "7"});
        unit.seeEnemyDir = any(0, 1);
        unit.spriteScale = float(any(-1, 4)) / 4;
        unit.weapon.weaponKind = any(-1, 1);
        unit.weapon.rangeType = any(-1, 14);
        unit.weapon.targetType = any(-1, 10);
        unit.weapon.debuffType = any(0, 8);
        unit.weapon.magicType = any(-1, 3);
        unit.weapon.magicDamage = float(any(-2, 5));
        unit.weapon.attackFrames.resize(size_t(any(0, 3)));
        for (int slot = 0; slot < Stat::most; ++slot)
            unit.stat.setValue(slot, any(-50, 400));
        vqDefaultObject& object = put(unit, round % 2, {float(any(700, 1100)), float(any(270, 600))});
        if (vqAiBase* ai = object.getAiBase())
            ai->setAiState(vqAiState(any(0, AI_STATE_COUNT - 1)));
        pilot.steps(6);
    }
}
