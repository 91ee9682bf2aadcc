/*
 * Keeps, beside the general registry, a list of weak pointers to the units alone, and searches it
 * by id, by touched point and by tile. A unit that is gone leaves an empty entry until the next
 * removeObject(), so each loop tests an entry before using it.
 */
#include "town/units/map_unit_manager.h"
#include "town/units/map_unit.h"

vqMapUnitManager::vqMapUnitManager() = default;
vqMapUnitManager::~vqMapUnitManager() = default;

void vqMapUnitManager::addObject(vqObject* object) {
    // Units register from their own constructor. The cast works there because in its body the
    // object already counts as a vqMapUnit; from a base constructor it would fail.
    if (auto* unit = dynamic_cast<vqMapUnit*>(object))
        m_units.emplace_back(unit);
    vqObjectManager::addObject(object);
}

void vqMapUnitManager::removeObject(vqObject* object) {
    std::erase_if(m_units, [=](const auto& unit) { return !unit || unit.get() == object; });
    vqObjectManager::removeObject(object);
}

template<class F> vqMapUnit* vqMapUnitManager::first(F&& fits) const {
    for (const auto& unit : m_units)
        if (unit && fits(*unit.get()))
            return unit.get();
    return nullptr;
}

vqMapUnit* vqMapUnitManager::getMapUnitByObjectId(std::string_view id) const {
    return first([=](const vqMapUnit& unit) { return unit.getObjectId() == id; });
}

vqMapUnit* vqMapUnitManager::getTouchedMapUnit(CVector2<float> point) const {
    return first([=](const vqMapUnit& unit) { return unit.isTouched(point); });
}

int vqMapUnitManager::getMaxZorderInTile(CVector2<int> tile) const {
    int highest = -1;
    for (const auto& unit : m_units)
        if (unit && unit->getTilePos() == tile)
            highest = std::max(highest, unit->z());
    return highest;
}

std::vector<vqMapUnit*> vqMapUnitManager::getMapUnitList() const {
    std::vector<vqMapUnit*> all;
    for (const auto& unit : m_units)
        if (unit)
            all.push_back(unit.get());
    return all;
}
