#pragma once
#include "battle/object/default_object.h"

inline bool g_isUseAmmo = true;                              // weapons that need ammunition don't fire: there is none
inline bool g_useMainWeapon = false, g_useSubWeapon = false; // spare; fired in this stage

struct vqWeaponData {
    vqGameDataUnit unit; // its weapon tells the projectiles and the area
    std::string icon;
    bool autoAttack = false; // it fires on while the finger is down
    std::string kind;        // "prison" adds the extra chance to the prisoner percent
    float prisonerPercent = 0;
    std::string fireSound, useEffect;
    int requiredAmmo = 0;
    float weaponValue = 0;
    float extraChance = 0; // in percent; each kind has its own use for it

    // Weapons have no strength of their own: only the gun hurts, with its tower's.
    float getDamage() const { return 0; }
    float getDebuffDuration() const { return 0; }
};

// The player's own attack: the tower fires at the place that he touches. Its owner outlives it.
class vqWeapon {
public:
    using Vec2 = canvas::Vec2;
    virtual ~vqWeapon() = default;
    virtual void initWeapon(const vqWeaponData&, vqDefaultObject& owner);
    virtual void update(float dt);
    void setStopUpdate(bool on) { m_stopped = on; }       // spare
    void setSlot(int slot) { m_slot = slot; }             // an odd one throws its projectiles the other way
    void setUseCooltime(bool on) { m_usesCooltime = on; } // spare
    const vqWeaponData& getWeaponData() const { return m_data; }
    vqDefaultObject& getOwner() const { return *m_owner; }

    void onTouchBegan(const canvas::Touch&);
    void onTouchMoved(const canvas::Touch&);
    void onTouchEnded(const canvas::Touch&);
    void deselectWeapon() { m_firing = false; }                       // spare
    virtual void useWeapon(Vec2) {}                                   // of spells, which need no finger on the field
    void attackEnemy(Vec2 pos, vqDefaultObject* target, bool direct); // direct: without sound and cooldown
    bool eatItem(Vec2 pos);                                           // false: there is none
    bool hitTouchableObject(Vec2 pos);                                // spare

    bool isCanFire(bool checkAmmo, bool checkCooldown) const;
    float getCooltime() const { return m_owner->getCooltime(); }
    float getRemainCooltime() const { return m_cooltime; }
    void useCooltime() { m_cooltime = getCooltime(); }
    void resetCooltime() { m_cooltime = 0; }

protected:
    void doFire(vqDefaultObject* target, Vec2 pos);
    void castAt(Vec2 pos); // when it is ready
    virtual void doSendDamage(vqDefaultObject* target, Vec2 pos);
    virtual vqDamageData makeDamageData(Vec2 pos) const;
    virtual void showUseEffect(Vec2 pos);
    battle::Hits sendDamageToTarget(vqDefaultObject* target, Vec2 pos);
    vqDamageData plainDamage(Vec2 pos) const; // without debuff and prisoners
    float prisonerRatio() const;
    const vqGameObjectSkillData& skill() const { return m_data.unit.weapon; }
    static constexpr vqFactionForSearch getTargetFaction() { return {battle::Team, true}; }

    Vec2 m_aim;
    int m_slot = -1;
    bool m_firing = false, m_stopped = false;
    bool m_heroPosePending = false; // for a kind that lets the hero on the tower strike a pose

private:
    Vec2 placeOf(const canvas::Touch&) const;
    bool isTowerReady() const;
    void updateForHero();
    void touchObjects(Vec2 pos);
    void clickAction(Vec2 pos);

    vqWeaponData m_data;
    vqDefaultObject* m_owner = nullptr;
    float m_cooltime = 0;
    bool m_usesCooltime = true;
};

// A count below 0 is not shown.
canvas::Ptr<canvas::Node> makeWeaponIcon(const vqWeaponData&, int level, int count, bool showLevel, bool grey = false);
