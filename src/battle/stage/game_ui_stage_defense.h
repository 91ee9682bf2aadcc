#pragma once
#include "engine/singleton.h"
#include "framework/scenes/game_ui_stage.h"

// What lies above a battle: its clock, the bar of cards, and the windows before its start.
class vqGameUiStageDefense : public vqGameUiStage, public vqSingleton<vqGameUiStageDefense> {
public:
    void initGameUiStage() override;
    void initShowWebtoon();
    void initSelectSpawnUnit();
    void setVisibleStageUi(bool on);

private:
    void initStageUi();
    void initStageUiForDebug();
    void initUnitSpawnInventory();

    canvas::Node *m_clock = nullptr, *m_bar = nullptr;
};
