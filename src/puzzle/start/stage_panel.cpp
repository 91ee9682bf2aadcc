#include "puzzle/start/stage_panel.h"
#include "framework/game.h"
#include "framework/kit/looks.h"
#include "framework/stage_requests.h"
#include "gamedata/quest_count.h"
#include "gamedata/quests.h"
#include "gamedata/stages.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/screens/goals.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"

using namespace framework;

namespace prestage {
namespace {
using Row = vqGameDataStagePuzzle;
using puzzle::actor;
namespace cast = puzzle::cast;

constexpr struct Difficulty {
    const char* panel;
    Ink ink;
} difficulties[] = {{"ui/P_Startpannel_01.png", {{255, 255, 255}, {18, 92, 134}, 4}},
                    {"ui/P_Startpannel_02.png", {{255, 255, 255}, {140, 32, 39}, 4}},
                    {"ui/P_Startpannel_03.png", {{255, 255, 255}, {36, 21, 77}, 4}}};

enum { Cat = 1 };
constexpr auto look = table(label("msg_66", 40, {{184, 25, 135}}).at(0, 240).z(3),
                            picture("ui/img_bonus_popup01.png").at(330, 385).scale(0.65f).z(2).as(Cat));

constexpr auto lockedLook =
    table(slice("ui/Board_N_J02", 1097, 780), picture("ui/Title_N_B.png").at(0, 296).z(2),
          pictureButton(Close, "ui/Btn_N_Close02.png").at(444, 324), picture("ui/Board_s01.png").scale(1.05f),
          label("msg_168", 48, onTitle).at(0, 308).fit(700).z(4), label("msg_169", 32).at(0, -160).fit(820, 64).z(4),
          actor(cast::milo, "Clear").at(-170, -116).scale(0.3f).flipped().z(3),
          actor(cast::benno, "Coin_Front").at(20, -116).scale(0.3f).z(3),
          actor(cast::ida, "Puzzle_End").at(190, -116).scale(0.3f).z(3));

bool isStageGiftWaiting() {
    return vqGameDataAchievementManager::the().isRewardWaitingFor(ACHIEVEMENT_COUNT_STAGES_CLEARED);
}

void addGoals(Widgets& widgets, const Row& row) { // there is room for two
    puzzle::Progress goals{.required = puzzle::goalsOf(row)};
    goals.start();
    if (goals.goalsAsked > 2)
        return;
    for (int number = 1; number <= goals.goalsAsked; ++number) {
        const puzzle::Goal goal = goals.shownGoal(number);
        const puzzle::GoalLook& shown = puzzle::lookOf(goal);
        const float x = goals.goalsAsked == 1 ? 0 : number == 1 ? -110 : 110;
        widgets.add(picture(shown.icon).at(x, 158).scale(shown.size * 1.1f).z(4));
        widgets.add(label("", 46, {{84, 40, 40}, {255, 255, 255}, 3}).at(x, 84).z(4),
                    std::to_string(goals.missing(goal)));
    }
}
}

bool hasBoard(int stage) {
    return vqGameDataStageManager::the().getCommonGameDataByIndex(stage) &&
           vqGameDataStagePuzzleManager::the().getCommonGameDataByIndex(stage);
}

bool isBeyondLast(int stage) {
    return !hasBoard(stage) || (!g_ignoreLastStage && stage > player().getLastStageIndex());
}

bool isFarewellDue() { return isBeyondLast(player().currentStage) && isStageGiftWaiting(); }

bool StagePanel::init(int stage, bool isChallenge, Clicked clicked) {
    Sheet::init(std::move(clicked));
    const Row& row = *vqGameDataStagePuzzleManager::the().getCommonGameDataByIndex(stage);
    const char* caption = puzzle::nameOfDifficulty(row);
    const bool isHard = *caption;
    const Difficulty& difficulty = difficulties[isHard ? row.refDif : 0];
    const std::string name = vqGameDataStageManager::the().getCommonGameDataByIndex(stage)->getStageName();
    widgets.add(picture(difficulty.panel));
    if (isHard)
        widgets.add(label(caption, 40, {{255, 235, 154}, difficulty.ink.stroke, 3}).at(0, 390).fit(400).z(2));
    widgets.add(label("", 70, difficulty.ink).at(0, isHard ? 321 : 334).fit(580).z(3),
                textOf(isChallenge ? "challenge_level" : "stage_level") + " " + name);
    widgets.lay(look);
    addGoals(widgets, row);
    if (isChallenge)
        widgets.add(pictureButton(ChangeStage, "ui/Icn_N_Change_A01.png").at(-360, 336));
    update(0);
    updateEachStep();
    return true;
}

void StagePanel::update(float) { widgets.show(Cat, vqGame::the().stageRequests().catBonus); }

bool LockedBoard::init(Clicked clicked) {
    Sheet::init(clicked);
    widgets.lay(lockedLook);
    m_foot.start(add(canvas::build<Node>(), 5), std::move(clicked));
    layFoot();
    updateEachStep();
    return true;
}

void LockedBoard::layFoot() {
    constexpr float y = -286;
    m_hasGift = isStageGiftWaiting();
    m_foot.clear();
    if (m_hasGift) {
        m_foot.lay(largeButton(OpenAchievements, Tint::Orange, "msg_160", 0, y));
        m_foot.add(picture("ui/Icn_RewardBox_S.png").at(374, 136).scale(0.8f).z(2).in(OpenAchievements));
    } else
        m_foot.add(popupButton(Close, button::Ok).at(0, y));
}

void LockedBoard::update(float) {
    if (isStageGiftWaiting() != m_hasGift)
        layFoot();
}
}
