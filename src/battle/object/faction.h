// The two sides of a battle. The player's team walks to the right, the enemy to the left.
#pragma once
#include "prelude.h"

namespace battle {
enum Faction { EveryFaction = -1, Team = 0, Enemy = 1 };
}

constexpr int getOpponentFaction(int faction) { return 1 - faction; }
constexpr bool isOpponentFaction(int one, int other) { return one != other; }
constexpr bool isBattleFaction(int faction) { return faction == battle::Team || faction == battle::Enemy; }
inline std::span<const int> getAllFactionList() {
    static constexpr int all[] = {battle::Team, battle::Enemy};
    return all;
}
inline std::span<const int> getOpponentFactionList(int faction) {
    return isBattleFaction(faction) ? getAllFactionList().subspan(size_t(getOpponentFaction(faction)), 1)
                                    : std::span<const int>();
}

struct vqFactionForSearch {
    int faction = battle::EveryFaction;
    bool opponent = false; // all who are not of this faction

    constexpr bool isSearchFaction(int other) const {
        return faction == battle::EveryFaction || (other != battle::EveryFaction && opponent == (other != faction));
    }
    std::span<const int> getSearchFactionList() const {
        return faction == battle::EveryFaction ? getAllFactionList()
                                               : getOpponentFactionList(opponent ? faction : 1 - faction);
    }
};
