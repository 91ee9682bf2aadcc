#pragma once
#include "battle/object/unit_component.h"

// Uncovers the cloaked opponents who come close to its object.
class vqActionComponentFindCloaking : public battle::UnitComponent {
public:
    vqActionComponentFindCloaking()
        : UnitComponent("find_cloaking", battle::MindQueue) {}
    void update(float dt) override { checkAndFindCloakingEnemy(dt); }
    void checkAndFindCloakingEnemy(float dt);

private:
    float m_untilSearch = 0;
    battle::Objects m_near;
};
