// Energy cells put into a character's outfit, as the heart window and the character book tell each other; see
// vqGame::boosts().
#pragma once
#include "prelude.h"

inline bool IS_ENERGY_CELL_ON = true;

namespace framework {
struct Boosts {
    int heartWindowMode = 0;
    int smartBoostCharacterIndex = 0;
    std::string smartBoostSkinName;
    bool openBookAtBoostSkin = false, bookOpenedAtBoostSkin = false; // asked for, and then done
    std::array<bool, 4> smartBoostCloseFlags{};
    std::array<int, 4> eCellNeeded{};
    std::array<int, 5> eCellInserted{}, eCellOwned{10, 10, 10, 10, 10};
};

struct BoostedOutfit {
    int character;
    std::string_view skin;
    int buff; // of the account, while cells are in this outfit
};
std::span<const BoostedOutfit> boostedOutfits();
}
