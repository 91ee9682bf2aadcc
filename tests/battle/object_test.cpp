// Objects of the battle: how they are found, hit, hindered and taken away.
#include "battle/behaviour/debuffs.h"
#include "battle/object/action_send_message.h"
#include "battle/object/effects.h"
#include "battle/object/object_hp_info.h"
#include "battle/object/sprite_effect_object.h"
#include "support/battle_fixture.h"

using namespace battle;

TEST_F(Battle, theDeckHasItsTilesAndItsDepth) {
    EXPECT_EQ(deck().getRandomSpawnPos(2, 11, 1), (Vec2{1603, 488}));
    const std::pair<Vec2, CVector2<int>> tiles[] = {{{254, 266}, {0, 0}},        {{253.9f, 300}, NO_DECK_TILE},
                                                    {{300, 920}, NO_DECK_TILE},  {{1611, 300}, {12, 0}},
                                                    {{1723, 300}, NO_DECK_TILE}, {{366.9f, 919}, {0, 5}}};
    for (const auto& [place, tile] : tiles)
        EXPECT_EQ(deck().getDeckTilePos(place), tile) << place.x << " " << place.y;
    Unit flyer = dummy();
    flyer.moveType = Unit::Fly;
    EXPECT_EQ(enemy({300, 270}).getDrawPriority(), 7741260);
    EXPECT_EQ(enemy({300, 270}, flyer).getDrawPriority(), 13270860);
}

TEST_F(Battle, onlyTheCloseSearchBeginsWithTheNearest) {
    vqDefaultObject &high = enemy({600, 700}), &near = enemy({600, 500}), &last = enemy({600, 300}),
                    &own = ally({600, 400});
    const auto found = [](Search search, bool close) {
        Objects out;
        close ? registry().findCloseBaseObjectList(search, {600, 500}, out) : registry().findBasisObjects(search, out);
        return out;
    };
    const Circle all{{600, 500}, 200}; // two stand exactly on it
    EXPECT_EQ(found({.area = all, .maxCount = 2}, false), (Objects{&own, &last}));
    EXPECT_EQ(found({.area = all, .faction = {Team, true}, .maxCount = 1}, false), Objects{&high});
    EXPECT_EQ(found({.area = all, .faction = {Enemy}}, true), (Objects{&near, &high, &last}));
    EXPECT_EQ(found({.area = all, .directionFlags = Search::NotAbove}, true), (Objects{&near, &own, &last}));
    near.withdrawFromContainerBelt();
    high.setCloakingMode(true);
    own.setReceiveDamage(false);
    EXPECT_EQ(found({.area = all}, true), Objects{&last});
    EXPECT_EQ(found({.area = all, .needReceiveDamage = false, .needVisible = false}, true).size(), 3u);
    EXPECT_EQ(registry().getAliveObject(own.getUniqueId()), nullptr);
    EXPECT_EQ(registry().getAliveObject(own.getUniqueId(), false), &own);
}

TEST_F(Battle, rangeAndTargetTypesPickTheVictims) {
    vqDefaultObject& me = ally({600, 488});
    vqDefaultObject &near = enemy({700, 488}), &edge = enemy({861, 488}), &beyond = enemy({862, 488});
    vqDefaultObject &behind = enemy({560, 488}), &above = enemy({600, 597}), &mate = ally({750, 488});
    enemy({600, 706}); // its feet are above the line that type 7 looks along
    EXPECT_EQ(me.getEnemyListByRangeType(2, true), (Objects{&near, &mate, &edge})); // 226 ahead, and half a body
    EXPECT_EQ(me.getAttackableEnemy(7, 3, true), Objects{&above});
    EXPECT_EQ(me.getAttackableEnemy(10, 3, true), Objects{&behind});
    EXPECT_EQ(me.getAttackableEnemy(9, 2, true), Objects{&mate});
    EXPECT_EQ(me.getAttackableEnemy(9, 5, true), Objects{&near});
    edge.setHealth(30);
    beyond.setHealth(30);
    EXPECT_EQ(me.getAttackableEnemy(9, 5, true), Objects{&edge});
    EXPECT_EQ(me.getAttackableEnemy(9, 9, true), Objects{&me});
    EXPECT_TRUE(me.getAttackableEnemy(9, 77, true).empty());
    EXPECT_EQ(me.getCloseEnemy(500, nullptr, Search::NotLeft, true), &near);
}

TEST_F(Battle, aHitBecomesDamage) {
    const auto numbers = [this] { return onTheMap<canvas::DigitText>().size(); };
    vqDefaultObject& victim = enemy({800, 488});
    auto& display = static_cast<vqObjectHpInfo&>(*victim.getGameComponent(vqObjectHpInfo::name));
    EXPECT_EQ(hit(victim, {.damage = 0}), 0);
    EXPECT_FALSE(numbers() || display.isBarShown());
    EXPECT_EQ(hit(victim, {.damage = 0.4f}), 1);
    EXPECT_EQ(hit(victim, {.damage = 10, .criticalPercent = 100, .powerMultiplier = 2}), 30);
    EXPECT_EQ(hit(enemy({1930, 488}), {.damage = 50}), 5); // beyond the window
    victim.setDefenseProbability(100);
    EXPECT_EQ(hit(victim, {.damage = 10}), 0);
    EXPECT_EQ(hit(victim, {.damage = 11, .debuffType = vqDamageData::Heal}), -11); // which nobody dodges
    EXPECT_EQ(victim.getHealth(), 80);
    EXPECT_EQ(numbers(), 4u);
    pass(4.9f);
    EXPECT_TRUE(display.isBarShown());
    pass(0.2f);
    EXPECT_FALSE(numbers() || display.isBarShown());

    victim.setDefenseProbability(0);
    save.setShowDebugFlag(vqSave::EnemiesAreTough | vqSave::TeamIsFrail);
    vqDefaultObject& frail = ally({400, 488});
    hit(victim, {.damage = 50});
    hit(frail, {.damage = 2});
    EXPECT_FLOAT_EQ(victim.getHealth(), 79.9f);
    EXPECT_TRUE(frail.hasDied());
}

TEST_F(Battle, healthNumbersOfAPileStandAboveEachOther) {
    std::vector<vqDefaultObject*> pile;
    for (int i = 0; i < 4; ++i) {
        pile.push_back(&enemy({800 + 5.f * float(i), 488}));
        pile.back()->setHealth(float(91 + i));
    }
    const auto heightOf = [this](const char* numbers) {
        const canvas::Node* label = pilot.showing(numbers);
        return label ? label->parent()->toWorld(label->position()).y : 0;
    };
    pilot.steps(2);
    const float lowest = heightOf("91/100");
    EXPECT_GT(heightOf("92/100"), lowest + 10);
    EXPECT_GT(heightOf("93/100"), heightOf("92/100") + 10);
    EXPECT_FALSE(pilot.showing("94/100"));
    pile[0]->send(CMD_DEAD);
    pilot.steps(2);
    EXPECT_EQ(heightOf("92/100"), lowest);
    EXPECT_TRUE(pilot.showing("94/100"));
}

TEST_F(Battle, aSplashKeepsToItsLinesAndItsCount) {
    vqDefaultObject &aimed = enemy({800, 488}), &beside = enemy({850, 488}), &above = enemy({800, 597});
    enemy({800, 379});
    const auto victims = [&](int count, int lines) {
        Hits hits;
        vqDefaultObject::sendDamageToTarget(&aimed, {.damage = 1, .hitPos = aimed.getPos()}, nullptr,
                                            {{Enemy}, 120, count, lines, 2}, hits);
        Objects all;
        std::ranges::transform(hits, std::back_inserter(all), &vqSendDamageResult::target);
        return all;
    };
    EXPECT_EQ(victims(1, AllLines), Objects{&aimed});
    EXPECT_EQ(victims(2, AllLines), (Objects{&aimed, &beside}));
    EXPECT_EQ(victims(0, OwnAndUpperLine), (Objects{&aimed, &beside, &above}));
    EXPECT_EQ(victims(0, 0), Objects{&aimed});
}

TEST_F(Battle, onlyMagicCarriesADebuffButAWeaponStunsWithout) {
    vqDefaultObject &plain = enemy({800, 488}), &magic = enemy({900, 488}),
                    &boss = put(dummy(), Enemy, {1000, 488}, {.boss = true});
    vqDamageData damage{.damage = 1, .debuffType = vqDamageData::Disable, .debuffDuration = 1};
    hit(plain, damage);
    damage.magicType = vqDamageData::IceMagic;
    damage.magicDamage = 2;
    hit(magic, damage);
    hit(boss, damage);
    EXPECT_FALSE(plain.getDebuff("debuff") || boss.getDebuff("debuff"));
    EXPECT_TRUE(magic.getDebuff("debuff") && !magic.isCanAction());
    EXPECT_EQ(magic.getHealth(), 97);

    battle::doAdditionalAction("debuff_stun; 1.5", {{&plain, {}}, {&boss, {}}});
    EXPECT_TRUE(boss.isCanAction());
    pilot.steps(89);
    EXPECT_FALSE(plain.isCanAction());
    pilot.steps(1);
    EXPECT_TRUE(plain.isCanAction());
    plain.send(CMD_STUN, 1.f); // in the very step in which the last one ended
    pass(0.5f);
    EXPECT_FALSE(plain.isCanAction());
}

TEST_F(Battle, aFreezeHoldsBodyAndFigure) {
    vqDefaultObject &frozen = enemy({1000, 488}, fighter({{Stat::MoveSpeed, 4000}})), &stopped = enemy({900, 597});
    pass(0.2f);
    frozen.send(CMD_FREEZE, 3.f);
    stopped.send(CMD_STOP_ACTION, 3.f);
    const auto before = std::pair(frozen.getPos(), frozen.getFrameId());
    pass(2.1f);
    frozen.send(CMD_FREEZE, 3.f);
    frozen.send(CMD_FIRE, 3.f, 5.f, 0.1f); // the name is taken
    stopped.send(CMD_STOP_ACTION, 3.f);
    pass(0.8f);
    EXPECT_EQ(std::pair(frozen.getPos(), frozen.getFrameId()), before);
    pass(0.5f);
    EXPECT_LT(frozen.getPos().x, before.first.x);
    EXPECT_NE(frozen.getFrameId(), before.second);
    EXPECT_EQ(frozen.getHealth(), 100);
    EXPECT_FALSE(stopped.isCanAction());
}

TEST_F(Battle, fireAndWorkWearDown) {
    vqDefaultObject &burning = enemy({1000, 488}), &busy = ally({400, 488}, dummy({{Stat::WorkHp, 300}}));
    vqDefaultObject& idle = ally({400, 597}, dummy({{Stat::WorkHp, 50}}));
    burning.send(CMD_FIRE, 3.f, 5.f, 1.f);
    pass(5);
    EXPECT_EQ(burning.getHealth(), 85);
    EXPECT_EQ(busy.getHealth(), 85);
    EXPECT_EQ(idle.getHealth(), 95);
}

TEST_F(Battle, debuffsAddUpAndLeaveNoTrace) {
    vqDefaultObject& unit = enemy({1000, 488}, dummy({{Stat::Attack, 10}, {Stat::MoveSpeed, 4000}}));
    unit.addComponent<vqDebuffDisable>("slow").init(1, "effect_63", 1);
    vqDebuff& other = unit.addComponent<vqDebuff>("other");
    other.init(1, "", 1);
    other.bonus.healthRatio = 1;
    other.bonus.statRatio.setValue(Stat::Attack, 55);
    other.bonus.statValue.setValue(Stat::Attack, 2);
    unit.updateDebuffValue();
    hit(unit, {.damage = 50});
    EXPECT_EQ(std::tuple(unit.getHealth(), unit.getAttack()), std::tuple(150, 17));
    EXPECT_FLOAT_EQ(unit.getMoveSpeed(), 20);
    const size_t children = unit.children().size();
    pass(1.1f);
    EXPECT_EQ(std::tuple(unit.getHealth(), unit.getAttack(), unit.children().size()), std::tuple(75, 10, children - 1));
}

TEST_F(Battle, theDeadHearLittleAndGo) {
    Unit endless = dummy();
    endless.deadSpriteState = "wait"; // which loops
    const canvas::Weak visible = &enemy({800, 488}), lingering = &enemy({900, 488}, endless);
    const Ear& ear = visible->addComponent<Ear>();
    visible->send(CMD_DEAD);
    lingering->send(CMD_DEAD);
    hit(*visible.get(), {.damage = 5});
    visible->send(CMD_STUN, 1.f);
    visible->send(CMD_SET_VISIBLE, 0);
    EXPECT_EQ(ear.heard, std::vector<int>{CMD_DEAD});
    EXPECT_FALSE(visible->visible());
    vqActionSendMessage::post(visible->getUniqueId(), Enemy, 2, command(CMD_SET_VISIBLE, 1));
    pass(4.9f);
    EXPECT_TRUE(!visible && lingering && onTheMap<vqActionSendMessage>().empty());
    pass(0.2f);
    EXPECT_FALSE(lingering);
    EXPECT_EQ(rules().getKilledEnemyNpc(), 2);

    const canvas::Weak tower = &ground->addTower(0);
    tower->setPos(deck().getInstallSpawnPos(5, 0));
    pass(0.1f);
    EXPECT_GT(tower->z(), roomHeight);
    tower->send(CMD_DEAD);
    pass(6);
    EXPECT_TRUE(tower && !tower->visible() && rules().isEndStage() && !rules().isCleared());
}

TEST_F(Battle, effectsGoByThemselves) {
    const auto add = [&](const char* name, float lifetime, float fade = 0) {
        return canvas::Weak(registry().addSpriteEffectObject(*ground, name, {}, lifetime, false, false, fade));
    };
    const auto played = add("effect_0", vqSpriteEffectObject::untilItsEnd),
               missing = add("none", vqSpriteEffectObject::untilItsEnd);
    const auto timed = add("effect_62", 1), fading = add("effect_62", 1, 0.5f),
               kept = add("effect_0", vqSpriteEffectObject::forEver);
    pass(0.75f);
    EXPECT_FALSE(played || missing);
    EXPECT_EQ(timed->getSprite()->getAlpha(), 1);
    EXPECT_NEAR(fading->getSprite()->getAlpha(), 0.5f, 0.01f);
    pass(0.25f);
    EXPECT_TRUE(!timed && !fading && kept);
}
