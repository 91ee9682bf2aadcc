#include "battle/stage/life_fling_bag.h"
#include "battle/behaviour/carriers.h"
#include "battle/object/effects.h"
#include "engine/lib.h"
#include "maps/game_map_stage.h"

using namespace battle;

vqLifeFlingBag::vqLifeFlingBag() {
    setObjectType(BagObject);
    registry().addObject(this);
}

vqLifeFlingBag* vqLifeFlingBag::make(canvas::Node& parent, Vec2 pos, float heal, bool small) {
    const vqDefaultObject* tower = stageMap().getTower();
    if (!tower)
        return nullptr;
    const Vec2 body = tower->getBodySize();
    const float inside = randomBetween(10, body.x * 0.5f), aside = randomBetween(0, body.y * 0.15f);
    const Vec2 goal = tower->getCenterOnMap() + Vec2{-inside, aside * float(vqLib::getRandomSign())};

    vqLifeFlingBag* bag = parent.add(canvas::build<vqLifeFlingBag>());
    bag->m_heal = heal;
    bag->setPos(pos);
    bag->setDrawPriority(tower->getDrawPriority() - 1);
    bag->setSprite(makeSprite("ammo_44"));
    bag->setScale(randomBetween(95, 105) * 0.01f * (small ? 0.75f : 1));
    const auto flight = std::make_shared<vqMoveToComponent>();
    flight->init(goal, randomBetween(300, 400), 200, false);
    bag->addGameComponent(flight);
    bag->m_triggerDistance = randomBetween(10, 100);
    return bag;
}

void vqLifeFlingBag::update(float dt) {
    vqObject::update(dt);
    const vqDefaultObject* tower = stageMap().getTower();
    if (!tower || getPos().x < tower->getPos().x + m_triggerDistance)
        healAndRemove();
}

void vqLifeFlingBag::healAndRemove() {
    if (vqDefaultObject* tower = isRemoved() ? nullptr : stageMap().getTower())
        tower->heal(m_heal);
    remove();
}
