#pragma once
#include "framework/kit/window_common.h"
#include "gamedata/assets.h"

struct vqGameDataShop;

// Sells one outfit for coins, and puts it on. Two rows of the shop sell it: the cheaper one holds from a stage on.
class vqWindowBuySkin : public vqWindowCommon {
public:
    void initWindow(int employeeIndex, const std::string& skinName);
    void clickBuy();
    void doBuy();

private:
    void clicked(int) override { clickBuy(); }
    void addPreview();
    void updateMenu();
    const vqGameDataShop& priceRow() const;

    int m_employeeIndex = -1;
    std::string m_skinName;
    const vqGameDataShop *m_baseRow = nullptr, *m_discountRow = nullptr;
    const vqGameDataShop* m_shownRow = nullptr; // and
    vqGameResourceData m_shownAssets;           // what the button was made for
};
