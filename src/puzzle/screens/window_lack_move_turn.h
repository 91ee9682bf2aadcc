#pragma once
#include "framework/kit/popup_window.h"

namespace puzzle {
struct Progress;
}

// No move is left: five more for coins, or the stage is given up. A streak that would end with it is named.
class vqWindowLackMoveTurn : public vqWindowCommonPopup {
public:
    using Answered = std::function<void(bool hasBought)>;
    void initWindow(bool hasSale, int streak = 0, Answered answered = {});
    void update(float dt) override;
    void clickBackbutton() override;

private:
    void clicked(int number) override;
    void showWhatIsLeft(const puzzle::Progress& progress);
    void updatePurchaseButton();
    void buy();
    void answer(bool hasBought);
    void startSale();
    void updateSale(float dt);
    void dropSaleBoard();
    bool isAffordable() const;

    Answered m_answered;
    framework::Widgets m_scene; // counted from the middle of the screen
    enum class Sale { None, Waiting, Burning, Reduced } m_sale = Sale::None;
    float m_burning = 0, m_boardDrop = 0;
    int m_price = 0, m_charge = 0;
    bool m_isShownAffordable = false, m_isSeen = false;
};
