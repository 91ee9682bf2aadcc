#pragma once
#include "framework/kit/card_list.h"
#include "framework/kit/reward_video.h"
#include "framework/kit/window_common.h"
#include "net/errand.h"

class vqWindowShopUserPromotion;
struct vqGameDataRecommendPuzzle;
struct vqGameDataShop;
struct vqShopData;

// The shop: cards on a board that scrolls, some kinds with a panel beside it. It can't be closed while it waits for the
// server, the store or a video.
class vqWindowShop : public vqWindowCommon, public vqInventoryListener {
public:
    enum Type { Normal, Star, Recommend, PackageEvent, Promotion };
    // Null when there is nothing to recommend; the town's next popup follows then, as it does when the last shop
    // closes.
    static vqWindowShop* make(canvas::Node* parent, int z, int shopType);
    static Type usualType(); // that of the event while one runs
    ~vqWindowShop() override;

    void purchase(const vqGameDataShop* row, const std::string& requestId = ""); // its payment has one
    void purchaseFailed() { updateClosing(); }
    bool isWaiting() const;
    int type() const { return m_type; }

    void closeWindow() override;
    void leave() override;
    void update(float dt) override;
    void selectInventory(vqCommonScrollViewCardList*, int index, bool, canvas::Vec2) override;
    void clickInventory(vqCommonScrollViewCardList*, int index, bool, canvas::Vec2) override;
    void touchEndInventory(vqCommonScrollViewCardList*, int index) override;

private:
    enum Page { FrontPage, WholeList };

    // What it shows, in window_shop.cpp
    void initShop(int shopType, const vqGameDataRecommendPuzzle* advice);
    void addHead(const vqGameDataRecommendPuzzle* advice);
    void updateWindow(); // asks for the list again
    void requestList();
    void listCame();
    void showEventBanner();
    void setShopState(Page page);
    std::vector<vqShopData> entriesOf(Page page) const;
    canvas::Rect viewFor(float boardWidth) const;
    void updateClosing();
    void watchTimeLimits();
    void exited() override;
    void stepDown();

    // Buying, in window_shop_buying.cpp
    void choose(int shopIndex);
    void takeFreeCoins();
    void watchForCoins();
    void watchFor(const vqGameDataShop& row);
    void takeForNothing(const vqGameDataShop& row);
    void pay(const vqGameDataShop& row);
    void giveAdReward(int shopIndex);
    bool purchaseOnDevice(const vqGameDataShop& row, const std::string& requestId);
    void showPurchased(const vqGameDataShop& row);

    int m_type = -1;
    Page m_page = FrontPage;
    std::optional<Page> m_nextPage;
    std::string m_recommendedId; // as the store names it
    class vqLayerShopCardBoard* m_board = nullptr;
    canvas::Weak<canvas::Node> m_view, m_celebration;
    canvas::Weak<vqWindowShopUserPromotion> m_promotion;
    net::Errand m_list, m_purchase;
    framework::RewardVideo m_video;
    bool m_wantsList = false, m_closeRequested = false, m_sawExpired = false;
};

inline vqWindowShop* g_windowShop = nullptr; // the newest one that stands: it takes completed payments
