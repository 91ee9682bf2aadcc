#include "puzzle/view/sounds.h"
#include "framework/game.h"

namespace puzzle {
namespace {
constexpr std::string_view sounds[] = {
    // as in the board's list; all but the wav files begin with "UI_Puzzle_"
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
    "Special_ApprovalMove",
    "Special_GSNsatisfied",
    "Special_MBJAngry",
    "UI_Special_FindCat.wav",
    "UI_Special_RescueCat.wav",
    "Chance_LSSRush",
    "Chance_GGMExplosion",
    "Item_Hammer",
    "Item_NMM",
    "Special_RescueChar_CWW_1",
    "Special_RescueChar_NNR",
    "UI_Puzzle_Special_GoingHomeComplete.wav",
    "Special_GoingHomeCheer_1",
    "Chance_BlockMoving",
    "Special_ApprovalHit",
    "Special_CanHit",
    "Special_CupHit",
    "Special_CoffeeCleaned",
    "Special_CoffeeSpreads",
    "Special_Belt",
    "Chance_Freeze",
};
static_assert(std::size(sounds) == size_t(Sound::Count));
}

void hear(Sound sound) {
    vqGame* game = vqGame::ifAny();
    if (!game)
        return;
    const std::string_view name = sounds[size_t(sound)];
    if (name.ends_with(".wav"))
        game->playSound(std::string("sound/").append(name.substr(0, name.rfind('.'))), "wav");
    else
        game->playSound(std::string("sound/UI_Puzzle_").append(name), "mp3");
}
}
