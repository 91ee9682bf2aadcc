// What an attacker hands to its victims, and what comes of it.
#pragma once
#include "battle/object/commands.h"
#include "battle/object/faction.h"

class vqDefaultObject;

constexpr float CRITICAL_DAMAGE_RATIO = 1.5f;
constexpr float default_stun_duration = 3;
constexpr float second_prisoner_ratio = 0.3f; // in a stage that was cleared before

struct vqDamageData {
    enum Debuff { NoDebuff, Fire, Freeze, LifeBag, Knockback, Disable, LifeBagAndFreeze, Heal };
    enum Magic { NoMagic = -1, FireMagic, IceMagic, DarkMagic };

    int64_t attackerId = battle::noId;
    float damage = 0;
    CVector2<float> attackerPos{}, hitPos{};
    float weaponValue = 0;
    float criticalPercent = 0;
    int debuffType = NoDebuff; // only a hit with magic damage carries it
    int magicType = NoMagic;
    float magicDamage = 0;
    bool hitEffectFlag = false, spareFlag = false;
    float powerMultiplier = 1;
    bool smallBag = false;
    float prisonerPercent = 0;
    float debuffDuration = -1;
    float magicMissPercent = 0;
    float bagPercent = 0; // of the damage, which flies to the tower as health
};

struct vqDamageResult {
    float damage = 0, magicDamage = 0;
    CVector2<float> attackerPos{}, hitPos{};
    bool critical = false;
};

struct vqSendDamageResult {
    vqDefaultObject* target = nullptr;
    vqDamageResult result;
};

namespace battle {

using Hits = std::vector<vqSendDamageResult>;

// Which lines an attack reaches, seen from the attacker's own.
enum AttackLine { AnyLine = -1, OwnLine = 1, OwnAndUpperLine = 2, NeighbourLines = 3, AllLines = 5 };

struct Splash { // whom a hit reaches around its place
    vqFactionForSearch faction{};
    float range = 0;
    int targetCount = -1; // below 1: all
    int attackLineType = AnyLine, line = -1;
    vqDefaultObject* attacker = nullptr; // of those who were not aimed at
    bool showBoom = false;
};

// What a weapon's "additional" does to those whom it hit: "debuff_stun;1.5".
void doAdditionalAction(const std::string& action, const Hits& hits);
}

bool isValidAttackLine(int attackLineType, int line, const vqDefaultObject* target);
