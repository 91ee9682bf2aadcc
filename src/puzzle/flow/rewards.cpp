#include "puzzle/flow/rewards.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/stage_requests.h"
#include "gamedata/stages.h"
#include "net/network.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace puzzle {
void giveRewards(bool isHeartSpent) {
    vqGame& game = vqGame::the();
    game.stageRequests().catBonus = false;
    if (game.challenge().challengeMode)
        return;
    const int stage = game.getCurrentStageIndex();
    const vqGameDataStage& row = game.getCurrentStageData();
    vqSave& save = vqSave::the();
    vqGameProgressData& progress = save.getGameProgressDataRef();
    progress.clearStageRetryCount(stage);
    if (isHeartSpent)
        progress.addHearts(1, true);
    game.recordClear();
    save.saveGame(false);

    canvas::Json request;
    request.set("action", "clear_stage")
        .set("stage_index", stage)
        .set("next_stage_index", row.nextStage)
        .set("add_heart", isHeartSpent)
        .set("star", 1)
        .set("bonus", vqGameResourceData().makeJsonValue())
        .set("reward", row.reward.makeJsonValue());
    vqNetwork::the().connect(14, request);
}
}
