#include "devtools/battle_ground.h"
#include "battle/arsenal/weapon.h"
#include "battle/stage/stage_progress_defense.h"

using namespace battle;
using namespace canvas;

namespace devtools {
namespace {
class EndlessRules : public vqStageProgressDefense {
    void stageClear() override {}
    void stageFail() override {}
};
}

BattleGround::BattleGround() = default;
BattleGround::~BattleGround() = default;

BattleGround* BattleGround::make(Node& parent, End end, const vqGameDataStageDefense& stage,
                                 std::vector<vqGameDataStageDefenseWork> works) {
    BattleGround* ground = parent.add(build<BattleGround>(), 1);
    Ptr<vqStageProgressDefense> driver = build<vqStageProgressDefense>();
    if (end == End::Never)
        driver = build<EndlessRules>();
    ground->add(driver)->initStage(stage, std::move(works));
    ground->initGameMapStage();
    return ground;
}

void BattleGround::initGameMapStage() {
    initStageBg();
    initDeck();
    for (const Ptr<Node>& child : children())
        m_furniture.push_back(child.get());
    const auto toWeapon = [this](void (vqWeapon::*answer)(const Touch&)) {
        return [=, this](const Touch& touch) {
            if (m_weapon && m_tower)
                (*m_weapon.*answer)(touch);
            return true;
        };
    };
    listen(Finger{toWeapon(&vqWeapon::onTouchBegan), toWeapon(&vqWeapon::onTouchMoved),
                  toWeapon(&vqWeapon::onTouchEnded)});
}

void BattleGround::update(float dt) {
    vqGameMapStageDefense::update(dt);
    if (m_weapon && m_tower)
        m_weapon->update(dt);
}

void BattleGround::sweep() {
    m_weapon.reset();
    m_tower = nullptr;
    getAppObjectManager().removeAllObject();
    for (const Ptr<Node>& child : std::vector(children().begin(), children().end()))
        if (!std::ranges::count(m_furniture, child.get()))
            child->leave();
    setPosition({});
}

vqDefaultObject& BattleGround::add(const vqGameDataUnit& unit, int faction, int column, int line) {
    vqDefaultObject& object = *rules().createNpc(unit, faction, deck().getInstallSpawnPos(line, column));
    object.setCurrentLine(line);
    return object;
}

vqDefaultObject& BattleGround::addTower(int moveType) {
    vqGameDataUnit unit;
    unit.moveType = moveType;
    unit.enemyCanSee = true;
    unit.deadSound = "sound/snd_bomb";
    unit.stat.setValue(0, 1000);
    unit.stat.setValue(vqGameDataStat::Attack, 40);
    unit.stat.setValue(vqGameDataStat::AttackSpeed, 25);
    unit.stat.setValue(vqGameDataStat::MoveSpeed, moveType == vqGameDataUnit::TowerGround ? 60000 : 4000);
    if (m_tower)
        m_tower->remove();
    vqDefaultObject& tower = *rules().createNpc(unit, Team, {320, 378}, {.tower = true});
    tower.setCurrentLine(2);
    if (vqVwSprite* barrel = tower.getDefaultObjectSprite(vqDefaultObject::TowerWeaponSprite))
        tower.add(Ptr<Node>(barrel), 2); // its place is meant for a tower at the map's corner
    m_tower = &tower;
    return tower;
}

vqWeapon& BattleGround::arm(std::unique_ptr<vqWeapon> weapon) { return *(m_weapon = std::move(weapon)); }
}
