#pragma once
#include "framework/kit/widgets.h"
#include "puzzle/flow/clear/rewards.h"

namespace puzzle {
// The pictures of a clear: the banner, three colleagues, star, coins and cells. Shares run from 0 to 1.
class ResultScreen : public canvas::Node {
public:
    enum Button { Next = 100, Double = 106, ToTown = 113 };
    static void preload(); // while the stage begins
    bool init(std::function<void(int button)> clicked);

    void showBanner(float share); // how dark it is behind it
    bool hasBannerPlayed() const;
    void fadeBanner(float share);  // 1: it is gone
    void bringInHero(float share); // who thinks of the coins
    void bringInOthers(float share);
    void showPrizes(const Winnings::Cells& cells);
    void complete(const Winnings::Cells& cells); // all of that at once
    void showCoins(int coins);
    void setNewCoinEffect(canvas::Vec2 at, float cellSize); // nothing when thirty are rising already

    void showNextButton();
    void makeADDoubleButton(bool canSeeAd); // in its place, with the one that leaves
    void removeButtons();

private:
    void darken(float share);
    void drawCellBonus(const Winnings::Cells& cells);

    framework::Widgets m_middle, m_floor;
    canvas::Node *m_shade = nullptr, *m_coins = nullptr;
};
}
