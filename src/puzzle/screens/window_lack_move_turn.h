#pragma once
#include "framework/kit/popup_window.h"

namespace puzzle {
struct Progress;
}

// No move is left: five more for coins, or the stage is given up. The stage learns which from the stage requests.
class vqWindowLackMoveTurn : public vqWindowCommonPopup {
public:
    void initWindow(bool hasSale);
    void update(float dt) override;
    void clickBackbutton() override { clicked(framework::closeNumber); }

private:
    void clicked(int number) override;
    void showWhatIsLeft(const puzzle::Progress& progress);
    void updatePurchaseButton();
    void buy();
    void doCancelAct();
    void startSale();
    void updateSale(float dt);
    void dropSaleBoard();
    bool isAffordable() const;

    framework::Widgets m_scene; // counted from the middle of the screen
    enum class Sale { None, Waiting, Burning, Reduced } m_sale = Sale::None;
    float m_burning = 0, m_boardDrop = 0;
    int m_price = 0, m_charge = 0;
    bool m_isShownAffordable = false, m_isClosing = false;
};
