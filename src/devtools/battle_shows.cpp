// What the gallery's page "Battle" shows: all that the battle can do and no stage asks for.
#include "battle/arsenal/action_component_find_cloaking.h"
#include "battle/arsenal/action_laser_effect.h"
#include "battle/arsenal/fill_screen_object.h"
#include "battle/arsenal/floor_effect.h"
#include "battle/arsenal/projectile_active.h"
#include "battle/arsenal/projectile_ballistic.h"
#include "battle/arsenal/spell_debuffs.h"
#include "battle/arsenal/weapon_ammo.h"
#include "battle/arsenal/weapon_gun.h"
#include "battle/arsenal/weapon_kinds.h"
#include "battle/behaviour/ai_base.h"
#include "battle/behaviour/carriers.h"
#include "battle/behaviour/debuffs.h"
#include "battle/behaviour/move_tower.h"
#include "battle/object/effects.h"
#include "battle/stage/drop_item.h"
#include "battle/stage/stage_progress_defense.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "devtools/battle_ground.h"
#include "progress/save.h"

using namespace battle;
using namespace canvas;
using Unit = vqGameDataUnit;

namespace devtools {
namespace {

using Ground = BattleGround;
using Shows = std::vector<BattleShow>;
enum Row { Walker = 1002, Memo = 11001, Mail = 11004, Printer = 11010 }; // of employee.csv
constexpr vqFactionForSearch enemies{Enemy};
constexpr Vec2 middle{1000, 520};

Unit row(Row index) {
    const Unit* found = vqGameDataUnitManager::the().getCommonGameDataByIndex(index);
    Unit unit = found ? *found : Unit();
    unit.hitSpriteState = index == Memo ? "hit" : "";
    unit.knockbackSpeed = 500;
    unit.knockbackDistance = 160;
    return unit;
}

vqDefaultObject& addMemo(Ground& ground, int column = 7, int line = 2) {
    return ground.add(row(Memo), Enemy, column, line);
}

void addCrowd(Ground& ground) {
    for (int i = 0; i < 9; ++i)
        addMemo(ground, 6 + i / 3, 1 + i % 3);
}

void later(Ground& ground, float seconds, Task task) { // forgotten with the next sweep
    ground.add(build<Node>())->after(seconds, std::move(task));
}

// --- weapons ---

template<class Weapon> Weapon& arm(Ground& ground, const char* effect, const char* projectile = "", int count = 1) {
    vqWeaponData data;
    data.icon = "ui/Icn_battle_weapon";
    data.autoAttack = true;
    data.useEffect = effect;
    data.fireSound = "sound/snd_battle_shot";
    data.extraChance = 100;
    vqGameObjectSkillData& skill = data.unit.weapon;
    skill.projectileId = projectile;
    skill.projectileMove = *projectile ? homingProjectile : 0;
    skill.projectileCount = count;
    skill.projectileSpeed = 900;
    skill.projectileFirstAngle = -100;
    skill.projectileFirstAngleKeep = 0.25f;
    skill.skillEffect = "effect_0";
    skill.damageRange = *projectile || *effect ? 150 : 0;
    addCrowd(ground);
    auto& weapon = static_cast<Weapon&>(ground.arm(std::make_unique<Weapon>()));
    weapon.initWeapon(data, *ground.getTower());
    if (const Ptr<Node> icon = makeWeaponIcon(data, 3, count < 0 ? 99 : count, true))
        ground.add(icon, wideEffectHeight)->setPosition({60, 940});
    return weapon;
}

template<class Weapon>
BattleShow weapon(const char* name, const char* effect, const char* projectile = "", int count = 1) {
    return {"Weapons", name, [=](Ground& ground) {
                arm<Weapon>(ground, effect, projectile, count).attackEnemy(middle, nullptr, false);
            }};
}

void addWeapons(Shows& shows) {
    shows.insert(shows.end(),
                 {weapon<vqWeapon>("Plain", "effect_58"), weapon<vqWeaponFinger>("Finger", "effect_29"),
                  weapon<vqWeaponStun>("Stun", "effect_69"), weapon<vqWeaponTransform>("Transform", "effect_2"),
                  weapon<vqWeaponPrison>("Prison", "effect_42"), weapon<vqWeaponDirectMagic>("Direct", "effect_41"),
                  weapon<vqWeaponFillMagic>("Fill", "battle/pillar"), weapon<vqWeaponFocus>("Focus", ""),
                  weapon<vqWeaponAssault>("Assault", ""), weapon<vqWeaponAmmo>("Ammo", "effect_79", "ammo_17"),
                  weapon<vqWeaponAmmoMagic>("Magic", "effect_44", "ammo_28", -1),
                  weapon<vqWeaponNuclear>("Nuclear", "effect_1", "ammo_42", 3),
                  weapon<vqWeaponFlood>("Flood", "effect_40", "ammo_24", 5), weapon<vqWeaponLaser>("Laser", "")});
    constexpr const char* guns[] = {"Gun", "Fire gun", "Ice gun", "Dark gun", "Push gun", "Glue gun"};
    for (int attribute = vqWeaponGun::plain; const char* name : guns)
        shows.push_back({"Weapons", name, [attribute = attribute++](Ground& ground) {
                             vqWeaponGun& gun = arm<vqWeaponGun>(ground, "");
                             gun.changeWeapon(attribute);
                             gun.setClick(middle);
                         }});
    shows.push_back(
        {"Weapons", "Missiles", [](Ground& ground) { arm<vqWeaponGun>(ground, "").cast3Missile({.damage = 30}); }});
}

// --- projectiles ---

using Shoot = std::function<void(const Launch&, vqProjectileData&, vqDefaultObject& target)>;
BattleShow projectile(const char* name, const char* sprite, Shoot shoot) {
    return {"Projectiles", name, [=](Ground& ground) {
                addCrowd(ground);
                vqProjectileData data;
                data.sprite = sprite;
                data.boomEffect = "effect_58";
                data.boomSound = "sound/snd_battle_slap";
                data.hitHalfSize = 16;
                data.speed = 800;
                data.damageTargetCount = 1;
                data.firstAngle = -45;
                data.damage.damage = 20;
                shoot({ground, ground.getTower(), enemies, {430, 540}, data}, data, addMemo(ground, 9));
            }};
}

void throwAtTheGround(const Launch& launch, vqProjectileData& data, const char* effect) {
    data.startAtFirstAngle = true;
    data.boomEffect = effect;
    data.damageRange = 170;
    data.damageTargetCount = 0;
    data.damage.debuffDuration = 2.5f;
    vqProjectileToGround::make(launch, middle, vqProjectileParabola::getParabolaGravity(launch.start, middle, 45, data),
                               true);
}

void addProjectiles(Shows& shows) {
    shows.insert(shows.end(),
                 {projectile("Straight", "ammo_1",
                             [](auto& launch, auto&, auto& at) { vqProjectile::make(launch, at.getCenterOnMap()); }),
                  projectile("Piercing", "ammo_18",
                             [](auto& launch, auto& data, auto& at) {
                                 data.pierceCount = 3;
                                 vqProjectile::make(launch, at.getCenterOnMap());
                             }),
                  projectile("Laser", "ammo_32",
                             [](auto& launch, auto& data, auto& at) {
                                 data.hitKind = "laser";
                                 data.damageKind = "hv";
                                 data.boomEffect = "battle/beam";
                                 data.damageRange = 400;
                                 vqProjectile::make(launch, at.getCenterOnMap());
                             }),
                  projectile("To the ground", "ammo_42",
                             [](auto& launch, auto& data, auto&) { throwAtTheGround(launch, data, "effect_1"); }),
                  projectile("Floor", "ammo_36",
                             [](auto& launch, auto& data, auto&) {
                                 data.boomKind = "floor";
                                 throwAtTheGround(launch, data, "battle/puddle");
                             }),
                  projectile("Parabola", "ammo_20",
                             [](auto& launch, auto& data, auto& at) {
                                 data.startAtFirstAngle = true;
                                 vqProjectileParabola::make(launch, at.getCenterOnMap(), 640, true);
                             }),
                  projectile("Homing", "ammo_28",
                             [](auto& launch, auto&, auto& at) { vqProjectileActive::make(launch, &at, true); }),
                  projectile("Boomerang", "battle/boomerang",
                             [](auto& launch, auto&, auto& at) { vqProjectileBoomerang::make(launch, &at); })});
}

// --- ways of moving ---

BattleShow moving(const char* name, Row index, int moveType, int line = 2) {
    return {"Moving", name, [=](Ground& ground) {
                Unit unit = row(index);
                unit.moveType = moveType;
                vqDefaultObject& object = ground.add(unit, Enemy, 8, line);
                if (moveType & (Unit::Vertical | Unit::Angle))
                    object.getAiBase()->setMovePosition({400, 860});
            }};
}

void addMoves(Shows& shows) {
    shows.insert(shows.end(), {moving("Ground", Memo, Unit::Ground),
                               moving("Fly", Mail, Unit::Fly),
                               moving("Bee", Mail, Unit::Fly | Unit::Bee),
                               moving("Fall", Mail, Unit::Fall, 5),
                               moving("Spring", Memo, Unit::Spring),
                               moving("Angle", Mail, Unit::Ground | Unit::Angle, 0),
                               moving("Vertical", Memo, Unit::Ground | Unit::Vertical, 0),
                               moving("Building", Printer, Unit::Building),
                               {"Moving", "Thrown",
                                [](Ground& ground) {
                                    addMemo(ground, 11).addComponent<vqThrowWorkComponent>().initThrow({600, 488}, 960);
                                }},
                               {"Moving", "Air tower", [](Ground& ground) { ground.addTower(Unit::TowerAir); }},
                               {"Moving", "Water tower",
                                [](Ground& ground) { ground.addTower(0).addComponent<vqMoveComponentTowerWater>(); }}});
}

// --- states of the mind ---

void addStates(Shows& shows) {
    for (int state = 0; state < AI_STATE_COUNT; ++state) {
        std::string name(getAiStateString(vqAiState(state)).substr(std::strlen("AI_STATE_")));
        shows.push_back({"AI states", name, [state](Ground& ground) {
                             Unit stands = row(Walker), work = row(Memo);
                             stands.stat.setValue(vqGameDataStat::MoveSpeed, 0);
                             work.type = Unit::Unit; // it attacks by itself
                             work.moveType |= Unit::Horizontal;
                             const bool fights = state == AI_STATE_ATTACK || state == AI_STATE_ATTACK_WAITING;
                             vqDefaultObject &other = ground.add(stands, Team, fights ? 6 : 4, 2),
                                             &memo = ground.add(work, Enemy, 7, 2);
                             memo.setTargetPos(memo.getPos());
                             if (state == AI_STATE_FALL)
                                 memo.setPos(memo.getPos() + Vec2{0, 400});
                             vqAiBase& ai = *memo.getAiBase();
                             ai.setTarget(&other);
                             if (state == AI_STATE_MOVE_POSITION)
                                 ai.setMovePosition({800, 300});
                             else if (state == AI_STATE_FORCE_WAIT)
                                 memo.send(CMD_FORCE_WAIT, 3.f);
                             else
                                 ai.setAiState(vqAiState(state));
                         }});
    }
}

// --- debuffs ---

BattleShow debuff(const char* name, std::function<void(vqDefaultObject&)> apply) {
    return {"Debuffs", name, [=](Ground& ground) {
                for (vqDefaultObject* object : {&addMemo(ground, 7, 1), &ground.add(row(Walker), Team, 3, 3)}) {
                    apply(*object);
                    object->updateDebuffValue();
                }
            }};
}

BattleShow globalDebuff(const char* name, const char* word) {
    return {"Debuffs", name, [=](Ground& ground) {
                addCrowd(ground);
                registry().addGlobalDebuff(nullptr, word, 4);
            }};
}

void addDebuffs(Shows& shows) {
    shows.insert(
        shows.end(),
        {debuff("Stun", [](auto& one) { one.send(CMD_STUN, 3.f); }),
         debuff("Freeze",
                [](vqDefaultObject& one) { one.addComponent<vqDebuffFreeze>("debuff").init(3, "battle/ice", 1); }),
         debuff("Time stop", [](auto& one) { one.send(CMD_STOP_ACTION, 3.f); }),
         debuff("Fire", [](auto& one) { one.send(CMD_FIRE, 3.f, 5.f, 1.f); }),
         debuff("Disable",
                [](vqDefaultObject& one) { one.addComponent<vqDebuffDisable>("debuff").init(4, "effect_63", 1); }),
         debuff("Resisted",
                [](auto& one) {
                    one.setDamageAndGetDamageResult(
                        nullptr, {.hitPos = one.getCenterOnMap(), .magicType = vqDamageData::IceMagic});
                }),
         debuff("Unit skill",
                [](vqDefaultObject& one) {
                    vqDebuffUnitSkill& skill = one.addComponent<vqDebuffUnitSkill>("skill");
                    skill.initDebuffUnitSkill();
                    skill.bonus.moveSpeedRatio = 2;
                }),
         debuff("Summon",
                [](vqDefaultObject& one) {
                    one.addComponent<vqDebuffSummon>("summon").initDebuffSummon(middle, 3, 4, 0.5f);
                }),
         debuff("Black hole",
                [](vqDefaultObject& one) {
                    vqDebuffBlackHole& hole = one.addComponent<vqDebuffBlackHole>("hole");
                    hole.init(5, "", 1);
                    hole.initRotationToBlackHole(one.getPos() + Vec2{0, 120});
                }),
         globalDebuff("More health", "enemy_hp"), globalDebuff("More power", "enemy_att"),
         globalDebuff("No radar", "break_type_1"), globalDebuff("Mirror", "mirror_touch")});
}

// --- items and effects ---

void addItems(Shows& shows) {
    constexpr const char* names[] = {"Prisoner", "Coin", "Heart", "Energy", "Star"};
    for (int kind = vqDropItem::Prisoner; const char* name : names)
        shows.push_back({"Items", name, [kind = kind++](Ground& ground) {
                             vqDropItem* item = ground.add(build<vqDropItem>(), wideEffectHeight);
                             item->initItem(kind, false, middle, kind == vqDropItem::Star ? "battle/star" : "", 0);
                             g_gameUiStarResourceScreenPos = app::window() * 0.9f;
                             if (kind == vqDropItem::Star) // it waits to be eaten
                                 later(ground, 1.2f, [item] { item->eatItem(); });
                         }});
    shows.push_back({"Items", "Life bag", [](Ground& ground) {
                         ground.getTower()->addHealth(-500);
                         addMemo(ground).setDamageAndGetDamageResult(nullptr, {.damage = 20,
                                                                               .hitPos = middle,
                                                                               .criticalPercent = 100,
                                                                               .debuffType = vqDamageData::LifeBag,
                                                                               .magicType = vqDamageData::DarkMagic,
                                                                               .magicDamage = 1,
                                                                               .bagPercent = 200});
                     }});
}

void rush(Ground& ground) {
    addCrowd(ground);
    ground.getTower()->addHealth(-500);
    auto& legs = static_cast<vqMoveComponentTowerGround&>(*ground.getTower()->getMoveComponent());
    legs.setWarpDistance(800);
    legs.startRush(100);
}

void slideCamera(Ground& ground) {
    auto& legs = static_cast<vqMoveComponentTowerGround&>(*ground.getTower()->getMoveComponent());
    legs.setWarpDistance(150);
    legs.setCameraGoal(-400 * ground.scale().x);
}

void pulse(Ground& ground) {
    Node* holder = ground.add(build<Node>(), wideEffectHeight);
    holder->setPosition(middle);
    addSprite(*holder, "battle/star", {}, 0, {0.5f, 0.5f});
    holder->add(build<vqActionLaserEffect>())->initEffect(0.8f, {1, 0}, {5, 4});
}

void uncloak(Ground& ground) {
    ground.add(row(Walker), Team, 4, 2).addComponent<vqActionComponentFindCloaking>();
    addMemo(ground).setCloakingMode(true);
}

void addEffects(Shows& shows) {
    const std::pair<const char*, void (*)(Ground&)> effects[] = {
        {"Rush", rush},
        {"Camera", slideCamera},
        {"Fly away",
         [](Ground& ground) {
             addMemo(ground, 5).flyAway({1, 2}, 700, 1200, {.damage = 15});
         }},
        {"Floor",
         [](Ground& ground) {
             addCrowd(ground);
             ground.add(vqFloorEffect::make(middle, 170, 4, "battle/puddle", "effect_43", {.damage = 8}, enemies));
         }},
        {"Pulse", pulse},
        {"Uncloak", uncloak},
        {"Blot",
         [](Ground& ground) {
             ground.add(build<vqFillScreenObject>(), wideEffectHeight)->initFillScreenObject(middle, 6);
         }},
        {"Tower falls", [](Ground& ground) { ground.getTower()->send(CMD_DEAD); }}};
    for (const auto& [name, play] : effects)
        shows.push_back({"Effects", name, play});
}
}

std::span<const BattleShow> battleShows() {
    static const Shows shows = [] {
        Shows all;
        for (const auto add : {addWeapons, addProjectiles, addMoves, addStates, addDebuffs, addItems, addEffects})
            add(all);
        return all;
    }();
    return shows;
}

void playBattleShow(BattleGround& ground, const BattleShow& show) {
    ground.sweep();
    ground.addTower(Unit::TowerGround);
    Unit boss = row(Printer);
    boss.aiType = "ai_none";
    rules().createNpc(boss, Enemy, deck().getInstallSpawnPos(2, 11), {.health = 2000, .boss = true})->setCurrentLine(2);
    show.play(ground);
}
}
