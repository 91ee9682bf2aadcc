#include "collection/layer_employee_list.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"
#include "progress/save.h"

vqLayerEmployeeList::vqLayerEmployeeList() {
    m_cardSize = {357, 813};
    m_cardGap = {20, 0};
    m_rows = 1;
}

void vqLayerEmployeeList::initEmployeeList() {
    std::vector<vqEmployeeCardData> all;
    for (const int64_t hired :
         player().getGameProgressDataInventoryUniqueListByDataType(vqGameProgressDataCommon::Employee)) {
        const vqGameDataUnit* unit = vqEmployeeCardData{hired}.getGameDataUnit();
        all.push_back({hired, unit ? unit->index : -1});
    }
    for (const vqGameDataUnit& unit : vqGameDataUnitManager::the())
        if (unit.type & vqGameDataUnit::Employee &&
            !std::ranges::count(all, unit.index, &vqEmployeeCardData::unitIndex))
            all.push_back({.unitIndex = unit.index});
    deal(all, [](vqLayerEmployeeCard& card, const vqEmployeeCardData& data) { card.initEmployeeCard(data); });
}
