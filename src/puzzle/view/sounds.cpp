#include "puzzle/view/sounds.h"
#include "framework/game.h"

namespace puzzle {
namespace {
constexpr std::string_view sounds[] = {
    // as in the board's list
    "UI_Puzzle_BlockDrop_2.mp3",
    "UI_Puzzle_BlockMove_3.mp3",
    "UI_Puzzle_BasicBlock1.mp3",
    "UI_Puzzle_BasicBlock2.mp3",
    "UI_Puzzle_BasicBlock3.mp3",
    "UI_Puzzle_BasicBlock4.mp3",
    "UI_Puzzle_BasicBlock5.mp3",
    "UI_Puzzle_BasicBlock6.mp3",
    "UI_Puzzle_BasicBlock7.mp3",
    "UI_Puzzle_BasicBlock8.mp3",
    "UI_Puzzle_Chance_BlockMoving.mp3",
    "UI_Puzzle_Bomb_MakeLv_2-1.mp3",
    "UI_Puzzle_Bomb_MakeLv_2-2.mp3",
    "UI_Puzzle_Bomb_MakeLv_2-3.mp3",
    "UI_Puzzle_Bomb_Combine.mp3",
    "UI_Puzzle_Bomb_BreakRocket.mp3",
    "UI_Puzzle_Bomb_BreakPopcorn.mp3",
    "UI_Puzzle_Bomb_BreakShootingstar.mp3",
    "UI_Puzzle_Bomb_BreakMirrorball.mp3",
    "UI_Puzzle_Bomb_GGM.mp3",
    "UI_Puzzle_Special_BreakParcel.mp3",
    "UI_Puzzle_Special_BreakPapers.mp3",
    "UI_Puzzle_Special_BreakLock.mp3",
    "UI_Puzzle_Special_BreakIce.mp3",
    "UI_Puzzle_Special_GoingHomeComplete.mp3",
    "UI_Puzzle_Chance_BlockArrived.mp3",
    "UI_Puzzle_Special_ApprovalMove.mp3",
    "UI_Puzzle_Special_GSNsatisfied.mp3",
    "UI_Puzzle_Special_MBJAngry.mp3",
    "UI_Special_FindCat.wav",
    "UI_Special_RescueCat.wav",
    "UI_Puzzle_Chance_LSSRush.mp3",
    "UI_Puzzle_Chance_GGMExplosion.mp3",
    "UI_Puzzle_Item_Hammer.mp3",
    "UI_Puzzle_Item_NMM.mp3",
    "UI_Puzzle_Special_RescueChar_CWW_1.mp3",
    "UI_Puzzle_Special_RescueChar_NNR.mp3",
    "UI_Puzzle_Special_GoingHomeComplete.wav",
    "UI_Puzzle_Special_GoingHomeCheer_1.mp3",
    "UI_Puzzle_Chance_BlockMoving.mp3",
    "UI_Puzzle_Special_ApprovalHit.mp3",
    "UI_Puzzle_Special_CanHit.mp3",
    "UI_Puzzle_Special_CupHit.mp3",
    "UI_Puzzle_Special_CoffeeCleaned.mp3",
    "UI_Puzzle_Special_CoffeeSpreads.mp3",
    "UI_Puzzle_Special_Belt.mp3",
    "UI_Puzzle_Chance_Freeze.mp3",
};
static_assert(std::size(sounds) == size_t(Sound::Count));
}

void hear(Sound sound) {
    vqGame* game = vqGame::ifAny();
    if (!game)
        return;
    const std::string_view name = sounds[size_t(sound)];
    const size_t dot = name.rfind('.');
    game->playSound(std::string("sound/").append(name.substr(0, dot)), name.substr(dot + 1));
}
}
