#pragma once
#include "framework/kit/widgets.h"
#include "gamedata/assets.h"

class vqLayerAssetHeart;

// A bar with one of the player's assets: hearts, stars, coins or energy. The number runs after the real one. A
// tap opens the window where there is more of it; stars and coins only when the bar was made so.
class vqLayerGameAsset : public canvas::Node {
public:
    bool init(int asset, bool opensShop);
    void update(float dt) override;

private:
    void showHearts(bool infinite);
    void updateAmount(float dt);
    int64_t countedAmount() const; // without what still flies to its counter
    std::string heartTime() const;
    bool tapped(const canvas::Touch& touch);

    int m_asset = -1;
    bool m_opensShop = false, m_infinite = false;
    int64_t m_shown = 0, m_counted = 0;
    float m_gathered = 0;
    canvas::Weak<vqLayerAssetHeart> m_hearts;
    framework::Widgets m_widgets;
};

inline bool g_isClickedAssetShop = false; // this tap opened a window: the map below leaves it alone
