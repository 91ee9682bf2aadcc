// The people of the game. The battle's units, their weapons and their skills come from the same sheets.
#pragma once
#include "engine/types.h"
#include "gamedata/stat.h"
#include "gamedata/table.h"

struct vqGameDataStageDefense;

struct vqGameObjectSkillData : vqGameDataCommon { // a weapon
    vqGameObjectSkillData() { index = -1; }
    enum Kind { NoWeapon = -1, Melee, Bomb };
    int weaponKind = NoWeapon;
    std::string param1, additional;
    int rangeType = -1, targetType = -1;
    float skillRange = 0, damageRange = 0;
    int damageTargetCount = 0;
    std::string attackSpriteState = "attack";
    std::vector<int> attackFrames;
    std::vector<CVector2<float>> firePositions;
    std::string projectileId;
    float projectileSpeed = 0, projectileDrawPriority = -1;
    int projectileMove = 0;
    float projectileFirstAngle = 0, projectileFirstAngleKeep = -1, projectileParam1 = -1, projectileParam2 = -1;
    std::string projectileBoomSound, skillEffect, attackSound;

    // No column fills these.
    std::string param2, projectileBoomOption, projectileParam1Text;
    float knockbackRequirement = 0; // above 0: only for targets that can be knocked back
    int debuffType = 0, magicType = -1;
    float debuffDuration = -1, magicMissPercent = 0, magicDamage = 0;
    int projectileCount = 1; // -1: one for each enemy in sight
};

class vqGameDataUnitWeaponManager : public gamedata::Table<vqGameObjectSkillData>,
                                    public vqSingleton<vqGameDataUnitWeaponManager> {
public:
    vqGameDataUnitWeaponManager();
    const vqGameObjectSkillData& getUnitSkillData(int index) const; // no weapon where the sheet has none

private:
    void rowRead(vqGameObjectSkillData&, int row) override;
};

struct vqGameDataUnitSkill : vqGameDataCommon {
    int range = 0, target = 0, probCondition = 0, prob = 0, persistancy = 0, effectIndex = 0;
    int value0 = 0, value1 = 0, value2 = 0;

    bool isThrowWork() const { return effectIndex == 18; } // value1 is how far, in percent of the deck
};

class vqGameDataUnitSkillManager : public gamedata::Table<vqGameDataUnitSkill>,
                                   public vqSingleton<vqGameDataUnitSkillManager> {
public:
    vqGameDataUnitSkillManager();
};

struct vqGameDataUnit : vqGameDataCommon {
    enum Type { Unit = 1, Shield = 2, Cloaking = 4, FindCloaking = 8, Work = 16, Employee = 32 };
    enum Move {
        Ground = 0x1,
        Fly = 0x2,
        Fall = 0x4,
        Ladder = 0x8,
        Horizontal = 0x10,
        Water = 0x20,
        Bee = 0x40,
        Angle = 0x80, // the picture turns to where it goes
        Vertical = 0x100,
        TowerGround = 0x200,
        TowerAir = 0x400,
        Spring = 0x800,
        Building = 0x1000,
        Noop = 0x2000,
        LineChange = 0x4000
    };

    std::string name, iconId, thumbId;
    bool profileSelectable = false;
    float portraitHRatio = 1;
    int sortOrder = 0;
    std::string spriteId; // with isSpine the name of a skeleton
    bool isSpine = false;
    std::string atlas, defaultSkin, demoSkinState;
    std::vector<std::string> skinForSale;
    float spriteScale = 1, npcHeight = 100;
    int puzzleSkill = -1;                                               // below 0: none
    int sex = -1, department = -1, defaultRank = -1, defaultLevel = -1; // rows of their sheets; -1: unknown
    int64_t annualSalary = 0;
    vqGameDataStat stat{vqGameDataStat::most};
    float installCooltime = 0;
    int moveType = 0, type = 0; // bits
    int attackLineType = -1;
    std::string aiType;
    bool dragInMap = false, enemyCanSee = false;
    vqGameObjectSkillData weapon;
    std::vector<int> skills;

    // For the battle; no column fills these.
    float eyeSight = 99999;
    float remainAliveTime = 0;      // above 0: it dies after so many seconds
    std::string seeMe, seeMeChance; // "see_me" and two percents, or "global_debuff" and the name of one
    bool canReceiveDamage = true;
    int seeEnemyDir = 1; // 0: it may turn round
    float prisonerPercent = 0, stunResistPercent = 0, knockbackResistPercent = 0;
    float ratioDamagePercent = 100; // of its health, taken by a shot of the kind "ratio"
    int aiActionType = 0;           // bits
    std::string aiActionParam1, aiActionParam2;
    std::vector<int> attackPriority;
    float fixedAttackInterval = 0; // seconds before the first attack
    bool keepMovingWhileAttacking = false;
    float knockbackSpeed = 0, knockbackDistance = 0;
    std::string touchType, appearTarget;
    int touchCount = 0;
    std::string deadEffect, deadSound, deadSpriteState, hitSpriteState, hitEffect;

    bool isCanAttack() const { return true; }
    float getEyeSight() const { return eyeSight; }
    bool isExistThrowWork() const { return throwWork(); }
    CVector2<float> getThrowPosition(const vqGameDataStageDefense&, int line) const; // (-1, -1): throws nothing
    std::string getUnitName() const;
    std::string getDescForDefense() const;
    std::string getDescForBase() const; // spare
    std::string getPuzzleSkillDesc() const;
    std::string getPuzzleSkillCondition() const;
    std::string getStatString(int slot) const; // spare

private:
    const vqGameDataUnitSkill* throwWork() const;
};

class vqGameDataUnitManager : public gamedata::Table<vqGameDataUnit>, public vqSingleton<vqGameDataUnitManager> {
public:
    vqGameDataUnitManager(); // to be read after sexes, departments, ranks and weapons
    std::vector<int> getProfileSelectableUnitIndexList() const;

private:
    void rowRead(vqGameDataUnit&, int row) override;
};

int getGameDataUnitType(std::string name);      // 0: unknown
int getMoveTypeByString(std::string_view list); // names with ";" between them
int getGameObjectSkillId(std::string_view name);
