#include "puzzle/screens/game_ui_puzzle_start_popup.h"
#include "framework/game.h"
#include "progress/game_progress.h"
#include "progress/save.h"

void vqGameUiPuzzleStartPopup::initGameUiStage() {
    vqGame::the().startStage(player().currentStage);
    leave();
}
