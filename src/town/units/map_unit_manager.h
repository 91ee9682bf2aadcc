#pragma once
#include "engine/object_manager.h"

class vqMapUnit;

// Everybody who is in the town, in the order in which they came. Of several that fit, a search finds the first.
class vqMapUnitManager : public vqObjectManager {
public:
    vqMapUnitManager();
    ~vqMapUnitManager() override;
    void addObject(vqObject* object) override; // can be found at once, also during an update
    void removeObject(vqObject* object) override;

    vqMapUnit* getMapUnitByObjectId(std::string_view id) const;
    vqMapUnit* getTouchedMapUnit(CVector2<float> point) const;
    int getMaxZorderInTile(CVector2<int> tile) const; // -1: nobody is there
    std::vector<vqMapUnit*> getMapUnitList() const;

private:
    template<class F> vqMapUnit* first(F&& fits) const;
    std::vector<canvas::Weak<vqMapUnit>> m_units;
};
