#include "gamedata/organisation.h"
#include "gamedata/string_table.h"

namespace {
using gamedata::into, gamedata::Column;

constexpr Column<vqGameDataSex> sexColumns[] = {{"string_id", into<&vqGameDataSex::stringId>},
                                                {"min_string_id", into<&vqGameDataSex::minStringId>}};
constexpr Column<vqGameDataDepartment> departmentColumns[] = {{"string_id", into<&vqGameDataDepartment::stringId>}};
constexpr Column<vqGameDataEmployeeRank> rankColumns[] = {
    {"string_id", into<&vqGameDataEmployeeRank::stringId>},
    {"next_rank_index", into<&vqGameDataEmployeeRank::nextRankIndex>}};

using Promotion = vqGameDataEmployeePromotion;
template<int slot> void stat(Promotion& promotion, std::string_view cell) {
    promotion.stat.setValue(slot, gamedata::valueOf<int>(cell));
}
constexpr Column<Promotion> promotionColumns[] = {
    {"employee_index", into<&Promotion::employeeIndex>},
    {"rank_index", into<&Promotion::rankIndex>},
    {"cost_levelup", into<&Promotion::costLevelup>},
    {"require_condition_set_index", into<&Promotion::requireConditionSetIndex>},
    {"stat_0", stat<0>},
    {"stat_1", stat<1>},
    {"stat_2", stat<2>},
    {"stat_3", stat<3>},
    {"stat_4", stat<4>},
    {"stat_5", stat<5>},
};

template<class Record> std::string title(const Record* row, std::string Record::*key) {
    return row ? textOf(row->*key) : "";
}
}

vqGameDataSexManager::vqGameDataSexManager()
    : Table("sex", sexColumns) {}
std::string vqGameDataSexManager::getSexTitle(int index) const {
    return title(getCommonGameDataByIndex(index), &vqGameDataSex::stringId);
}
std::string vqGameDataSexManager::getSexTitleSmall(int index) const {
    return title(getCommonGameDataByIndex(index), &vqGameDataSex::minStringId);
}
std::string vqGameDataSexManager::getSexTitleById(std::string_view id) const {
    return title(getCommonGameDataById(id), &vqGameDataSex::stringId);
}
std::string vqGameDataSexManager::getSexTitleSmall(std::string_view id) const {
    return title(getCommonGameDataById(id), &vqGameDataSex::minStringId);
}

vqGameDataDepartmentManager::vqGameDataDepartmentManager()
    : Table("department", departmentColumns) {}
std::string vqGameDataDepartmentManager::getDepartmentTitle(int index) const {
    return title(getCommonGameDataByIndex(index), &vqGameDataDepartment::stringId);
}
std::string vqGameDataDepartmentManager::getDepartmentTitleById(std::string_view id) const {
    return title(getCommonGameDataById(id), &vqGameDataDepartment::stringId);
}

vqGameDataEmployeeRankManager::vqGameDataEmployeeRankManager()
    : Table("employee_rank", rankColumns) {}
std::string vqGameDataEmployeeRankManager::getEmployeeRankTitle(int index) const {
    return title(getCommonGameDataByIndex(index), &vqGameDataEmployeeRank::stringId);
}

vqGameDataEmployeePromotionManager::vqGameDataEmployeePromotionManager()
    : Table("employee_promotion", promotionColumns) {}
const Promotion* vqGameDataEmployeePromotionManager::getGameDataEmployeePromotion(int employee, int rank) const {
    return first([&](auto& row) { return row.employeeIndex == employee && row.rankIndex == rank; });
}
