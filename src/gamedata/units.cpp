#include "gamedata/units.h"
#include "engine/string_helper.h"
#include "gamedata/defense_stages.h"
#include "gamedata/names.h"
#include "gamedata/organisation.h"
#include "gamedata/string_table.h"

namespace {
using gamedata::into, gamedata::Column, gamedata::valueOf;

using Weapon = vqGameObjectSkillData;
constexpr Column<Weapon> weaponColumns[] = {
    {"attack_frame", into<&Weapon::attackFrames>},
    {"attack_sprite_state", into<&Weapon::attackSpriteState>},
    {"weapon_type", [](Weapon& weapon, std::string_view cell) { weapon.weaponKind = getGameObjectSkillId(cell); }},
    {"param1", into<&Weapon::param1>},
    {"additional", into<&Weapon::additional>},
    {"range_type", into<&Weapon::rangeType>},
    {"target_type", into<&Weapon::targetType>},
    {"skill_range", into<&Weapon::skillRange>},
    {"damage_range", into<&Weapon::damageRange>},
    {"damage_target_count", into<&Weapon::damageTargetCount>},
    {"projectile_id", into<&Weapon::projectileId>},
    {"projectile_speed", into<&Weapon::projectileSpeed>},
    {"projectile_draw_priority",
     [](Weapon& weapon, std::string_view cell) { weapon.projectileDrawPriority = float(valueOf<int>(cell)); }},
    {"projectile_move", into<&Weapon::projectileMove>},
    {"projectile_first_angle", into<&Weapon::projectileFirstAngle>},
    {"projectile_first_angle_maintance", into<&Weapon::projectileFirstAngleKeep>},
    {"projectile_param1", into<&Weapon::projectileParam1>},
    {"projectile_param2", into<&Weapon::projectileParam2>},
    {"projectile_boom_sound", into<&Weapon::projectileBoomSound>},
    {"skill_effect", into<&Weapon::skillEffect>},
    {"attack_sound", into<&Weapon::attackSound>},
};

using Skill = vqGameDataUnitSkill;
constexpr Column<Skill> skillColumns[] = {
    {"range", into<&Skill::range>},
    {"target", into<&Skill::target>},
    {"prob_condition", into<&Skill::probCondition>},
    {"prob", into<&Skill::prob>},
    {"persistancy", into<&Skill::persistancy>},
    {"effect_index", into<&Skill::effectIndex>},
    {"value0", into<&Skill::value0>},
    {"value1", into<&Skill::value1>},
    {"value2", into<&Skill::value2>},
};

using Unit = vqGameDataUnit;
using Stat = vqGameDataStat;
template<int slot> void stat(Unit& unit, std::string_view cell) { unit.stat.setValue(slot, valueOf<int>(cell)); }
template<class Manager> int indexOf(std::string_view id) {
    auto row = id.empty() ? nullptr : Manager::the().getCommonGameDataById(id);
    return row ? row->index : -1;
}
int types(std::string_view cell) {
    int bits = 0;
    for (auto& name : valueOf<std::vector<std::string>>(cell))
        bits |= getGameDataUnitType(name);
    return bits;
}
constexpr Column<Unit> unitColumns[] = {
    {"name", into<&Unit::name>},
    {"icon_id", into<&Unit::iconId>},
    {"profile_selectable", [](Unit& unit, std::string_view cell) { unit.profileSelectable = valueOf<int>(cell) > 0; }},
    {"portrait_h_ratio", into<&Unit::portraitHRatio>},
    {"sort_order", into<&Unit::sortOrder>},
    {"sprite_id", into<&Unit::spriteId>},
    {"is_spine", into<&Unit::isSpine>},
    {"atlas", into<&Unit::atlas>},
    {"default_skin", into<&Unit::defaultSkin>},
    {"skin_for_sale", into<&Unit::skinForSale>},
    {"demo_skin_state", into<&Unit::demoSkinState>},
    {"sprite_scale", into<&Unit::spriteScale>},
    {"npc_height", into<&Unit::npcHeight>},
    {"puzzle_skill", [](Unit& unit, std::string_view cell) { unit.puzzleSkill = int(valueOf<float>(cell)); }},
    {"thumb_id", into<&Unit::thumbId>},
    {"sex", [](Unit& unit, std::string_view id) { unit.sex = indexOf<vqGameDataSexManager>(id); }},
    {"department", [](Unit& unit, std::string_view id) { unit.department = indexOf<vqGameDataDepartmentManager>(id); }},
    {"default_rank",
     [](Unit& unit, std::string_view id) { unit.defaultRank = indexOf<vqGameDataEmployeeRankManager>(id); }},
    {"default_level", into<&Unit::defaultLevel>},
    {"annual_salary", into<&Unit::annualSalary>},
    {"stat_0", stat<0>},
    {"stat_1", stat<1>},
    {"stat_2", stat<2>},
    {"stat_3", stat<3>},
    {"stat_4", stat<4>},
    {"stat_5", stat<5>},
    {"stage_start_health", stat<Stat::StartHealth>},
    {"stat_attack", stat<Stat::Attack>},
    {"stat_politics", stat<Stat::Politics>},
    {"stat_install_hp", stat<Stat::InstallHp>},
    {"stat_work_hp", stat<Stat::WorkHp>},
    {"stat_recovery_hp", stat<Stat::RecoveryHp>},
    {"stat_recovery_hp_clockout", stat<Stat::HomeRecoveryHp>},
    {"stat_move_speed", stat<Stat::MoveSpeed>},
    {"stat_attack_speed", stat<Stat::AttackSpeed>},
    {"install_cooltime", into<&Unit::installCooltime>},
    {"move_type", [](Unit& unit, std::string_view cell) { unit.moveType = getMoveTypeByString(cell); }},
    {"type", [](Unit& unit, std::string_view cell) { unit.type = types(cell); }},
    {"attack_line_type", into<&Unit::attackLineType>},
    {"ai_type", into<&Unit::aiType>},
    {"drag_in_map", into<&Unit::dragInMap>},
    {"enemy_can_see", into<&Unit::enemyCanSee>},
};

std::string text(const char* key, int number) { return textOf(key + std::to_string(number)); }
std::string lines(const char* key, int number) { return vqStringHelper::replaceEnterCodeToLineFeed(text(key, number)); }
}

vqGameDataUnitWeaponManager::vqGameDataUnitWeaponManager()
    : Table("unit_weapon", weaponColumns) {}

void vqGameDataUnitWeaponManager::rowRead(Weapon& weapon, int row) {
    auto x = getSheetDataIntList(row, "firepos_x"), y = getSheetDataIntList(row, "firepos_y");
    for (size_t i = 0; x.size() == y.size() && i < x.size(); ++i)
        weapon.firePositions.push_back({float(x[i]), float(y[i])});
}

const Weapon& vqGameDataUnitWeaponManager::getUnitSkillData(int index) const {
    static const Weapon none;
    auto row = getCommonGameDataByIndex(index);
    return row ? *row : none;
}

vqGameDataUnitSkillManager::vqGameDataUnitSkillManager()
    : Table("unit_skill", skillColumns) {}

vqGameDataUnitManager::vqGameDataUnitManager()
    : Table("employee", unitColumns) {}

void vqGameDataUnitManager::rowRead(Unit& unit, int row) {
    if (int weapon = getSheetDataInt(row, "weapon_index"); weapon >= 0)
        unit.weapon = vqGameDataUnitWeaponManager::the().getUnitSkillData(weapon);
    for (auto column : {"skill_0", "skill_1", "skill_2", "skill_3"})
        if (int skill = getSheetDataInt(row, column); skill > 0)
            unit.skills.push_back(skill);
}

std::vector<int> vqGameDataUnitManager::getProfileSelectableUnitIndexList() const {
    std::vector<int> list;
    for (auto& unit : *this)
        if (unit.profileSelectable)
            list.push_back(unit.index);
    return list;
}

const Skill* Unit::throwWork() const {
    for (int index : skills)
        if (auto skill = vqGameDataUnitSkillManager::the().getCommonGameDataByIndex(index);
            skill && skill->isThrowWork())
            return skill;
    return nullptr;
}

CVector2<float> Unit::getThrowPosition(const vqGameDataStageDefense& stage, int line) const {
    auto skill = throwWork();
    if (!skill)
        return {-1, -1};
    float x = stage.getSpawnLinePosLD().x + float(DECK_TILE_SIZE.x / 2) +
              stage.getDeckSize().x * (1 + float(skill->value1) * -0.01f);
    return {x, stage.getRandomSpawnPos(line, stage.deckColumns - 1, 0).y};
}

std::string Unit::getUnitName() const { return lines("employee_name_", index); }
std::string Unit::getDescForDefense() const { return lines("desc_employee_defense_", index); }
std::string Unit::getDescForBase() const { return lines("desc_employee_base_", index); }
std::string Unit::getPuzzleSkillDesc() const {
    return puzzleSkill < 0 ? "-" : text("puzzle_skill_effect_", puzzleSkill);
}
std::string Unit::getPuzzleSkillCondition() const {
    return puzzleSkill < 0 ? "-" : text("puzzle_skill_condition_", puzzleSkill);
}
std::string Unit::getStatString(int slot) const {
    return getStatTitle(slot) + " : " + std::to_string(stat.getValue(slot));
}

int getGameDataUnitType(std::string name) {
    vqStringHelper::toLowerCase(name);
    constexpr std::string_view names[] = {"unit", "shield", "cloaking", "find_cloaking", "work", "employee"};
    return gamedata::bitOf(name, names);
}

int getMoveTypeByString(std::string_view list) {
    constexpr std::string_view names[] = {"ground",    "fly",    "fall",     "ladder", "horz",
                                          "water",     "bee",    "angle",    "vert",   "tower_ground",
                                          "tower_air", "spring", "building", "noop",   "line_change"};
    return gamedata::bitsOf(list, names);
}

int getGameObjectSkillId(std::string_view name) {
    return name == "melee" ? Weapon::Melee : name == "bomb" ? Weapon::Bomb : Weapon::NoWeapon;
}
