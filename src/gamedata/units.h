// The people of the game. The battle's units, their weapons and their skills come from the same sheets.
#pragma once
#include "engine/types.h"
#include "gamedata/stat.h"
#include "gamedata/table.h"

struct vqGameDataStageDefense;

struct vqGameObjectSkillData : vqGameDataCommon { // a weapon
    vqGameObjectSkillData() { index = -1; }
    int weaponKind = -1; // see getGameObjectSkillId()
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
    float eyeSight = 99999;
    vqGameObjectSkillData weapon;
    std::vector<int> skills;

    bool isCanAttack() const { return true; }
    float getEyeSight() const { return eyeSight; }
    bool isExistThrowWork() const { return throwWork(); }
    CVector2<float> getThrowPosition(const vqGameDataStageDefense&, int line) const; // (-1, -1): throws nothing
    std::string getUnitName() const;
    std::string getDescForDefense() const;
    std::string getDescForBase() const;
    std::string getPuzzleSkillDesc() const;
    std::string getPuzzleSkillCondition() const;
    std::string getStatString(int slot) const;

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
