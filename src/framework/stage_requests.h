// What the screens around a stage tell each other; see vqGame::stageRequests().
#pragma once

namespace framework {
struct StageRequests {
    int buyMoveTurnCount = 0; // how often more moves were bought in this stage
    int buyMoveTurnCoin = 0;  // spent on them
    bool catBonus = false;    // for the next stage
};
}
