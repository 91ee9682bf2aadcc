#include "shop/store/window_shop.h"
#include "canvas/app.h"
#include "engine/engine_root.h"
#include "engine/language.h"
#include "engine/screen_metrics.h"
#include "engine/settings.h"
#include "framework/game.h"
#include "framework/kit/looks.h"
#include "framework/kit/node_helpers.h"
#include "gamedata/assortment.h"
#include "gamedata/shop.h"
#include "gamedata/stages.h"
#include "gamedata/string_table.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/products.h"
#include "shop/rewards/grants.h"
#include "shop/store/layer_shop_card.h"
#include "shop/store/layer_shop_card_board.h"
#include "shop/store/purchase.h"
#include "shop/store/window_recommend_puzzle_item.h"
#include "shop/store/window_shop_package_event.h"
#include "shop/store/window_shop_user_promotion.h"
#include "town/game_map.h"
#include "ui/account/window_confirm_terms.h"

using namespace canvas;
using namespace framework;
using shop::BoxSize;

namespace {
enum { Banner = 1, Sign };
constexpr float termsHeight = 45; // a tap below this is one on the line about the terms

std::vector<vqWindowShop*> openShops; // the newest last

const vqGameDataRecommendPuzzle* takeAdvice() {
    const int stage =
        g_showRecommendPuzzleItemStage >= 1 ? std::exchange(g_showRecommendPuzzleItemStage, -1) : player().currentStage;
    return vqGameDataRecommendPuzzleManager::the().getCommonGameDataByIndex(stage);
}

void takeOffers(std::vector<vqShopData>& entries, BoxSize size, int most) {
    for (const vqShopData& offer : player().getShopDataList())
        if (shop::boxSizeOf(offer.shopIndex) == size && most-- > 0)
            entries.push_back(offer);
}

std::vector<int> offersWithoutServer(int shopType) { // newcomers are greeted with the first of all
    std::vector<int> offers;
    for (const vqGameDataShop* row :
         assortment::offersOf(shopType == vqWindowShop::Star ? "star" : "normal", shop::customer()))
        if (shopType != vqWindowShop::Promotion || offers.empty())
            offers.push_back(row->index);
    return offers;
}

float room(const ScrollView& view) { return std::max(0.f, view.inner().x - view.size().x); }

void present(vqWindowShopUserPromotion& panel, const vqGameDataShop* row) {
    const auto textOr = [row](std::string vqGameDataShop::*key, const char* usual) {
        return textOf(!row || shop::isTicket(*row) || (row->*key).empty() ? usual : row->*key);
    };
    panel.updateDesc(textOr(&vqGameDataShop::shopTitle, "shopadd_desc_83"),
                     textOr(&vqGameDataShop::shopDesc, "shopadd_desc_92"));
}

const ListedWindow listed("shop", [](Node* parent) { vqWindowShop::make(parent, modalHeight, vqWindowShop::Normal); });
}

using Shop = vqWindowShop;
struct Shop::Kind {
    const char* word;                                   // for the server
    void (Shop::*addHead)();                            // what stands above the cards, or beside them
    std::vector<vqShopData> (Shop::*firstPage)() const; // its cards
    Vec2 panel{};                                       // the lower left corner of what stands beside them, and
    float cardsAt = 0;                                  // where they begin then: from the middle of the screen
    float bannerBelowTop = 102, besideCards = 20;       // the latter in the width of their board

    bool hasPanel() const { return panel != Vec2(); } // else it has the whole list too
};
constexpr Shop::Kind Shop::kinds[] = {
    {"normal", &Shop::addSign<vqGameResourceData::Coin>, &Shop::frontPage},
    {"star", &Shop::addSign<vqGameResourceData::Star>, &Shop::allOffers, {}, 0, 102, -82},
    {"recommend", &Shop::addAdvice, &Shop::advisedOffer, {-765, -500}, 313, 40}, // clear of the bubble with praise
    {"package_event", &Shop::addEvent, &Shop::eventOffers, {-893, -500}, -72},
    {"promotion_by_user_type", &Shop::addPromotion, &Shop::allOffers, {-786, -500}, 248}};

const vqWindowShop::Kind& vqWindowShop::kind() const { return kinds[m_type]; }

// --- coming and going ---

vqWindowShop* vqWindowShop::make(Node* parent, int z, int shopType) {
    const vqGameDataRecommendPuzzle* advice = shopType == Recommend ? takeAdvice() : nullptr;
    if (!parent || (shopType == Recommend && !advice)) {
        showNextTownPopup();
        return nullptr;
    }
    vqWindowShop* window = g_windowShop = openShops.emplace_back(parent->add(build<vqWindowShop>(), z));
    window->initShop(shopType >= Normal && shopType <= Promotion ? shopType : Normal, advice);
    return window;
}

vqWindowShop::Type vqWindowShop::usualType() {
    return g_server.shopEventData.iap_index.empty() ? Normal : PackageEvent;
}

vqWindowShop::~vqWindowShop() { stepDown(); }

void vqWindowShop::exited() { stepDown(); }

void vqWindowShop::stepDown() {
    std::erase(openShops, this);
    g_windowShop = openShops.empty() ? nullptr : openShops.back();
}

void vqWindowShop::leave() {
    if (isRemoved())
        return;
    const bool wasNewest = g_windowShop == this;
    stepDown();
    vqWindowCommon::leave();
    if (!g_windowShop)
        showNextTownPopup();
    else if (wasNewest) // the player's list of offers is this one's now
        g_windowShop->updateWindow();
}

void vqWindowShop::closeWindow() {
    if (isWaiting() || isRemoved())
        return;
    if (vqAdWatchData& ads = player().getAdWatchDataRef(); m_type == PackageEvent && ads.promotionSeeCnt() == 0) {
        ads.addSeePromotionSeeCnt();
        make(parent(), modalHeight, Promotion);
    }
    vqWindowCommon::closeWindow();
}

bool vqWindowShop::isWaiting() const {
    return m_wantsList || m_list.isUnderWay() || m_purchase.isUnderWay() || m_video.isRunning() ||
           vqPurchase::the().isUsingStore();
}

void vqWindowShop::updateClosing() {
    widgets.show(closeNumber, !isWaiting());
    setBackKeyEnabled(!isWaiting());
}

// --- what it shows ---

void vqWindowShop::initShop(int shopType, const vqGameDataRecommendPuzzle* advice) {
    m_type = shopType;
    m_advice = advice;
    dim(shadeOpacity);
    const Vec2 screen = addScreen(widgets, *this, 20, [this](int) {
        closeSound();
        closeWindow();
    });
    widgets.add(label("shopadd_desc_20", 24, white).at(screen.x / 2, 22));
    widgets.add(closeButton(Close::Book, screen.x - 121, screen.y - 102));
    (this->*kind().addHead)();

    Finger finger = everyFinger();
    finger.ended = [this](const Touch& touch) {
        if (std::max(touch.start.y, touch.at.y) <= termsHeight * getGameUiScale() && parent())
            parent()->add(build<vqWindowConfirmTerms>(), z() + 1)->initWindow(false);
    };
    ignoreInput();
    listen(std::move(finger));

    updateEachStep();
    if (IS_SINGLE_MODE)
        listCame();
    else
        updateWindow();
}

template<class Panel> Panel* vqWindowShop::addPanel() {
    Panel* panel = add(build<Panel>(), 1);
    panel->setScale(getGameUiScale());
    panel->setPosition(app::window() * 0.5f + kind().panel * getGameUiScale());
    return panel;
}

template<int counted> void vqWindowShop::addSign() {
    const Vec2 screen = screenSize();
    shop::addCounter(*this, counted);
    widgets.add(picture("ui/img_store_sign.png").at(screen.x / 2, screen.y).anchor(0.5f, 1).as(Sign));
    widgets.add(label("msg_246", 54, heavy(onBoard)).at(280, 56).fit(330).in(Sign));
}

void vqWindowShop::addAdvice() {
    bool isSale = false;
    m_recommendedId = m_advice->getRecommendPackage(isSale);
    addPanel<vqWindowRecommendPuzzleItem>()->initLayer(*m_advice);
}

void vqWindowShop::addEvent() { addPanel<vqWindowShopPackageEvent>()->initLayer(g_server.shopEventData); }

void vqWindowShop::addPromotion() {
    m_promotion = addPanel<vqWindowShopUserPromotion>();
    m_promotion->initLayer();
}

void vqWindowShop::showGoods(int asset) {
    m_wanted = asset;
    m_nextPage = WholeList;
}

void vqWindowShop::updateWindow() {
    m_wantsList = !m_list.isUnderWay();
    updateClosing();
}

void vqWindowShop::requestList() {
    if (IS_SINGLE_MODE)
        return listCame();
    Json request = net::action("shop_list").set("shop_type", kind().word);
    for (int group = 1; m_type == Promotion && group <= 4; ++group) {
        const std::string key = "user_promotion_type_" + std::to_string(group);
        request.set(key, vqEngineRoot::the().getFirebaseRemoveConfigValue(key) == "true");
    }
    m_list.send(net::Request::Shop, request, [this](bool ok) {
        ok ? listCame() : closeUnanswered();
        updateClosing();
    });
}

void vqWindowShop::listCame() {
    if (IS_SINGLE_MODE)
        player().initShopData(offersWithoutServer(m_type));
    setShopState(m_page);
    if (g_windowShop == this && !m_purchase.isUnderWay() && !m_celebration)
        vqPurchase::the().getReservedPurchase();
    showEventBanner();
}

void vqWindowShop::showEventBanner() {
    widgets.remove(Banner);
    const std::string words =
        engine::byLanguage(g_server.shopEventMsgEn, g_server.shopEventMsg, g_server.shopEventMsgEn);
    const Vec2 screen = screenSize();
    if (g_server.shopEventState == 1 && !words.empty())
        widgets.add(label("", 33, {{255, 232, 37}, {0, 0, 0}, 2})
                        .right()
                        .at(screen.x - 202, screen.y - kind().bannerBelowTop)
                        .fit(480)
                        .as(Banner),
                    words);
}

std::vector<vqShopData> vqWindowShop::allOffers() const { return player().getShopDataList(); }

std::vector<vqShopData> vqWindowShop::frontPage() const {
    const vqAdWatchData& ads = player().getAdWatchData();
    const bool free = ads.isCanSeeAd(ad::ShopFreeCoins), gift = free || ads.isCanSeeAd(ad::ShopVideo);
    std::vector<vqShopData> entries;
    takeOffers(entries, BoxSize::Set, 2);
    takeOffers(entries, BoxSize::Coin, gift ? 2 : 3);
    if (gift)
        entries.push_back({free ? shop::FreeCoinCard : shop::VideoCard});
    entries.push_back({shop::MoreCard});
    return entries;
}

std::vector<vqShopData> vqWindowShop::advisedOffer() const {
    const vqGameDataShop* row = vqGameDataShopManager::the().getGameDataShopByIapId(m_recommendedId);
    return row ? std::vector{vqShopData{.shopIndex = row->index, .recommended = true}} : std::vector<vqShopData>();
}

std::vector<vqShopData> vqWindowShop::eventOffers() const {
    std::vector<vqShopData> entries;
    for (const int index : g_server.shopEventData.iap_index)
        entries.push_back({index});
    return entries;
}

Rect vqWindowShop::viewFor(float boardWidth) const { // in the pixels of the design
    constexpr float height = 989, boardHeight = 869, margin = 10, frontWidth = 1912;
    const Vec2 screen = screenSize();
    const float y = std::max(50.f, (screen.y - 130 - boardHeight) / 2);
    if (!kind().hasPanel() && m_page == FirstPage) // what fits stands in the middle
        return {(screen.x - std::min(frontWidth, boardWidth + kind().besideCards)) / 2, y, frontWidth, height};
    const float left = kind().hasPanel() ? screen.x / 2 + kind().cardsAt : margin;
    return {left, y, screen.x - left, height};
}

void vqWindowShop::setShopState(Page page) {
    const ScrollView* before = m_view && page == m_page ? m_view->getScrollView() : nullptr;
    const float scrolled = before ? before->percent() * room(*before) / 100 : 0; // what was seen stays
    m_page = page;
    m_untilItSells = secondsOfDoubleTap; // a finger that comes now still means what lay here before
    const std::vector<vqShopData> entries = page == WholeList ? allOffers() : (this->*kind().firstPage)();
    m_closeRequested = entries.empty(); // he has bought all the stars that he can use, or its time is up
    if (m_promotion && !entries.empty())
        present(*m_promotion.get(), entries.front().getGameDataShop());

    Ptr<vqLayerShopCardBoard> board = build<vqLayerShopCardBoard>();
    board->initLayer(entries);
    if (m_view)
        m_view->leave();
    const float scale = getGameUiScale();
    const Rect area = viewFor(board->size().x);
    auto* layer = add(build<vqWindowCommonScrollViewLayer>(), 10);
    constexpr Vec2 rim{10, 20}; // badges and glowing frames reach beyond their cards
    layer->initInventory((area.origin() - rim) * scale, (area.size() + rim) * scale);
    Ptr<Node> content = build<Node>();
    m_board = content->add(std::move(board));
    m_board->setScale(scale);
    m_board->setPosition(rim * scale);
    m_board->setListener(this);
    m_board->setScrollView(layer->getScrollView());
    layer->getScrollView()->setContent(std::move(content), Vec2{m_board->size().x + 4 * rim.x, area.h + rim.y} * scale);
    m_view = layer;
    if (const float most = room(*layer->getScrollView()); most > 0)
        layer->getScrollView()->jumpTo(std::min(placeOfWanted().value_or(scrolled) / most, 1.f) * 100);
}

std::optional<float> vqWindowShop::placeOfWanted() {
    for (int i = 0; const vqLayerShopCard* card = m_board->getLayerShopCard(i); ++i) {
        const vqGameDataShop* row = shop::productOf(card->shopIndex());
        if (m_wanted && row && shop::brings(*row, *m_wanted)) {
            m_wanted.reset();
            return m_board->getCardPos(i).x * getGameUiScale();
        }
    }
    return {};
}

void vqWindowShop::update(float dt) {
    m_untilItSells -= dt;
    if (m_nextPage)
        setShopState(*std::exchange(m_nextPage, {}));
    else if (std::exchange(m_wantsList, false))
        requestList();
    else if (m_closeRequested && !m_celebration)
        closeWindow();
    else if (!isWaiting() && !m_celebration)
        watchTimeLimits();
    updateClosing();
}

void vqWindowShop::watchTimeLimits() {
    const bool expired = !IS_SINGLE_MODE && player().isExistExpiredShop();
    if (expired && !m_sawExpired) // once, also when the answer fails or still lists it
        updateWindow();
    m_sawExpired = expired;
}

// --- fingers on the cards ---

void vqWindowShop::clickInventory(vqCommonScrollViewCardList*, int index, bool, Vec2) {
    if (Node* card = m_board->getLayerShopCard(index); card && !isWaiting())
        card->setScale(0.9f);
}

void vqWindowShop::touchEndInventory(vqCommonScrollViewCardList*, int index) {
    if (Node* card = m_board->getLayerShopCard(index))
        card->setScale(1);
}

void vqWindowShop::selectInventory(vqCommonScrollViewCardList* list, int index, bool byTouch, Vec2) {
    touchEndInventory(list, index);
    const vqLayerShopCard* card = m_board->getLayerShopCard(index);
    const bool isDoubleTap = byTouch && m_untilItSells > 0;
    if (!card || isDoubleTap || isWaiting() || m_celebration)
        return;
    choose(card->shopIndex());
    updateClosing();
}
