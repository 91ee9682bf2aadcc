// How stages begin, and what the game knows about the one that runs.
#include "battle/stage/game_map_stage_defense.h"
#include "battle/stage/stage_progress_defense.h"
#include "canvas/app.h"
#include "devtools/battle_start.h"
#include "engine/logger.h"
#include "framework/game.h"
#include "framework/kit/heights.h"
#include "framework/scenes/layer_start_stage.h"
#include "framework/scenes/state_stage.h"
#include "gamedata/defense_stages.h"
#include "gamedata/stages.h"
#include "gamedata/stories.h"
#include "net/network.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/save_after_step.h"
#include "progress/season_ticket_manager.h"
#include "puzzle/flow/stage_flow.h"
#include "puzzle/flow/stage_progress_puzzle.h"
#include "puzzle/screens/game_map_stage_puzzle.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"
#include "town/game_map.h"

using namespace canvas;

void vqGame::startPuzzleUi(bool byTutorial) {
    if (devtools::townLeadsToBattles) {
        startStage(devtools::battleToGoOnWith());
        return;
    }
    Node* town = m_map ? m_map->parent(2) : nullptr;
    if (!town)
        return;
    auto* popup = town->add(build<vqGameUiPuzzleStartPopup>(), framework::coverHeight);
    popup->setStartByTutorial(byTutorial);
    popup->initGameUiStage();
}

bool vqGame::startStage(int stage) {
    const vqGameDataStage* row = vqGameDataStageManager::the().getCommonGameDataByIndex(stage);
    if (!row) {
        vqLogger::the().log(vqLogger::Error, "there is no stage %d", stage);
        return false;
    }
    m_stageIndex = stage;
    m_clearRecorded = false;
    *m_stage = *row;
    m_puzzle = nullptr;
    m_defense = nullptr;
    if (row->kind == vqGameDataStage::Puzzle)
        m_puzzle = vqGameDataStagePuzzleManager::the().getCommonGameDataByIndex(row->stageIndex);
    else if (row->kind == vqGameDataStage::Defense)
        m_defense = vqGameDataStageDefenseManager::the().getCommonGameDataByIndex(row->stageIndex);
    Ptr<Scene> scene = vqStateStartStage::createScene();
    scene->add(build<vqLayerStartStage>())->startStage();
    app::show(std::move(scene));
    return true;
}

void vqGame::recordClear(bool givesHeartBack) {
    if (std::exchange(m_clearRecorded, true))
        return;
    vqGameProgressData& progress = player();
    if (givesHeartBack)
        progress.addHearts(1, true);
    progress.setClearStage(m_stageIndex, 1);
    if (m_stage->nextStage > 0 && progress.currentStage == m_stageIndex)
        progress.currentStage = m_stage->nextStage;
    vqSave::the().addAsset(m_stage->reward);
    progress::saveAfterStep();
    vqNetwork::the().connect(net::Request::StageLog, net::action("clear_stage")
                                                         .set("stage_index", m_stageIndex)
                                                         .set("next_stage_index", progress.currentStage)
                                                         .set("add_heart", givesHeartBack)
                                                         .set("star", 1)
                                                         .set("bonus", vqGameResourceData().makeJsonValue())
                                                         .set("reward", m_stage->reward.makeJsonValue()));
}

Ptr<vqGameMapStage> vqGame::createGameMapStage() const {
    if (m_stage->kind == vqGameDataStage::Puzzle)
        return build<vqGameMapStagePuzzle>();
    return m_defense ? build<vqGameMapStageDefense>() : nullptr;
}

void vqGame::initStageProgress() {
    if (!m_stageMap)
        return;
    const bool isPuzzle = m_stage->kind == vqGameDataStage::Puzzle;
    vqStageProgress* rules = m_stageMap->add(isPuzzle ? Ptr<vqStageProgress>(build<vqStageProgressPuzzle>())
                                                      : Ptr<vqStageProgress>(build<vqStageProgressDefense>()));
    m_progress = rules;
    rules->initStage();
    if (isPuzzle)
        puzzle::openStage(*m_stageMap->parent());
}

vqStageProgress* vqGame::getCurrentStageProgress() const { return static_cast<vqStageProgress*>(m_progress.get()); }
vqStageProgressPuzzle* vqGame::getCurrentStageProgressPuzzle() const {
    return dynamic_cast<vqStageProgressPuzzle*>(m_progress.get());
}

bool vqGame::checkIsTutorial(int stage) { return vqGameDataTurorialManager::the().isAsDrawn(stage); }

void vqGame::checkAndSetShowRecommendPuzzlePopup(int stage) {
    const int failures = player().getStageRetryCount(stage);
    const int gap = g_server.failRecommendPuzzleItemGap;
    const bool due = gap ? failures % gap == 0 : failures == 0;
    g_showRecommendPuzzleItemStage =
        due && vqGameDataRecommendPuzzleManager::the().isExistRecommendPuzzleItem(stage) ? stage : -1;
}

bool vqGame::isCanUseCollectBuildingRewardAll() const {
    return vqSeasonTicketManager::the().isExistCollectAll() ||
           player().getDailyQuestStatics().getQuestCount(QUEST_COUNT_AD_WATCHED) >= g_server.collectAllAdWatchCount;
}
