/*
 * Turns a card's two numbers into the records behind it, and those records into three lines of
 * text. An inventory index of zero or more wins over the row number: unitIndex is read only while
 * uniqueIndex is negative.
 */
#include "collection/employee_card_data.h"
#include "collection/figures.h"
#include "gamedata/organisation.h"
#include "gamedata/string_table.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"
#include "progress/save.h"

const vqGameDataUnit* vqEmployeeCardData::getGameDataUnit() const {
    if (uniqueIndex < 0)
        return unitIndex < 0 ? nullptr : collection::unitOf(unitIndex);
    const vqGameProgressDataEmployee* hired = getGameProgressDataUnit();
    return hired ? hired->getGameData() : nullptr;
}

// The dynamic_cast also gives null for an inventory entry of another kind, and getGameDataUnit
// passes that null on instead of falling back to unitIndex.
vqGameProgressDataEmployee* vqEmployeeCardData::getGameProgressDataUnit() const {
    return uniqueIndex < 0 ? nullptr
                           : dynamic_cast<vqGameProgressDataEmployee*>(player().getGameProgressData(uniqueIndex));
}

std::vector<std::string> getDefaultEmployeeDesc(const vqGameDataUnit& unit, const vqGameProgressDataEmployee* hired) {
    const std::string rank =
        hired ? vqGameDataEmployeeRankManager::the().getEmployeeRankTitle(hired->currentRank) : "--";
    return {unit.getUnitName() + " (" + vqGameDataSexManager::the().getSexTitleSmall(unit.sex) + ")",
            textOf("msg_12") + " : " + vqGameDataDepartmentManager::the().getDepartmentTitle(unit.department),
            textOf("msg_13") + " : " + rank};
}
