#include "puzzle/view/sounds.h"
#include "framework/game.h"

namespace puzzle {
namespace {
constexpr const char* sounds[] = {
    // as in the board's list
    "BlockDrop_2",
    "BlockMove_3",
    "BasicBlock1",
    "BasicBlock2",
    "BasicBlock3",
    "BasicBlock4",
    "BasicBlock5",
    "BasicBlock6",
    "BasicBlock7",
    "BasicBlock8",
    "Chance_BlockMoving",
    "Bomb_MakeLv_2-1",
    "Bomb_MakeLv_2-2",
    "Bomb_MakeLv_2-3",
    "Bomb_Combine",
    "Bomb_BreakRocket",
    "Bomb_BreakPopcorn",
    "Bomb_BreakShootingstar",
    "Bomb_BreakMirrorball",
    "Bomb_GGM",
    "Special_BreakParcel",
    "Special_BreakPapers",
    "Special_BreakLock",
    "Special_BreakIce",
    "Special_GoingHomeComplete",
    "Chance_BlockArrived",
};
static_assert(std::size(sounds) == size_t(Sound::HelperArrives) + 1);
}

void hear(Sound sound) {
    if (vqGame* game = vqGame::ifAny())
        game->playSound(std::string("sound/UI_Puzzle_") + sounds[size_t(sound)], "mp3");
}
}
