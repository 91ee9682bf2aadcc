#pragma once
#include "engine/singleton.h"
#include "framework/kit/back_button.h"
#include "framework/scenes/game_ui_stage.h"

// What lies above a battle: its clock, the bar of cards, and the windows before its start.
class vqGameUiStageDefense : public vqGameUiStage, public vqBackbuttonAction, public vqSingleton<vqGameUiStageDefense> {
public:
    static constexpr int aboveTheCards = 3; // the z of what the finger carries

    void initGameUiStage() override;
    void initShowWebtoon();
    void initSelectSpawnUnit();
    void setVisibleStageUi(bool on);
    void tell(std::string_view key, canvas::Vec2 screenPos); // beside the finger, in place of what was told before
    void clickBackbutton() override;                         // asks whether to leave; the battle stands meanwhile

private:
    void initStageUi();
    void initStageUiForDebug();
    void initUnitSpawnInventory();

    void holdBattle(bool on);

    canvas::Node *m_clock = nullptr, *m_workLeft = nullptr, *m_bar = nullptr;
    canvas::Weak<canvas::Node> m_told;
};
