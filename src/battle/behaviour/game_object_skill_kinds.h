#pragma once
#include "battle/behaviour/game_object_skill.h"

class vqGameObjectSkillMelee : public vqGameObjectSkill { // strikes whomever its range and target types pick
public:
    explicit vqGameObjectSkillMelee(vqDefaultObject& owner);
    bool isCanAttack(const vqDefaultObject* target) const override;
    Vec2 getValidAttackPos(const vqDefaultObject& target) override;

private:
    bool doSendDamage(vqDefaultObject*, int) override;
};

class vqGameObjectSkillBomb : public vqGameObjectSkill { // never strikes: its object bursts on contact
public:
    using vqGameObjectSkill::vqGameObjectSkill;
    bool isCanAttack(const vqDefaultObject*) const override { return false; }
    Vec2 getValidAttackPos(const vqDefaultObject& target) override;

private:
    bool doSendDamage(vqDefaultObject*, int) override { return false; }
};
