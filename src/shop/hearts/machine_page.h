#pragma once
#include "net/errand.h"
#include "shop/hearts/heart_window_page.h"

struct vqGameDataReward;

namespace shop {

// The boost machine: the player feeds it the cells that an outfit asks for, and switches the outfit's boost on.
class MachinePage : public HeartWindowPage {
public:
    enum Button { Leave = 103, FirstCell = 106, Bulk = 111, Activate };
    void update(float dt) override;

private:
    void lay() override;
    void layOutfit();
    void layCells();
    void showSmartBoostEffect(const vqGameDataReward& row);
    void showSmartboostButton();
    void showNotice(const char* key); // for a moment
    void showCounts();
    void updateBoostTimer();
    void exited() override; // however it closes, the cells go back

    void clicked(int number) override;
    void insert(int kind);
    void activate();
    void boostOpened();

    net::Errand m_errand;
    bool m_bulkInsert = true, m_showsBoostTimer = true, m_isActivated = false;
};
}
