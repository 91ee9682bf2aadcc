#pragma once
#include "battle/object/default_object.h"

// How an object attacks: it waits, then casts, and each attack frame of the cast is a hit. The mind starts the casts.
class vqGameObjectSkill {
public:
    using Vec2 = canvas::Vec2;
    enum State { Waiting, Casting, Suspended };

    explicit vqGameObjectSkill(vqDefaultObject& owner)
        : m_owner(owner) {}
    virtual ~vqGameObjectSkill() = default;
    void setSkillType(int weaponKind);
    int getSkillType() const { return m_type; } // spare

    void update(float dt);
    void castSkill(int64_t targetId);
    void setAiState(int state); // it follows the mind
    void setSkillState(State);
    bool isEndCasting() const { return m_endCasting; }
    bool isEndSkillWaiting() const { return m_endWaiting; }
    void forceEndSkillWaiting() { m_waited = m_owner.getGameObjectSkillInterval(m_firstAttack); } // spare

    bool isExistAttackableEnemy() const { return !attackable().empty(); }
    virtual bool isCanAttack(const vqDefaultObject* target) const;
    bool isValidAttackTarget(const vqDefaultObject* target) const;
    vqDefaultObject* getTarget() const { return battle::registry().getAliveObject(m_targetId); }
    vqFactionForSearch getTargetFaction() const { return m_owner.getOpponents(); }
    float getMinAttackDistance(const vqDefaultObject& target) const;

    virtual Vec2 getValidAttackPos(const vqDefaultObject& target); // where to stand for it
    Vec2 getCommonValidAttackPos(const vqDefaultObject& target, float minPercent, float maxPercent, bool airHeight);
    bool isNeedToMoveAttackPos() const { return m_needsAttackPos; }
    void setNeedToMoveAttackPos(bool on) { m_needsAttackPos = on; }

    vqDamageData makeDamageData(const vqDefaultObject* target) const;
    // Without a height, an effect lies just above its object.
    battle::Hits sendDamageToTarget(const battle::Objects& targets, std::optional<Vec2> hitPos,
                                    bool effectPerTarget = false, std::optional<int> z = {});
    void attackTarget(vqDefaultObject* target); // spare
    void doAdditionalAction(const battle::Hits&) const;
    void playAttackSound() const { battle::playSound(data().attackSound); }

protected:
    virtual bool doSendDamage(vqDefaultObject* target, int hitIndex) = 0; // false: this kind strikes nobody
    const vqGameObjectSkillData& data() const { return m_owner.getSkillData(); }
    const battle::Objects& attackable() const;

    vqDefaultObject& m_owner;

private:
    void updateSkillCast();
    void doSkill();
    float pickAttackHeight(const vqDefaultObject& target, bool airHeight) const;

    int m_type = vqGameObjectSkillData::NoWeapon;
    State m_state = Waiting;
    bool m_endWaiting = false, m_endCasting = false, m_firstAttack = true, m_needsAttackPos = false;
    float m_waited = 0;
    size_t m_hits = 0; // of this cast
    int64_t m_targetId = battle::noId;
};
