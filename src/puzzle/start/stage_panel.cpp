#include "puzzle/start/stage_panel.h"
#include "framework/game.h"
#include "framework/stage_requests.h"
#include "gamedata/stages.h"
#include "shop/looks.h"

using namespace framework;

namespace prestage {
namespace {
using Row = vqGameDataStagePuzzle;

constexpr struct Goal {
    int Row::*required;
    const char* icon;
    float scale = 1;
} goals[] = {{&Row::reqBlock, "ui/Icn_goal_blocks.png"},
             {&Row::reqGarbage, "ui/Icn_stageitem_paper_dd.png"},
             {&Row::reqBriefcase, "ui/Icn_stageitem_box_dd.png"},
             {&Row::reqOffWork, "ui/Icn_stageitem_offwork.png"},
             {&Row::reqApproval, "ui/P_Signing.png", 0.75f},
             {&Row::reqBuriedChar, "ui/Icn_stageitem_buried.png"},
             {&Row::reqTurf, "ui/P_Turf.png", 0.65f},
             {&Row::reqCat, "ui/Icn_stageitem_cat01.png"},
             {&Row::reqCoffee, "ui/Coffe_basic.png", 0.65f}};

constexpr struct Difficulty {
    const char *panel, *caption;
} difficulties[] = {
    {"ui/P_Startpannel_01.png", ""}, {"ui/P_Startpannel_02.png", "msg_194"}, {"ui/P_Startpannel_03.png", "msg_195"}};

enum { Cat = 1 };
constexpr auto look = table(picture("ui/Btn_Icn_move02.png").at(0, -240).z(3),
                            label("msg_197", 26, {{243, 221, 179}}).at(10, -246).fit(380).z(3),
                            label("msg_66", 40, {{184, 25, 135}}).at(0, 240).z(3),
                            picture("ui/img_bonus_popup01.png").at(330, 385).scale(0.65f).z(2).as(Cat));

constexpr auto lockedLook = table(ribbonBoard(Close), picture("ui/Board_s01.png").scale(1.05f),
                                  label("msg_168", 48, onTitle).at(0, 308).fit(700).z(4),
                                  label("msg_169", 28, {{144, 82, 37}}).at(0, -160).fit(700, 64).z(4),
                                  person("Chr_001", "Clear").dressedAs(0).at(-170, -116).scale(0.3f).flipped().z(3),
                                  person("Chr_011", "Coin_Front").dressedAs(6).at(20, -116).scale(0.3f).z(3),
                                  person("Chr_007", "Puzzle_End").dressedAs(20).at(190, -116).scale(0.3f).z(3));

void addGoals(Widgets& widgets, const Row& row) { // there is room for two
    std::vector<Goal> asked;
    std::ranges::copy_if(goals, std::back_inserter(asked), [&](const Goal& goal) { return row.*goal.required >= 1; });
    if (asked.size() > 2)
        return;
    float x = asked.size() == 2 ? -110 : 0;
    for (const Goal& goal : asked) {
        widgets.add(picture(goal.icon).at(x, 156).scale(goal.scale * 1.1f).z(4));
        widgets.add(label("", 46, {{84, 40, 40}, {255, 255, 255}, 3}).at(x, 86).z(4),
                    std::to_string(row.*goal.required));
        x += 220;
    }
}
}

bool hasBoard(int stage) {
    return vqGameDataStageManager::the().getCommonGameDataByIndex(stage) &&
           vqGameDataStagePuzzleManager::the().getCommonGameDataByIndex(stage);
}

bool StagePanel::init(int stage, bool isChallenge, Clicked clicked) {
    Sheet::init(std::move(clicked));
    const Row& row = *vqGameDataStagePuzzleManager::the().getCommonGameDataByIndex(stage);
    const bool isHard = row.refDif > 0 && row.refDif < std::ssize(difficulties);
    const Difficulty& difficulty = difficulties[isHard ? row.refDif : 0];
    const std::string name = vqGameDataStageManager::the().getCommonGameDataByIndex(stage)->getStageName();
    widgets.add(picture(difficulty.panel));
    if (isHard)
        widgets.add(label(difficulty.caption, 40, {{255, 255, 255}, {0, 0, 0}, 2}).at(0, 384).fit(400).z(2));
    widgets.add(label("", 70, {{255, 244, 250}, {110, 26, 80}, 3}).at(0, isHard ? 324 : 348).fit(580).z(3),
                (isChallenge ? "Challenge LV " : "LEVEL ") + name);
    widgets.lay(look);
    addGoals(widgets, row);
    if (isChallenge)
        widgets.add(pictureButton(ChangeStage, "ui/Icn_N_Change_A01.png").at(-360, 352));
    update(0);
    updateEachStep();
    return true;
}

void StagePanel::update(float) { widgets.show(Cat, vqGame::the().stageRequests().catBonus); }

bool LockedBoard::init(Clicked clicked) {
    Sheet::init(clicked);
    widgets.lay(lockedLook);
    // On a sheet of its own: it has the close button's number.
    Node* foot = add(canvas::build<Node>(), 5);
    Widgets ok;
    ok.start(foot, std::move(clicked));
    ok.lay(shop::largeButton(Close, shop::Tint::Orange, "button_normal_0", 0, -270));
    return true;
}
}
