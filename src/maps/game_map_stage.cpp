#include "maps/game_map_stage.h"
#include "framework/game.h"

vqGameMapStage::vqGameMapStage() { vqGame::the().setCurrentGameMapStage(this); }

vqGameMapStage::~vqGameMapStage() { // the next scene is built while this one lives
    if (vqGame* game = vqGame::ifAny(); game && game->getCurrentGameMapStage() == this)
        game->setCurrentGameMapStage(nullptr);
}
