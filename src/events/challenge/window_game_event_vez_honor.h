#pragma once
#include "framework/kit/back_button.h"
#include "framework/kit/widgets.h"
#include "framework/scenes/game_ui_stage.h"
#include "net/errand.h"

namespace challenge {
class RankingRow;
class RankingRows;
}

// The hall of fame: past seasons, one at a time, on a podium and in a list below it. They take the place of the game's
// ranking, so it fetches the current one again before it goes.
class vqWindowGameEvent_VEZ_Honor : public vqGameUiStage, public vqBackbuttonAction {
public:
    enum Button { Close = 100, Older, Newer };
    static void make(); // above all else
    void initGameUiStage() override;
    void clickBackbutton() override;
    void leave() override;
    int getBackButtonPriority() const { return z(); }

private:
    void openCurtains();
    void menuCallback(int button);
    void setChallengeRankList();
    void requestSeason(int cursor); // unless there is none
    void drawChallengeResult();

    framework::Widgets m_widgets;
    std::array<challenge::RankingRow*, 3> m_podium{};
    challenge::RankingRows* m_rows = nullptr;
    net::Errand m_seasons, m_season, m_closing;
    int m_cursor = 0;
};
