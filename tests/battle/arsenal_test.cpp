// Weapons, projectiles, items and effects that no stage uses.
#include "battle/arsenal/action_laser_effect.h"
#include "battle/arsenal/fill_screen_object.h"
#include "battle/arsenal/floor_effect.h"
#include "battle/arsenal/projectile_active.h"
#include "battle/arsenal/projectile_ballistic.h"
#include "battle/arsenal/weapon_ammo.h"
#include "battle/arsenal/weapon_gun.h"
#include "battle/behaviour/move_tower.h"
#include "battle/object/sprite_effect_object.h"
#include "battle/stage/drop_item.h"
#include "battle/stage/life_fling_bag.h"
#include "support/battle_fixture.h"

using namespace battle;

namespace {
vqProjectileData pencil(float speed) {
    vqProjectileData data;
    data.sprite = "ammo_1";
    data.hitHalfSize = 10;
    data.speed = speed;
    data.damageTargetCount = 1;
    data.damage.damage = 10;
    return data;
}

Launch from(Vec2 start, const vqProjectileData& data) { return {stageMap(), nullptr, {Enemy}, start, data}; }

struct Probe : vqProjectile {
    std::vector<float> tried;
    bool checkHitWithEnemyAndBoom(Vec2 pos) override { return tried.push_back(std::round(pos.x)), false; }
};
}

TEST_F(Battle, aFastShotIsTriedAlongItsWay) {
    const auto probe = canvas::build<Probe>(from({300, 500}, pencil(6030)), Vec2{900, 500}, 0.f, true);
    probe->update(1 / 60.f);
    EXPECT_EQ(probe->tried, (std::vector<float>{401, 325, 350, 375}));
}

TEST_F(Battle, aPiercingShotHitsEachOnce) {
    for (const float speed : {600.f, 6000.f}) {
        ground->sweep();
        vqDefaultObject &first = enemy({600, 488}), &second = enemy({800, 488}), &third = enemy({1000, 488});
        vqProjectileData data = pencil(speed);
        data.pierceCount = 1;
        const canvas::Weak shot = vqProjectile::make(from({300, 520}, data), {1200, 520});
        ASSERT_TRUE(pilot.until([&] { return !shot; }, 120));
        EXPECT_EQ(std::tuple(first.getHealth(), second.getHealth(), third.getHealth()), std::tuple(90, 90, 100))
            << speed;
    }
}

TEST_F(Battle, aBurstShowsItsPower) {
    for (const auto& [power, scale] : {std::pair{2.f, 2.5f}, {0.5f, 0.375f}, {1.2f, 1.2f}}) {
        ground->sweep();
        vqProjectileData data = pencil(0);
        data.boomEffect = "effect_0";
        data.damage.powerMultiplier = power;
        vqProjectile::make(from({300, 520}, data), {})->setMessage(command(CMD_TOUCH));
        EXPECT_FLOAT_EQ(onTheMap<vqSpriteEffectObject>().at(0)->scale().x, scale);
    }
}

TEST_F(Battle, eachKindOfProjectileArrives) {
    using Make = std::function<vqProjectile*(const Launch&, vqDefaultObject&)>;
    const std::pair<Make, float> kinds[] = {
        {[](auto& launch, auto& at) { return vqProjectileParabola::make(launch, at.getCenterOnMap(), 900, true); }, 90},
        {[](auto& launch, auto& at) { return vqProjectileToGround::make(launch, at.getPos(), 950, true); }, 90},
        {[](auto& launch, auto& at) { return vqProjectileActive::make(launch, &at, false); }, 90},
        {[](auto& launch, auto&) { return vqProjectileActive::make(launch, nullptr, true); }, 90},
        {[](auto& launch, auto&) { return vqProjectileActive::make(launch, nullptr, false); }, 100},
        {[](auto& launch, auto& at) { return vqProjectileBoomerang::make(launch, &at); }, 80}}; // there and back
    for (int kind = 0; const auto& [make, health] : kinds) {
        ground->sweep();
        vqDefaultObject& target = enemy({1000, 488});
        vqProjectileData data = pencil(800);
        data.firstAngle = -45;
        data.startAtFirstAngle = true;
        data.damageRange = 100;
        data.line = 2;
        const canvas::Weak shot = make(from({300, 540}, data), target);
        EXPECT_TRUE(pilot.until([&] { return !shot; }, 400)) << kind;
        EXPECT_EQ(target.getHealth(), health) << kind++;
    }
    vqProjectileData upright = pencil(800);
    upright.firstAngle = -90;
    upright.startAtFirstAngle = true;
    vqProjectileParabola::make(from({300, 540}, upright), {900, 540}, 900, true); // its search ends
}

TEST_F(Battle, crossedBeamsHitOnce) {
    vqDefaultObject &middle = enemy({800, 488}), &beside = enemy({1000, 488}), &above = enemy({800, 706}),
                    &off = enemy({1000, 706});
    vqWeaponLaser::doLaserEffect({800, 520}, {.damage = 10}, {Enemy}, "hv", "battle/beam", 400, 1);
    EXPECT_EQ(std::tuple(middle.getHealth(), beside.getHealth(), above.getHealth(), off.getHealth()),
              std::tuple(90, 90, 90, 100));
}

TEST_F(Battle, theGunFollowsTheFinger) {
    vqWeaponData data;
    data.autoAttack = true;
    data.unit.weapon.projectileSpeed = 100;
    vqDefaultObject& tower = ground->addTower(0);
    vqWeapon& gun = ground->arm(std::make_unique<vqWeaponGun>());
    gun.initWeapon(data, tower);
    const auto shotsAfterHolding = [&](Vec2 place) {
        pilot.down(ground->getScreenPosByMapPos(place));
        pass(0.6f); // it cools down in a quarter of a second
        pilot.up();
        pass(0.3f);
        return onTheMap<vqProjectile>().size();
    };
    EXPECT_EQ(shotsAfterHolding({100, 600}), 0u); // behind the tower
    EXPECT_EQ(shotsAfterHolding({900, 600}), 3u);
    data.requiredAmmo = 1;
    gun.initWeapon(data, tower);
    EXPECT_EQ(shotsAfterHolding({900, 600}), 3u);
}

TEST_F(Battle, aRushHealsAndClearsTheWay) {
    vqDefaultObject &tower = ground->addTower(Unit::TowerGround), &inTheWay = enemy({400, 815});
    auto& legs = static_cast<vqMoveComponentTowerGround&>(*tower.getMoveComponent());
    tower.setHealth(500);
    legs.setWarpDistance(200); // a third of a second
    legs.startRush(100);
    for (const auto& [steps, health] : {std::pair{1, 525}, {10, 525}, {1, 550}, {11, 600}, {12, 600}}) {
        pilot.steps(steps);
        EXPECT_EQ(tower.getHealth(), health);
    }
    EXPECT_EQ(tower.getPos().x, 520);
    EXPECT_TRUE(inTheWay.hasDied());
}

TEST_F(Battle, aFloorHurtsEachSecond) {
    vqDefaultObject& victim = enemy({800, 488});
    const canvas::Weak floor = ground->add(vqFloorEffect::make({820, 488}, 50, 2.5f, "", "", {.damage = 10}, {Enemy}));
    for (const auto& [steps, health] : {std::pair{1, 90}, {59, 90}, {1, 80}, {60, 70}, {28, 70}}) {
        pilot.steps(steps);
        EXPECT_EQ(victim.getHealth(), health);
    }
    EXPECT_TRUE(floor);
    pilot.steps(1);
    EXPECT_FALSE(floor);
}

TEST_F(Battle, itemsBounceAndAreEaten) {
    const auto drop = [this](int kind, Vec2 pos) {
        const canvas::Weak item = ground->add(canvas::build<vqDropItem>());
        item->initItem(kind, false, pos, kind == vqDropItem::Star ? "battle/star" : "", 0);
        return item;
    };
    const auto coin = drop(vqDropItem::Coin, {500, 500}), star = drop(vqDropItem::Star, {900, 500});
    enemy({1750, 488}).send(CMD_TO_PRISONER);
    pilot.steps(17);
    coin->eatItem();
    pilot.steps(1);
    ASSERT_TRUE(coin && coin->isCanEat());
    EXPECT_GT(coin->getPos().x, 500);
    EXPECT_NE(registry().findItem({1700, 500}, 30), nullptr); // it jumps away from the edge
    pilot.steps(131);
    EXPECT_TRUE(coin);
    pilot.steps(1);
    EXPECT_EQ(onTheMap<vqDropItem>(), std::vector{star.get()});
    star->eatItem();
    EXPECT_EQ(onTheMap<vqActionEatDropItem>().size(), 1u);
    pass(3.2f);
    EXPECT_TRUE(!star && onTheMap<vqActionEatDropItem>().empty());
}

TEST_F(Battle, aLifeBagNeedsATower) {
    EXPECT_EQ(vqLifeFlingBag::make(*ground, {900, 500}, 40, false), nullptr);
    vqDefaultObject& tower = ground->addTower(0);
    tower.setHealth(500);
    const canvas::Weak bag = vqLifeFlingBag::make(*ground, {900, 500}, 40, false);
    ASSERT_TRUE(pilot.until([&] { return !bag; }, 200));
    EXPECT_EQ(tower.getHealth(), 540);
}

TEST_F(Battle, aBlotIsRubbedAwayAndAPulseEnds) {
    const canvas::Weak blot = ground->add(canvas::build<vqFillScreenObject>());
    const canvas::Weak swelling = ground->add(canvas::build<canvas::Node>());
    blot->initFillScreenObject({900, 500}, 1);
    swelling->add(canvas::build<vqActionLaserEffect>())->initEffect(0.5f, {1, 1}, {3, 5});
    pass(0.5f);
    EXPECT_NEAR(swelling->scale().y, 5, 0.01f);
    pilot.tap(ground->getScreenPosByMapPos({900, 600}));
    EXPECT_EQ(blot->getFillSpriteData(256, 156), 0u);
    EXPECT_NE(blot->getFillSpriteData(256 - 40, 156 + 40), 0u); // the brush is round
    EXPECT_NE(blot->getFillSpriteData(256, 356), 0u);
    pilot.steps(28);
    EXPECT_FALSE(swelling);
    pass(2.1f);
    EXPECT_FALSE(blot);
}

TEST_F(Battle, everyShowOfTheGalleryPlays) {
    scene()->clear();
    ground = devtools::BattleGround::make(*scene(), devtools::BattleGround::End::Never);
    for (const devtools::BattleShow& show : devtools::battleShows()) {
        playBattleShow(*ground, show);
        pass(0.7f);
        EXPECT_EQ(std::exchange(errors, {}), std::vector<std::string>()) << show.name;
    }
}
