#include "puzzle/flow/rewards.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/stage_requests.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace puzzle {
void giveRewards(bool isHeartSpent) {
    vqGame& game = vqGame::the();
    game.stageRequests().catBonus = false;
    if (game.challenge().challengeMode)
        return;
    player().clearStageRetryCount(game.getCurrentStageIndex());
    game.recordClear(isHeartSpent);
}
}
