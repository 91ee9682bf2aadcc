/*
 * About ten times a second, looks for opponents around its owner's body, ends the cloaking of
 * those who have it and shows a flash on each.
 */
#include "battle/arsenal/action_component_find_cloaking.h"
#include "battle/object/effects.h"

using namespace battle;

void vqActionComponentFindCloaking::checkAndFindCloakingEnemy(float dt) {
    if (!hasRunOut(m_untilSearch -= dt))
        return;
    m_untilSearch = 0.1f;
    const vqRect<float> body = moved(owner().getBodyRect(), owner().getPos());
    // A fifth of the body is added on each side: a body 100 wide searches a strip 140 wide.
    const Vec2 more = owner().getBodySize() * 0.2f;
    m_near.clear();
    registry().findBasisObjects(
        {.area = vqRect<float>{body.x1 - more.x, body.y1 - more.y, body.x2 + more.x, body.y2 + more.y},
         .faction = owner().getOpponents(),
         .needReceiveDamage = false,
         .needVisible = false},
        m_near);
    for (vqDefaultObject* other : m_near)
        if (other->isCloackingMode()) {
            other->setCloakingMode(false);
            flash(*other, "effect_2", other->getCenterPos(), onBodyHeight);
        }
}
