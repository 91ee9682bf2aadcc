/*
 * Decides whether the player's company meets a condition and how far it has come. A set number
 * leads to unit rows, a unit's condition name leads to a kind through the require_condition sheet,
 * and the kind chooses what is counted: employees handed in by the caller, or products made and
 * sold according to the progress. The count is then compared with the unit's second parameter. All
 * three sheets must be loaded before a set is judged.
 */
#include "gamedata/conditions.h"
#include "gamedata/company.h"
#include "gamedata/string_table.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace {
using gamedata::into, gamedata::Column;
using Condition = vqGameDataRequireCondition;
constexpr Column<Condition> conditionColumns[] = {{"condition", into<&Condition::condition>}};

using Unit = vqGameDataRequireConditionUnit;
// A column reader receives only the record and the cell, so the place in params has to be part of
// the function itself.
template<int i> void param(Unit& unit, std::string_view cell) { unit.params[i] = cell; }
constexpr Column<Unit> unitColumns[] = {
    {"condition", into<&Unit::condition>}, {"param_1", param<0>}, {"param_2", param<1>}, {"param_3", param<2>}};

using Set = vqGameDataRequireConditionSet;
constexpr Column<Set> setColumns[] = {{"set_index", into<&Set::setIndex>}, {"rc_index", into<&Set::rcIndex>}};
}

vqGameDataRequireConditionManager::vqGameDataRequireConditionManager()
    : Table("require_condition", conditionColumns) {}
// The index column of this sheet must carry the numbers of the Kind enum, since the row's index is
// used as the kind: the row for RankTo needs index 1002.
int vqGameDataRequireConditionManager::getRequireConditionByConditionId(std::string_view name) const {
    auto row = first([=](auto& row) { return row.condition == name; });
    return row ? row->index : -1;
}

vqGameDataRequireConditionUnitManager::vqGameDataRequireConditionUnitManager()
    : Table("require_condition_unit", unitColumns) {}

int Unit::getParamNumber(int i) const { return gamedata::valueOf<int>(params[i]); }

int Unit::kind() const { return vqGameDataRequireConditionManager::the().getRequireConditionByConditionId(condition); }

const vqGameDataDepartment* Unit::getGameDataDepartment() const {
    return vqGameDataDepartmentManager::the().getCommonGameDataById(params[0]);
}
const vqGameDataSex* Unit::getGameDataSex() const {
    return vqGameDataSexManager::the().getCommonGameDataById(params[0]);
}
const vqGameDataEmployeeRank* Unit::getGameDataEmployeeRank() const {
    return vqGameDataEmployeeRankManager::the().getCommonGameDataByIndex(getParamNumber(0));
}

// Sets progress in every case, but target only for a known kind, so callers should give target a
// value first. The result is true once progress reaches target: 3 matching employees of 5 wanted
// gives false, with 3 and 5 left in the two references.
bool Unit::requireConditionProgress(int& progress, int& target, Employees employees) const {
    const int own = kind();
    progress = getProgressMatchCount(own, employees);
    // The kinds form two blocks with a gap, 1000 to 1005 and 2000 to 2004. A new kind must extend
    // one of these ranges, or it is never met.
    const bool known = (own >= Condition::Never && own <= Condition::Sex) ||
                       (own >= Condition::Always && own <= Condition::SoldOfLevel);
    // Never counts no one, so its progress 0 can't reach the fixed target 1. Always counts 0 as
    // well and is met when its second parameter is 0 or less.
    if (known)
        target = own == Condition::Never ? 1 : getParamNumber(1);
    return known && progress >= target;
}

// Product kinds are answered from the player's progress and ignore the employees; what remains
// falls through to the head count.
int Unit::getProgressMatchCount(int kind, Employees employees) const {
    switch (kind) {
    case Condition::Made: return player().getProductProduceCount(getParamNumber(0));
    case Condition::Sold: return player().getProductSellCount(getParamNumber(0));
    case Condition::MadeOfLevel: return player().getProductRequireCompanyLevelGTProduceCount(getParamNumber(0));
    case Condition::SoldOfLevel: return player().getProductRequireCompanyLevelGTSellCount(getParamNumber(0));
    }
    return countEmployees(kind, employees);
}

// Yields a head count for ranks, department and sex, but for Stat the sum of the employees'
// values: two people with 40 and 25 give 65. Kinds without a case here give 0.
int Unit::countEmployees(int kind, Employees employees) const {
    int number = getParamNumber(0), sum = 0;
    const vqGameDataCommon *department = getGameDataDepartment(), *sex = getGameDataSex();
    for (auto index : employees) {
        // The cast drops inventory entries that are no employees, so a mixed list of indexes does
        // no harm to the count.
        auto employee = dynamic_cast<vqGameProgressDataEmployee*>(player().getGameProgressData(index));
        auto unit = employee ? employee->getGameData() : nullptr;
        if (!unit)
            continue;
        switch (kind) {
        // Both rank limits include the number itself: with ranks 2, 3 and 5 and the number 3,
        // RankFrom counts two and RankTo counts two.
        case Condition::RankFrom: sum += employee->currentRank >= number; break;
        case Condition::RankTo: sum += employee->currentRank <= number; break;
        // A first parameter that names no department leaves the pointer null, and then nobody
        // matches.
        case Condition::Department: sum += department && employee->currentDepartment == department->index; break;
        case Condition::Stat: sum += employee->getStat()->getValue(getStatByStatId(params[0])); break;
        case Condition::Sex: sum += sex && unit->sex == sex->index; break;
        }
    }
    return sum;
}

std::string Unit::getRCDesc() const {
    auto& texts = vqStringManager::the();
    int first = getParamNumber(0), wanted = getParamNumber(1);
    // The rank and product lookups are lambdas so that they run only for the kinds whose text
    // needs them, since the first parameter means something else for the others.
    auto rank = [&] { return vqGameDataEmployeeRankManager::the().getEmployeeRankTitle(first); };
    auto product = [&] {
        auto row = vqGameDataProductManager::the().getCommonGameDataByIndex(first);
        return row ? row->name : "";
    };
    switch (kind()) {
    case Condition::RankFrom: return texts.format("rc_desc_0", rank(), wanted);
    case Condition::RankTo: return texts.format("rc_desc_1", rank(), wanted);
    case Condition::Department:
        return texts.format("rc_desc_2", vqGameDataDepartmentManager::the().getDepartmentTitleById(params[0]), wanted);
    case Condition::Stat: return texts.format("rc_desc_3", getStatTitle(getStatByStatId(params[0])), wanted);
    case Condition::Sex:
        return texts.format("rc_desc_2", vqGameDataSexManager::the().getSexTitleById(params[0]), wanted);
    case Condition::Made: return texts.format("rc_desc_5", product(), wanted);
    case Condition::Sold: return texts.format("rc_desc_6", product(), wanted);
    case Condition::MadeOfLevel: return texts.format("rc_desc_7", first, wanted);
    case Condition::SoldOfLevel: return texts.format("rc_desc_8", first, wanted);
    }
    return "";
}

vqGameDataRequireConditionSetManager::vqGameDataRequireConditionSetManager()
    : Table("require_condition_set", setColumns) {}

// A set is spread over several rows, one for each unit: rows (3, 11) and (3, 12) make set 3 the
// list 11, 12. An unknown set gives an empty list.
std::vector<int> vqGameDataRequireConditionSetManager::getGameDataRequireConditionUnitListBySetIndex(int set) const {
    std::vector<int> list;
    for (auto& row : *this)
        if (row.setIndex == set)
            list.push_back(row.rcIndex);
    return list;
}

// All units of the set must be met, and the first failure ends the check. A set without rows
// counts as complete, whereas an index that leads to no unit fails the whole set.
bool vqGameDataRequireConditionSetManager::isCompletedRequireConditionBySetIndex(int set,
                                                                                 Unit::Employees employees) const {
    auto units = getGameDataRequireConditionUnitListBySetIndex(set);
    return std::all_of(units.begin(), units.end(), [&](int index) {
        int progress = 0, target = 0;
        auto unit = vqGameDataRequireConditionUnitManager::the().getCommonGameDataByIndex(index);
        return unit && unit->requireConditionProgress(progress, target, employees);
    });
}
