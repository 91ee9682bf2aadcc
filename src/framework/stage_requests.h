// What the screens around a stage tell each other; see vqGame::stageRequests().
#pragma once

namespace framework {
struct StageRequests {
    enum Quit { Stays, OffersRetry, ToTown }; // a stage that was given up lies under the popup before a stage
    Quit quitToMap = Stays;
    bool quitPuzzle = false;           // the player gave up
    bool moveTurnBought = false;       // more moves were bought in this stage
    bool stageFailCoinRequest = false; // he gave up, and a buff pays him for it
    int buyMoveTurnCount = 0;
    int buyMoveTurnCoin = 0; // spent on moves in this stage
    bool catBonus = false;   // for the next stage
};
}
