#include "battle/object/default_object.h"
#include "battle/behaviour/ai_bomb.h"
#include "battle/behaviour/debuffs.h"
#include "battle/behaviour/game_object_skill_kinds.h"
#include "battle/behaviour/move_kinds.h"
#include "battle/behaviour/move_tower.h"
#include "battle/object/boss_health_component.h"
#include "battle/object/effects.h"
#include "battle/object/object_hp_info.h"
#include "battle/object/sketch.h"
#include "battle/stage/stage_progress_defense.h"
#include "engine/animation_sprite.h"
#include "engine/lib.h"
#include "engine/sprite_list.h"
#include "maps/game_map_stage.h"
#include "progress/save.h"

using namespace battle;
using Unit = vqGameDataUnit;

vqDefaultObject::vqDefaultObject()
    : m_registry(registry()) {
    setObjectType(UnitObject);
    m_registry.addObject(this);
}

vqDefaultObject::~vqDefaultObject() = default;

// --- coming into being ---

void vqDefaultObject::initObject(const Unit& unit, int faction, Vec2 pos, bool tower, bool hatchery) {
    m_tower = tower;
    m_hatchery = hatchery;
    m_data = unit;
    updateDebuffValue();
    if (unit.remainAliveTime > 0)
        m_remainAlive = unit.remainAliveTime;
    if (!(unit.spriteScale > 0))
        complain("unit " + std::to_string(unit.index) + " has no sprite_scale");
    setScale(unit.spriteScale > 0 ? unit.spriteScale : 1);
    setPos(pos);
    m_spawnPos = pos;
    setFaction(faction);

    if (tower)
        initTowerSprite();
    else if (!hatchery)
        initSprite();
    m_moveDir = {faction == Enemy ? -1.f : 1.f, 0};
    face(m_moveDir);
    if (getSprite())
        m_body = getSprite()->getCollisionRect({}, scale().x);
    m_posedInStep.reset();
    m_health = m_maxHealth = float(m_stat.getValue(0));

    addComponent<vqObjectHpInfo>().initComponent();
    initSkill();
    addMoveComponent();
    addAiComponent();
    doSeeMe();
    m_registry.sendMessage(command(CMD_SPAWN_OPPONENT, getUniqueId()), getOpponentFaction(faction));
    if (faction == Team && isUnit())
        addComponent<vqDebuffWorkHp>("debuff_work_hp").init(vqDebuff::forEver, "", 1);
    send(CMD_INIT_DONE);
}

void vqDefaultObject::initSprite() {
    constexpr int worksWhileHeWalks = 4; // the index of one unit
    const Figure figure = makeFigure(m_data);
    setSprite(figure.sprite);
    if (!m_data.isSpine)
        m_states = {"wait", "run", "death"};
    else {
        const char* walk = isWork() ? "Run" : m_data.index == worksWhileHeWalks ? "Work" : "Move";
        m_states = {walk, walk, ""};
        if (m_faction == Team &&
            getSkillData().weaponKind == vqGameObjectSkillData::Melee) { // a blast hides the others
            m_states.dead = "Fall";
            m_data.deadSound = "sound/snd_battle_fall";
        }
        showWaitState(); // also without a mind that would ask for it
    }
    if (!m_data.deadSpriteState.empty())
        m_states.dead = m_data.deadSpriteState;
}

void vqDefaultObject::initTowerSprite() {
    if (const auto back = makeSprite("tower_back_0")) {
        setSprite(back);
        addSprite(*back, "tower_front_0", {}, 1);
    }
    if (const auto weapon = makeSprite("tower_weapon_0")) {
        weapon->setPosition({26, 246});
        addDefaultObjectSprite(TowerWeaponSprite, stageMap().add(weapon, getNpcFlyDrawPriority(getPos()) - 1));
    }
}

void vqDefaultObject::initSkill() {
    const int kind = getSkillData().weaponKind;
    if (kind == vqGameObjectSkillData::Melee)
        m_skill = std::make_unique<vqGameObjectSkillMelee>(*this);
    else if (kind == vqGameObjectSkillData::Bomb)
        m_skill = std::make_unique<vqGameObjectSkillBomb>(*this);
    else
        return;
    m_skill->setSkillType(kind);
    if (m_faction == Team)
        m_skill->setNeedToMoveAttackPos(false);
}

void vqDefaultObject::addMoveComponent() {
    if (hasMoveType(Unit::Fall))
        m_move = std::make_shared<vqMoveComponentFall>();
    else if (hasMoveType(Unit::Bee))
        m_move = std::make_shared<vqMoveComponentBee>();
    else if (hasMoveType(Unit::Spring))
        m_move = std::make_shared<vqMoveComponentSpring>();
    else if (hasMoveType(Unit::TowerGround)) {
        m_move = std::make_shared<vqMoveComponentTowerGround>();
        m_move->stop();
    } else if (hasMoveType(Unit::TowerAir))
        m_move = std::make_shared<vqMoveComponentTowerAir>();
    else if (hasMoveType(Unit::Building | Unit::Noop))
        m_move = std::make_shared<vqMoveComponentNoop>();
    else if (hasMoveType(Unit::Ground | Unit::Fly))
        m_move = std::make_shared<vqMoveComponent>();
    else
        return;
    m_move->setNeedUpdateSpriteAngle(hasMoveType(Unit::Angle));
    addGameComponent(m_move);
    m_move->firstInit();
}

void vqDefaultObject::addAiComponent() {
    const std::string& type = m_data.aiType;
    if (type == "ai_bomb")
        m_ai = std::make_shared<vqAiBomb>();
    else if (type == "ai_none")
        m_ai = std::make_shared<vqAiNone>();
    else if (type == "ai_normal" || type == "cave_normal")
        m_ai = std::make_shared<vqAiBase>();
    else {
        if (!type.empty() && type != "rescue")
            complain("there is no ai_type " + type);
        return;
    }
    if (type == "cave_normal")
        m_receiveDamageRatio = 0;
    addGameComponent(m_ai);
    m_ai->setAiState(AI_STATE_INIT);
}

void vqDefaultObject::setFaction(int faction) {
    m_faction = faction;
    m_registry.setObjectFaction(this);
}

void vqDefaultObject::setBoss(bool on) {
    m_boss = on;
    if (on)
        addComponent<vqBossHealthComponent>().initComponent();
}

// --- each step ---

void vqDefaultObject::update(float dt) {
    vqObject::update(dt);
    updateHitEffect(dt);
    if (m_died)
        return updateDead(dt);
    checkRemainAliveTimeAndDead(dt);
    if (!isCanAction())
        return;
    updateDrawPriority(false);
    if (m_berserk)
        killFrontEnemiesForBerserk(false);
    checkStageLines();
}

void vqDefaultObject::updateDead(float dt) {
    constexpr float longestDeath = 5;
    if (m_tower || isRemoved() || ((m_deadFor += dt) <= longestDeath && !isEndAnimation()))
        return;
    if (m_faction == Team)
        showVanishing();
    send(CMD_REMOVE);
}

void vqDefaultObject::withdrawFromContainerBelt() {
    showVanishing();
    remove();
}

void vqDefaultObject::checkRemainAliveTimeAndDead(float dt) {
    if (!m_remainAlive || !hasRunOut(*m_remainAlive -= dt))
        return;
    m_remainAlive.reset();
    send(CMD_DEAD);
}

void vqDefaultObject::checkStageLines() {
    if (m_faction == Enemy && getPos().x <= deck().getSpawnLinePosLD().x) {
        rules().stageFail();
        send(CMD_FORCE_WAIT, vqAiBase::forEver);
    } else if (m_faction == Team && getPos().x >= deck().getSpawnLinePosRD().x) {
        send(CMD_WITHDRAW_FROM_FIELD);
        withdrawFromContainerBelt();
    }
}

void vqDefaultObject::updateDrawPriority(bool force) {
    constexpr int towerBehind = 0x640000;
    if (!force && m_ai && !m_ai->isNeedUpdateNpcDrawPriority())
        return;
    setDrawPriority(m_hatchery ? getNpcFlyDrawPriority(getPos()) - 1
                    : m_tower  ? std::max(getNpcNormalDrawPriority(getPos()) - towerBehind, roomHeight + 1)
                               : getNpcDrawPriority(*this, getPos()));
}

void vqDefaultObject::paint(canvas::Painter& painter) {
    vqObject::paint(painter);
    if (getSprite() && isSwitchedOn(vqSave::ShowsBodies))
        sketchBox(painter, getSprite()->getCollisionRect({}, 1), {1, 0, 0, 1});
}

canvas::Rect vqDefaultObject::ink() const { return anywhere; }

// --- debuffs ---

Bonus& Bonus::operator+=(const Bonus& more) {
    powerRatio += more.powerRatio;
    moveSpeedRatio += more.moveSpeedRatio;
    defenseProbability += more.defenseProbability;
    healthRatio += more.healthRatio;
    receiveDamageRatio += more.receiveDamageRatio;
    receiveDamageValue += more.receiveDamageValue;
    statRatio += more.statRatio;
    statValue += more.statValue;
    starTimePoint += more.starTimePoint;
    breakSubWeapon |= more.breakSubWeapon;
    breakRadar |= more.breakRadar;
    disturbTouch |= more.disturbTouch;
    mirrorTouch |= more.mirrorTouch;
    canAction &= more.canAction;
    return *this;
}

void vqDefaultObject::addGameComponent(std::shared_ptr<vqObjectComponent> component, bool replace) {
    if (!component || (!replace && (getDebuff(component->getName()) || isExistGameComponent(component->getName()))))
        return;
    vqObject::addGameComponent(component, replace);
    if (auto debuff = std::dynamic_pointer_cast<vqDebuff>(component)) {
        m_debuffs.push_back(std::move(debuff));
        updateDebuffValue();
    }
}

void vqDefaultObject::removeGameComponent(std::string_view name, bool now) {
    const auto found = std::ranges::find(m_debuffs, name, [](auto& one) -> std::string_view { return one->getName(); });
    const std::shared_ptr<vqDebuff> debuff = found == m_debuffs.end() ? nullptr : *found;
    if (!debuff && !isExistGameComponent(name))
        return;
    std::erase(m_debuffs, debuff);
    updateDebuffValue();
    if (debuff)
        debuff->end();
    vqObject::removeGameComponent(name, now);
}

vqDebuff* vqDefaultObject::getDebuff(std::string_view name) const {
    for (const auto& debuff : m_debuffs)
        if (debuff->getName() == name)
            return debuff.get();
    return nullptr;
}

void vqDefaultObject::updateDebuffValue() {
    constexpr float leastHealthRatio = -0.9999999f;
    m_bonus = {};
    m_debuffUserType = 0;
    for (const auto& debuff : m_debuffs) {
        m_bonus += debuff->bonus;
        m_debuffUserType |= debuff->getComponentUserType();
    }
    m_bonus.healthRatio = std::max(m_bonus.healthRatio, leastHealthRatio);
    for (int slot = 0; slot < vqGameDataStat::most; ++slot) {
        const double value = (1 + m_bonus.statRatio.getValue(slot) * 0.01) * m_data.stat.getValue(slot) +
                             m_bonus.statValue.getValue(slot);
        m_stat.setValue(slot, int(std::clamp<double>(value, INT32_MIN, INT32_MAX)));
    }
    const bool could = isCanAction();
    m_canAction = m_bonus.canAction;
    if (could == isCanAction())
        return;
    send(CMD_ACTION_STATE_CHANGED);
    if (could)
        send(CMD_ACTION_DISABLED);
}

// --- what it can do ---

namespace {
float perSecond(float stat) { return stat / vqStageTime::realSecondsOfAMinute * 0.001f; } // sheets count in game time
}

float vqDefaultObject::getCooltime() const { return perSecond(float(m_stat.getValue(vqGameDataStat::AttackSpeed))); }

float vqDefaultObject::getMoveSpeed() const {
    return m_moveSpeedRatio *
           perSecond(float(m_stat.getValue(vqGameDataStat::MoveSpeed)) * (1 + m_bonus.moveSpeedRatio));
}

float vqDefaultObject::getRealAttackDuration(bool fixed) const {
    const auto* list = dynamic_cast<vqVwSpriteList*>(getSprite());
    const auto* attack = list ? dynamic_cast<vqVwAnimationSprite*>(list->getSprite("attack")) : nullptr;
    return getGameObjectSkillInterval(fixed) + (attack ? attack->getDuration() : 0);
}

std::vector<std::string> vqDefaultObject::getAiActionParam1() const {
    return vqLib::Tokenize(m_data.aiActionParam1, ";");
}
std::vector<std::string> vqDefaultObject::getAiActionParam2() const {
    return vqLib::Tokenize(m_data.aiActionParam2, ";");
}

int vqDefaultObject::getSeeEnemyCheckDir() const {
    return m_data.seeEnemyDir != 1 ? 0 : m_faction == Team ? Search::NotLeft : Search::NotRight;
}

bool vqDefaultObject::isInAttack() const { return m_ai && m_ai->isInAttack(); }

// --- its picture ---

void vqDefaultObject::setSpriteState(std::string_view name, bool loop) {
    vqVwSpriteCommon* sprite = getSprite();
    if (!sprite || name.empty())
        return;
    if (m_data.isSpine && !m_tower) {
        sprite->setSpriteState(name, loop);
        sprite->setAnimationRatio(m_animationRatio);
    } else if (sprite->isSpriteList() && static_cast<vqVwSpriteList*>(sprite)->isExistSpriteState(name))
        sprite->setSpriteState(name);
    else
        complain("sprite " + m_data.spriteId + " has no state " + std::string(name));
}

void vqDefaultObject::restartSpriteState(std::string_view name, bool loop) {
    setSpriteState(name, loop);
    if (vqVwSpriteCommon* sprite = getSprite()) {
        sprite->resetAnimation();
        sprite->setAnimationRatio(m_animationRatio);
    }
}

// The nearer to the left edge, the more desperate the pose.
std::string_view vqDefaultObject::getGameObjectSkillAttackSpriteState() const {
    if (!m_data.isSpine)
        return "attack";
    if (!getSkillData().attackSpriteState.empty())
        return getSkillData().attackSpriteState;
    const int column = deck().getDeckTilePos(getPos()).x, columns = deck().deckColumns;
    return column >= columns / 2 ? "Work" : column >= columns * 30 / 100 ? "Defence_1" : "Defence_2";
}

void vqDefaultObject::setAnimationRatio(float speed) {
    m_animationRatio = speed;
    if (getSprite())
        getSprite()->setAnimationRatio(speed);
}

void vqDefaultObject::setSpriteAngle(float degrees) {
    if (getSprite())
        getSprite()->getThisNode()->setAngle(degrees);
}

void vqDefaultObject::setCloakingMode(bool on) {
    m_cloaking = on;
    if (getSprite())
        getSprite()->setAlpha(on ? 0.5f : 1);
}

void vqDefaultObject::setSeeDir(Vec2 dir) {
    if (m_data.seeEnemyDir == 0)
        face(dir);
}

void vqDefaultObject::face(Vec2 dir) {
    m_seeDir = dir;
    if (getSprite() && dir.x != 0)
        getSprite()->setFlipX(dir.x > 0); // the art looks to the left
}

vqVwSprite* vqDefaultObject::getDefaultObjectSprite(int slot) const {
    const auto found = m_sprites.find(slot);
    return found == m_sprites.end() ? nullptr : found->second.get();
}
