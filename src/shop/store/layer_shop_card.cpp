#include "shop/store/layer_shop_card.h"
#include "engine/language.h"
#include "engine/settings.h"
#include "framework/kit/icons.h"
#include "framework/kit/looks.h"
#include "framework/kit/texts.h"
#include "gamedata/rewards.h"
#include "gamedata/shop.h"
#include "gamedata/string_table.h"
#include "platform/store.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/season_ticket_manager.h"
#include "shop/products.h"

using namespace canvas;
using namespace framework;
using shop::BoxSize;

namespace {
enum { Presenter = 1, Bubble, Caption, Badge, Bar, Countdown, Praise };
constexpr int coinSlot = vqGameResourceData::Coin;
constexpr Ink onOrange{{255, 255, 255}, {151, 73, 10}, 3}, onBlue{{255, 255, 255}, {18, 92, 134}, 3},
    onPurple{{255, 255, 255}, {72, 48, 143}, 4}, onRed{{255, 255, 255}, {140, 32, 39}, 2},
    coinInk{{255, 235, 100}, {90, 33, 33}, 3}, oldAmountInk{{120, 96, 76}, {255, 255, 255}, 2};

constexpr Widget corner(const char* file, float x, float y) { return picture(file).at(x, y).anchor(0, 0); }

// --- the front page's own cards ---

constexpr auto giftCard(Widget presenter, float bubbleX, Widget words, const char* caption) {
    return table(corner("ui/Img_store_bubble01.png", bubbleX, 217).as(Bubble), words.in(Bubble),
                 clip(Presenter, 396, 243).at(0, 119).z(2), presenter.scale(0.33f).in(Presenter),
                 slice("ui/Btn_store01_22_2", 325, 90).at(198, 30).anchor(0.5f, 0).z(3).as(Caption),
                 label(caption, 40, onOrange).at(162, 47).fit(280).in(Caption));
}
constexpr auto videoCard = giftCard(person("Chr_007", "Coin_Front").dressedAs(20).at(198, -70), 7,
                                    label("shopadd_desc_32", 33).at(191, 136).wrap(330).fit(0, 76), "msg_165");
constexpr auto freeCoinCard = table(giftCard(person("Chr_011", "Coin_Front").dressedAs(6).at(198, -40), 10,
                                             label("shopadd_desc_31", 33).at(230, 136).wrap(250).fit(0, 76), "msg_164"),
                                    corner("ui/icn_store02.png", -20, 291).z(3).as(Badge),
                                    label("msg_274", 30, onRed).at(64, 64).turned(-6).fit(100).in(Badge));
constexpr Widget moreArrow = picture("ui/icon_collection_next.png.png").flipped().scale(0.7f).in(Caption);
constexpr auto moreCard =
    table(corner("ui/Img_store_bubble02.png", 83, 169).as(Bubble),
          label("msg_273", 30).at(196, 108).wrap(185).fit(0, 155).in(Bubble), clip(Presenter, 199, 243).at(0, 119).z(2),
          person("Chr_027", "Presentation_Front").dressedAs(35).at(99, -50).scale(0.33f).flipped().in(Presenter),
          slice("ui/Btn_store02_22_2", 325, 90).at(198, 30).anchor(0.5f, 0).z(3).as(Caption),
          label("msg_272", 40, onBlue).at(116, 47).fit(210).in(Caption), moreArrow.at(254, 47), moreArrow.at(284, 47));

// --- offers ---

constexpr auto setLines = table(corner("ui/Img_tack.png", 214, 785).z(3), dots<8>(98, 132));
constexpr auto saleTimer =
    table(slice("ui/Board_N_D_14.02", 382, 34).at(241, 518).turned(-2).z(2).as(Bar),
          clockFace().at(0, 17).scale(0.8f).in(Bar), label("", 26, white).at(191, 17).in(Bar).as(Countdown));
constexpr auto praise =
    table(corner("ui/Balloon_N_B.png", 134, 790).size(247, 164).z(4).as(Bubble),
          label("msg_270", 32).at(120, 104).in(Bubble).as(Praise), clip(Presenter, 133, 123).at(10, 820).z(4),
          person("Chr_033", "Idle_Front").dressedAs(41).at(66, -58).scale(0.26f).in(Presenter));
constexpr auto recommendedBadge = table(corner("ui/icn_store01.png", -7, 681).z(4).as(Badge),
                                        label("msg_275", 30, onRed).at(78, 50).turned(-15).fit(130).in(Badge));

bool showsOnItsOwn(int reward) { // coins stand above the others
    const vqGameDataReward* row = vqGameDataRewardManager::the().getCommonGameDataByIndex(reward);
    return row && row->kind != vqGameDataReward::None &&
           !(row->kind == vqGameDataReward::Asset && row->slot == coinSlot);
}

bool freesFromVideos(const vqGameDataShop& row) {
    return shop::isTicket(row) && vqSeasonTicket::bringsBenefits(row.index);
}

// Rows of three around the card's middle line. A ticket has its words below the first.
Vec2 rewardPlace(int i, int count, bool isTicket) {
    const int row = i / 3, inRow = std::min(3, count - 3 * row);
    const float top = count <= 3 && !isTicket ? 248 : 297;
    return {233 + (float(i % 3) - float(inRow - 1) / 2) * 125, top - float(row) * 98};
}
}

BoxSize shop::boxSizeOf(int shopIndex) {
    if (shopIndex >= VideoCard && shopIndex <= MoreCard)
        return BoxSize::Coin;
    const vqGameDataShop* row = productOf(shopIndex);
    const std::string_view size = row ? std::string_view(row->boxSizeType) : "";
    return size == "coin"   ? BoxSize::Coin
           : size == "star" ? BoxSize::Star
           : size == "set"  ? BoxSize::Set
                            : BoxSize::None;
}

void vqLayerShopCard::initCard(const vqShopData& entry) {
    m_entry = entry;
    setAnchor({0.5f, 0.5f});
    m_widgets.start(this, {});
    const BoxSize size = shop::boxSizeOf(entry.shopIndex);
    const vqGameDataShop* row = entry.getGameDataShop();
    if (size == BoxSize::None)
        return;
    if (entry.shopIndex < 0)
        return layBuiltIn();
    if (size == BoxSize::Coin)
        layCoins(*row);
    else if (size == BoxSize::Star)
        layStars(*row);
    else
        laySet(*row);
    addMarks(*row, size == BoxSize::Set);
    addPrice(*row, {size == BoxSize::Coin ? 201.5f : 231.5f, size == BoxSize::Coin ? 24.f : 34.f});
    update(0);
    updateEachStep(m_widgets.node(Countdown) != nullptr);
}

void vqLayerShopCard::useBoard(const Widget& board) {
    setSize(board.box);
    m_widgets.start(m_widgets.add(board), {});
}

void vqLayerShopCard::layBuiltIn() {
    useBoard(corner("ui/Board_store_back04.png", 20, 0).size(396, 400));
    if (m_entry.shopIndex == shop::VideoCard)
        m_widgets.lay(videoCard);
    else if (m_entry.shopIndex == shop::FreeCoinCard)
        m_widgets.lay(freeCoinCard);
    else
        m_widgets.lay(moreCard);
}

void vqLayerShopCard::layCoins(const vqGameDataShop& row) {
    useBoard(corner("ui/Board_store_back03.png", 20, 0).size(403, 417));
    m_widgets.add(corner("ui/Img_tack01.png", 186, 361).z(3));
    shop::addTitleArt(m_widgets, row,
                      {.person = {201, 163},
                       .figure = {201, 273},
                       .picture = {201, row.is2x ? 132.f : 100.f},
                       .pictureAnchor = {0.5f, 0}});
    addCoinAmount(row, 328, row.is2x ? 147 : 152);
}

void vqLayerShopCard::layStars(const vqGameDataShop& row) {
    useBoard(corner("ui/Board_store_back05.png", 0, 0).size(463, 851));
    m_widgets.add(corner("ui/Img_tack01.png", 214, 795).z(3));
    m_widgets.add(label(row.titleText.c_str(), 60, onPurple).at(232, 720).fit(390).z(2));
    if (!row.titleImage.empty())
        m_widgets.add(picture((row.titleImage + ".png").c_str()).at(231, 230).anchor(0.5f, 0).scale(0.5f));
}

void vqLayerShopCard::laySet(const vqGameDataShop& row) {
    useBoard(corner("ui/Board_store_back02.png", 0, 0).size(463, 851));
    const bool ticket = shop::isTicket(row);
    if (ticket || row.is2x || m_entry.recommended || !row.timelimitDesc.empty() || row.timelimitHour > 0)
        m_widgets.add(
            corner(ticket ? "ui/Board_store_back01_2.png" : "ui/Board_store_back01.png", -6, -18).size(476, 883).z(-1));
    m_widgets.lay(setLines);
    if (!row.is2x) // else the old amount stands there
        m_widgets.lay(dots<8>(98, 424));
    const bool tall =
        row.titleImage == "ui/img_store_limitededition08" || row.titleImage == "ui/img_store_limitededition09";
    shop::addTitleArt(m_widgets, row,
                      {.person = {231, 520}, .figure = {231, 650}, .picture = {231, tall ? 680.f : 650.f}});
    m_widgets.add(label(row.titleText.c_str(), 36).at(232, ticket ? 477 : 467).fit(360).z(2));
    if (ticket) {
        m_widgets.add(slice("ui/Board_N_D_17.02", 340, 34).at(234, 436).z(2).as(Bar));
        m_widgets.add(label(row.shopTitle.c_str(), 24, white).at(170, 17).fit(310).in(Bar));
        m_widgets.add(label(row.shopDesc.c_str(), 26).at(234, 192).wrap(400).fit(0, 99));
    }
    addTimeLimit(row);
    addCoinAmount(row, 388, row.is2x ? 377 : 382);
    addRewards(row);
}

void vqLayerShopCard::addTimeLimit(const vqGameDataShop& row) {
    if (row.timelimitDesc.empty()) {
        if (row.timelimitHour > 0 && !IS_SINGLE_MODE) // offline nothing runs out
            m_widgets.lay(saleTimer);
        return;
    }
    const std::string plate = (row.timelimitImage.empty() ? "ui/Icn_store_eventlabel03" : row.timelimitImage) + ".png";
    m_widgets.add(picture(plate.c_str()).at(231, 772).z(2).as(Bar));
    const std::string heading = engine::language() == engine::English ? "" : textOf("shopadd_desc_57") + ": ";
    m_widgets.add(label("", 24, {{255, 255, 255}, onPurple.stroke, 2}).at(172, 20).fit(300).in(Bar),
                  heading + textOf(row.timelimitDesc));
}

void vqLayerShopCard::addCoinAmount(const vqGameDataShop& row, float room, float y) {
    const int64_t coins = row.getCoin.getValue(coinSlot);
    Node* amount = m_widgets.add(label("", 50, coinInk).left().z(3), std::to_string(coins));
    const float width = amount->size().x, left = (room - width) / 2 + 58;
    amount->setPosition({left, y});
    m_widgets.add(picture("ui/Icn_L_coin.png").at(left - 38, y).scale(0.5f).z(3));
    if (!row.is2x)
        return;
    m_widgets.add(label("", 30, oldAmountInk).at(left + width / 2, y + 42).z(3), std::to_string(coins / 2));
    m_widgets.add(picture("ui/Icn_store_arrow_02.png").at(left + width / 2, y + 20).anchor(0.5f, 0).z(4));
}

void vqLayerShopCard::addRewards(const vqGameDataShop& row) {
    const int count = int(std::ranges::count_if(row.rewardIndex, showsOnItsOwn)) + freesFromVideos(row);
    auto nextPlace = [&, i = 0]() mutable { return rewardPlace(i++, count, shop::isTicket(row)); };
    for (const int reward : row.rewardIndex) {
        if (!showsOnItsOwn(reward))
            continue;
        Node* tile = m_widgets.board()->add(getRewardItemSpriteForShop(reward), 2);
        tile->setPosition(nextPlace());
        if (!row.is2x)
            continue;
        Widgets on;
        on.start(tile, {});
        const int before = vqGameDataRewardManager::the().getCommonGameDataByIndex(reward)->value2 / 2;
        on.add(label("", 28, oldAmountInk).right().at(98, 68).z(3), std::to_string(before));
        on.add(picture("ui/Icn_store_arrow03.png").at(91, 47).anchor(0.5f, 0).z(4));
    }
    if (!freesFromVideos(row))
        return;
    const Vec2 at = nextPlace();
    m_widgets.add(picture("ui/Board_popup_recomitemitem.png").at(at.x, at.y).z(2).as(Badge));
    m_widgets.add(picture("ui/Icn_ticket_no_videos.png").at(59, 48).scale(0.48f).in(Badge));
}

void vqLayerShopCard::addMarks(const vqGameDataShop& row, bool isSet) {
    if (m_entry.recommended && row.is2x) {
        m_widgets.lay(praise);
        stretchTo(*m_widgets.node(Praise), 200);
    }
    if (m_entry.recommended)
        m_widgets.lay(recommendedBadge);
    else if (row.is2x)
        m_widgets.add((isSet ? picture("ui/Icn_store_eventlabel01.png").at(84, 704)
                             : picture("ui/Icn_store_eventlabel02.png").at(84, 230))
                          .z(4));
}

void vqLayerShopCard::addPrice(const vqGameDataShop& row, Vec2 at) {
    const std::string price = shop::costsNoMoney(row) ? textOf("button_normal_32")
                              : row.iapId.empty()     ? ""
                                                      : platform::Store::the().priceText(row.iapId);
    m_widgets.add(slice("ui/Btn_N_A", 326, 89).at(at.x, at.y).anchor(0.5f, 0).z(3).as(Caption));
    m_widgets.add(label("", 40, onPaper).at(163, 46).fit(290).in(Caption), price);
}

void vqLayerShopCard::update(float) {
    m_widgets.setText(Countdown,
                      getSmallTimeString(int64_t(std::floor(player().getShopData(m_entry.shopIndex).expireSeconds))));
}
