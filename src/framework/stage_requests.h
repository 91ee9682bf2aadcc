// What the screens around a stage tell each other; see vqGame::stageRequests().
#pragma once

namespace framework {
struct StageRequests {
    int quitToMap = 0;                 // above 0: leave the stage, step by step
    bool quitPuzzle = false;           // the player gave up
    bool moveTurnBought = false;       // more moves were bought in this stage
    bool stageFailCoinRequest = false; // the offer after the last move was made already
    int buyMoveTurnCount = 0;
    int buyMoveTurnCoin = 0; // spent on moves in this stage
    bool catBonus = false;
    bool isShopOpen = false;
};
}
