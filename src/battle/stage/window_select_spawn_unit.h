#pragma once
#include "framework/kit/card_list.h"
#include "framework/kit/window_common.h"

class vqLayerUnitListForSpawn;
class vqStageProgressDefense;

// The player picks his team. The stage stands for as long as this is open.
class vqWindowSelectSpawnUnit : public vqWindowCommon, public vqInventoryListener {
public:
    enum { Start, BackToTown }; // its buttons

    static vqWindowSelectSpawnUnit* make(canvas::Node* parent, int z);
    ~vqWindowSelectSpawnUnit() override;
    void update(float) override;
    void clickBackbutton() override { clicked(BackToTown); }
    void selectInventory(vqCommonScrollViewCardList*, int index, bool byTouch, canvas::Vec2) override;
    bool isCanStartStage() const; // somebody is chosen, and not too many

private:
    void initWindowSelectSpawnUnit();
    canvas::Button* addButton(canvas::Menu&, int number, int type, float x);
    void clicked(int number) override;

    canvas::Weak<vqStageProgressDefense> m_rules;
    vqLayerUnitListForSpawn* m_list = nullptr;
    canvas::Button* m_start = nullptr;
    int m_largestTeam = 0, m_shownTeam = -1;
};
