// Where an employee stands: sex, department, rank, and what a promotion costs and brings.
#pragma once
#include "gamedata/stat.h"
#include "gamedata/table.h"

struct vqGameDataSex : vqGameDataCommon {
    std::string stringId, minStringId; // keys of the title and of the short one
};

class vqGameDataSexManager : public gamedata::Table<vqGameDataSex>, public vqSingleton<vqGameDataSexManager> {
public:
    vqGameDataSexManager();
    std::string getSexTitle(int index) const; // spare
    std::string getSexTitleSmall(int index) const;
    std::string getSexTitleById(std::string_view id) const;
    std::string getSexTitleSmall(std::string_view id) const;
};

struct vqGameDataDepartment : vqGameDataCommon {
    std::string stringId;
};

class vqGameDataDepartmentManager : public gamedata::Table<vqGameDataDepartment>,
                                    public vqSingleton<vqGameDataDepartmentManager> {
public:
    vqGameDataDepartmentManager();
    std::string getDepartmentTitle(int index) const;
    std::string getDepartmentTitleById(std::string_view id) const;
};

struct vqGameDataEmployeeRank : vqGameDataCommon {
    std::string stringId;
    int nextRankIndex = -1;
};

class vqGameDataEmployeeRankManager : public gamedata::Table<vqGameDataEmployeeRank>,
                                      public vqSingleton<vqGameDataEmployeeRankManager> {
public:
    vqGameDataEmployeeRankManager();
    std::string getEmployeeRankTitle(int index) const;
};

struct vqGameDataEmployeePromotion : vqGameDataCommon {
    int employeeIndex = 0, rankIndex = 0;
    int64_t costLevelup = 0;
    int requireConditionSetIndex = 0;
    vqGameDataStat stat{vqGameDataStat::most};
};

class vqGameDataEmployeePromotionManager : public gamedata::Table<vqGameDataEmployeePromotion>,
                                           public vqSingleton<vqGameDataEmployeePromotionManager> {
public:
    vqGameDataEmployeePromotionManager();
    const vqGameDataEmployeePromotion* getGameDataEmployeePromotion(int employee, int rank) const;
};
