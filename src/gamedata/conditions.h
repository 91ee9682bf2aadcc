// What the player's company must have or have done. Conditions stand in numbered sets.
#pragma once
#include "gamedata/organisation.h"

struct vqGameDataRequireCondition : vqGameDataCommon {
    enum Kind {
        Never = 1000,
        RankFrom,
        RankTo,
        Department,
        Stat,
        Sex,
        Always = 2000,
        Made,
        Sold,
        MadeOfLevel,
        SoldOfLevel
    };
    std::string condition; // the name of the kind, which is the index
};

class vqGameDataRequireConditionManager : public gamedata::Table<vqGameDataRequireCondition>,
                                          public vqSingleton<vqGameDataRequireConditionManager> {
public:
    vqGameDataRequireConditionManager();
    int getRequireConditionByConditionId(std::string_view name) const; // -1: no such kind
};

struct vqGameDataRequireConditionUnit : vqGameDataCommon {
    using Employees = std::span<const int64_t>; // by their place in the inventory
    std::string condition;
    std::array<std::string, 3> params; // whose or which, how many, unused

    int getParamNumber(int i) const;
    // The row that the first parameter names; null when there is none.
    const vqGameDataDepartment* getGameDataDepartment() const;
    const vqGameDataSex* getGameDataSex() const;
    const vqGameDataEmployeeRank* getGameDataEmployeeRank() const; // spare

    int getProgressMatchCount(int kind, Employees) const;
    bool requireConditionProgress(int& progress, int& target, Employees) const; // an unknown kind is never met
    std::string getRCDesc() const;                                              // spare

private:
    int kind() const;
    int countEmployees(int kind, Employees) const;
};

class vqGameDataRequireConditionUnitManager : public gamedata::Table<vqGameDataRequireConditionUnit>,
                                              public vqSingleton<vqGameDataRequireConditionUnitManager> {
public:
    vqGameDataRequireConditionUnitManager();
};

struct vqGameDataRequireConditionSet : vqGameDataCommon {
    int setIndex = 0, rcIndex = 0;
};

class vqGameDataRequireConditionSetManager : public gamedata::Table<vqGameDataRequireConditionSet>,
                                             public vqSingleton<vqGameDataRequireConditionSetManager> {
public:
    vqGameDataRequireConditionSetManager();
    std::vector<int> getGameDataRequireConditionUnitListBySetIndex(int set) const;
    bool isCompletedRequireConditionBySetIndex(int set, vqGameDataRequireConditionUnit::Employees) const; // spare
};
