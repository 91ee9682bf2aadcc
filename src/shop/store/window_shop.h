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
    static Type usualType();   // that of the event while one runs
    void showGoods(int asset); // the whole list, from the first offer on that has some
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
    enum Page { FirstPage, WholeList };
    struct Kind; // what sets the types apart
    static const Kind kinds[];
    const Kind& kind() const;

    // What it shows, in window_shop.cpp
    void initShop(int shopType, const vqGameDataRecommendPuzzle* advice);
    template<class Panel> Panel* addPanel();
    template<int counted> void addSign();
    void addAdvice();
    void addEvent();
    void addPromotion();
    std::vector<vqShopData> frontPage() const;
    std::vector<vqShopData> allOffers() const;
    std::vector<vqShopData> advisedOffer() const;
    std::vector<vqShopData> eventOffers() const;
    void updateWindow(); // asks for the list again
    void requestList();
    void listCame();
    void showEventBanner();
    void setShopState(Page page);
    canvas::Rect viewFor(float boardWidth) const;
    std::optional<float> placeOfWanted(); // in the view; none: nothing is wanted, or its offer hasn't come yet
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
    Page m_page = FirstPage;
    std::optional<Page> m_nextPage;
    const vqGameDataRecommendPuzzle* m_advice = nullptr;
    std::string m_recommendedId; // as the store names it
    std::optional<int> m_wanted; // the asset that the list is to show, once it has come
    class vqLayerShopCardBoard* m_board = nullptr;
    canvas::Weak<vqWindowCommonScrollViewLayer> m_view;
    canvas::Weak<canvas::Node> m_celebration;
    canvas::Weak<vqWindowShopUserPromotion> m_promotion;
    net::Errand m_list, m_purchase;
    framework::RewardVideo m_video;
    bool m_wantsList = false, m_closeRequested = false, m_sawExpired = false;
    float m_untilItSells = 0; // seconds
};

inline vqWindowShop* g_windowShop = nullptr; // the newest one that stands: it takes completed payments
