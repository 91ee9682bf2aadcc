// What a clear changes for the player.
#pragma once
#include <array>

namespace puzzle {
void applyClear(bool isHeartSpent); // before anything is shown: heart, star, record, next stage

// The coins and energy cells of a cleared stage.
class Winnings {
public:
    static constexpr int baseCoins = 50;
    using Cells = std::array<int, 4>; // red, blue, purple, green: their slots among the assets follow each other

    void generateCellBonus(int stage, int streak);
    void give(int bonusMoves); // at the win, and again with what the firework has paid
    void giveCoinsAgain();
    int coins() const { return m_coins; }
    const Cells& cells() const { return m_cells; }

private:
    int m_coins = baseCoins;
    Cells m_cells{};
    bool m_isGiven = false;
};
}
