#include "battle/arsenal/weapon_kinds.h"
#include "battle/object/effects.h"
#include "canvas/app.h"
#include "engine/lib.h"
#include "maps/game_map_stage.h"

using namespace battle;

void vqWeaponFillMagic::showUseEffect(Vec2 pos) {
    constexpr float drawnHeight = 512;
    const auto sprite = makeSprite(getWeaponData().useEffect);
    if (!sprite)
        return;
    sprite->setPosition({stageMap().getScreenPosByMapPos(pos).x, 0});
    sprite->setScale(canvas::app::window().y / drawnHeight);
    sprite->setSelfRemoveWhenEndAnimation(true);
    stageMap().parent()->add(sprite, 2);
}

void vqWeaponStun::doSendDamage(vqDefaultObject*, Vec2 pos) {
    for (const vqSendDamageResult& hit : sendDamageToTarget(nullptr, pos))
        if (hit.result.damage > 0 && vqLib::isMatchProbabilityFloat(getWeaponData().extraChance))
            hit.target->send(CMD_STUN, getWeaponData().getDebuffDuration());
}
