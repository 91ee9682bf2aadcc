// Every face of the popup before a stage, for the gallery's page "Every window".
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/kit/window_common.h"
#include "framework/stage_requests.h"
#include "gamedata/quests.h"
#include "gamedata/rewards.h"
#include "gamedata/stages.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"
#include "puzzle/start/game_ui_puzzle_start_popup_cat.h"
#include "puzzle/start/sheet.h"
#include "shop/hearts/energy_cells.h"
#include "shop/store/window_shop.h"

namespace {
using namespace canvas;
using framework::ListedWindow;

constexpr int plainStage = 1088, beyondTheLast = 9999;

void runBuffs(std::initializer_list<int> types) {
    Json list = Json::array();
    for (const int type : types)
        for (const vqGameDataReward& row : vqGameDataRewardManager::the())
            if (row.buffType == type)
                list.push(Json::object().set("reward_index", row.index).set("remain_time", 5000));
    vqBuffManager::the().initList(list);
}

void boost() {
    player().nickname = "Player1";
    player().setCharacterSkin(0, shop::firstBoostSkin);
    runBuffs(
        {buffOfSkinBoost(vqGame::getSmartboostingBuffID(0, shop::firstBoostSkin)), BUFF_ROCKET_ICE_CREAM_NO_SPEND});
}

void boostAndStreak() {
    boost();
    player().winningStreakCount = 3;
    vqGame::the().stageRequests().catBonus = true;
}

void challenge() {
    boost();
    framework::ChallengeRun& run = vqGame::the().challenge().run;
    run.start(run.Free);
    run.changeStage(plainStage);
}

void runEvents() {
    for (const char* type : {"lucky_eye", "event_go_1"})
        for (const vqGameDataEvent& row : vqGameDataEventManager::the())
            if (row.type == type) {
                player().gameEventDataList.push_back(
                    {.eventIndex = row.index, .expireSeconds = 5000, .eventProgress = 1});
                break;
            }
}

void spendPotatoes() { vqSave::the().setAsset(vqGameResourceData::PreItem2, 0); }

int lastStageOf(int difficulty) {
    int found = plainStage;
    for (const vqGameDataStagePuzzle& row : vqGameDataStagePuzzleManager::the())
        if (row.refDif == difficulty && row.index < START_TEST_STAGE)
            found = row.index;
    return found;
}

void open(Node* parent, int stage, void (*prepare)() = nullptr, int button = 0) {
    vqSave::the().initGame();
    runBuffs({});
    vqGame::the().stageRequests().catBonus = false;
    player().currentStage = stage;
    player().setOpenNpc(0, true);
    if (prepare)
        prepare();
    auto* popup = parent->add(build<vqGameUiPuzzleStartPopup>(), framework::modalHeight);
    popup->initGameUiStage();
    if (button)
        popup->menuCallback(button);
}

ListedWindow::Open face(int stage, void (*prepare)() = nullptr, int button = 0) {
    return [=](Node* parent) { open(parent, stage, prepare, button); };
}

void recommend(Node* parent) {
    vqSave::the().initGame();
    g_showRecommendPuzzleItemStage = lastStageOf(2);
    vqWindowShop::make(parent, framework::modalHeight, vqWindowShop::Recommend);
}

const ListedWindow listed[] = {
    {"start: first", face(stages::first)},
    {"start: normal", face(plainStage)},
    {"start: hard", [](Node* parent) { open(parent, lastStageOf(1)); }},
    {"start: very hard", [](Node* parent) { open(parent, lastStageOf(2)); }},
    {"start: locked", face(beyondTheLast)},
    {"start: challenge", face(plainStage, challenge)},
    {"start: lesson character", face(stages::skillGauge)},
    {"start: lesson ice", face(stages::hiscoring)},
    {"start: lesson drink", face(stages::drink)},
    {"start: lesson watch", face(stages::watch)},
    {"start: lesson potato", face(stages::potato)},
    {"start: buying", face(plainStage, spendPotatoes, prestage::FirstItem + 1)},
    {"start: carousel", face(plainStage, nullptr, prestage::OpenChoice)},
    {"start: boost and streak", face(plainStage, boostAndStreak)},
    {"start: events", face(plainStage, runEvents)},
    {"start: advice", recommend},
    {"start: cat",
     [](Node* parent) {
         parent->add(build<vqGameUiPuzzleStartPopupCat>(), framework::modalHeight)->initGameUiStage();
     }},
};
}
