#pragma once
#include "framework/kit/window_common.h"
#include "gamedata/assets.h"
#include "shop/rewards/action_fly_asset.h"

struct vqGameDataShop;

// What a purchase brought, which is credited already: what was owned before, and what came to it. Its opener closes it
// when it asks for that.
class vqWindowShopPurchaseResult : public vqWindowCommon {
public:
    // Without a shop index (-1) it is no purchase; without reward ids `given` is what came. "" is the usual title.
    void initResult(int shopIndex, const vqGameResourceData& given, const std::vector<int>& rewardIds,
                    const std::string& titleKey);
    void closeWhenSeen(canvas::Task then = {}); // spares the opener the asking
    bool isNeedToClose() const { return m_needToClose; }

    void clickOk();
    void clickBackbutton() override { clickOk(); }
    void showAssetMoveAnimation();                         // once
    void endAssetMoveAnimation() { m_needToClose = true; } // spare
    static canvas::Vec2 getAssetPos(int cell, bool wide);  // two cells to a row, from the first row down

private:
    void clicked(int) override { clickOk(); }
    void showProduct(const vqGameDataShop* product);
    void showGains(const vqGameResourceData& gained);

    std::vector<vqActionFlyAsset::Gain> m_gains;
    bool m_needToClose = false;
};
