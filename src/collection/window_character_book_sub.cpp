#include "collection/window_character_book_sub.h"
#include "collection/layer_character_book_list.h"
#include "collection/layer_character_skin_list.h"
#include "collection/page_looks.h"
#include "collection/window_character_book.h"
#include "collection/window_collect_all_activate.h"
#include "collection/window_get_building_reward_all.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "framework/game.h"
#include "framework/kit/button_types.h"
#include "framework/kit/icons.h"
#include "framework/kit/texts.h"
#include "gamedata/collection.h"
#include "gamedata/string_table.h"
#include "gamedata/town.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/store/window_buy_skin.h"

using namespace canvas;
using namespace collection;
using namespace framework;

namespace {
enum { PageBoard = 1, Paper, DetailBoard, Photo };
using Sub = vqWindowCharacterBookSub;

struct Tab {
    const char *title, *texture;
};
constexpr Tab tabs[] = {{"msg_221", "ui/texture_Board_collection_57.04_character.png"},
                        {"msg_222", "ui/texture_Board_collection_building.png"},
                        {"msg_223", "ui/texture_Board_collection_prop.png"},
                        {"msg_224", "ui/texture_Board_collection_loading.png"}};
const Tab& tabOf(int kind) { return tabs[kind > 0 && size_t(kind) < std::size(tabs) ? kind : 0]; }

constexpr Widget pageBoard = slice("ui/Board_collection_128.04", 1459, 888).anchor(0, 0).as(PageBoard);
constexpr Widget paper = slice("ui/Board_collection_57.04", 1370, 777).anchor(0, 0).z(0).in(PageBoard).as(Paper);
constexpr Widget title = label("", 56, {{70, 54, 54}, {255, 253, 246}, 3}).left().in(Paper);
constexpr auto listPage =
    table(pageBoard, paper.at(51, 67),
          popupButton(Sub::CollectAll, button::CollectAll).size(250, 99).anchor(0, 0).at(970, 655).in(Paper),
          picture("ui/Icn_itemc03.png").at(-50, 47).in(Sub::CollectAll), closeButton(Close::Book).in(PageBoard));
constexpr auto detailPage =
    table(pageBoard, paper.at(5, 145).turned(4),
          slice("ui/Board_collection_56.2", 1386, 718).at(729, 444).in(PageBoard).as(DetailBoard),
          closeButton(Close::Corner, 1348, 732).in(PageBoard));
constexpr Rect listView{130, 112, 1278, 573};
constexpr float pressed = 0.95f;

// The page of a building, a decoration or a loading picture.
constexpr auto thingPage =
    table(photoFrame.size(638, 649).at(60, 29).turned(-2).z(0), photoFrame.size(638, 649).at(50, 39).as(Photo),
          rule<16>(721, 584), rule<16>(721, 487));
constexpr Widget thingTitle = label("", 48, heavy(onBoard)).left().at(717, 640).fit(590);
constexpr Widget hintHead = label("msg_229", 34, onHead).left().at(717, 537).fit(200);
constexpr Widget hint = label("", 34).left().wrap(380).at(942, 537).fit(0, 84);
constexpr Widget description = label("", 40).left().top().wrap(610).at(717, 464).fit(0, 250);
constexpr auto rewardHeads = table(rule<16>(721, 192), label("msg_227", 34, onHead).left().at(717, 82).fit(310),
                                   label("msg_228", 34, onHead).left().at(717, 148).fit(310));
constexpr Widget rewardAmount = label("", 34).left().at(1112, 82);
constexpr Widget rewardPeriod = label("", 34).left().at(1042, 148).fit(300);

void addReward(Widgets& page, const vqGameDataBuildReward& reward) {
    page.lay(rewardHeads);
    page.add(picture((reward.rewardIcon + ".png").c_str()).anchor(0, 0.5f).at(1042, 82).scale(0.45f));
    page.add(rewardAmount, std::to_string(reward.asset.getValue(reward.slot)));
    page.add(rewardPeriod, getSmallTimeString(int64_t(reward.waitingTime) * 60));
}
}

vqWindowCharacterBookSub::vqWindowCharacterBookSub() { g_windowCharacterBookSub = this; }

vqWindowCharacterBookSub::~vqWindowCharacterBookSub() {
    if (g_windowCharacterBookSub == this)
        g_windowCharacterBookSub = nullptr;
}

void vqWindowCharacterBookSub::initWindow(vqWindowCharacterBook* book, int kind) {
    setAnchor({0, 0});
    m_book = book;
    m_kind = kind;
    widgets.start(this, [this](int button) { clicked(button); });
    m_boost.start(this, [this](int button) { clicked(button); });
    initUi(Page::List);
    every(1, [this] { updateCheckGetAllMenu(); });
    updateEachStep();
}

std::string vqWindowCharacterBookSub::getTitle() const { return textOf(tabOf(m_kind).title); }

void vqWindowCharacterBookSub::initUi(Page page) {
    m_page = page;
    widgets.clear();
    m_detail = {};
    m_list = nullptr;
    m_skinList = nullptr;
    m_portraitHolder = m_portrait = nullptr;
    m_selectedSkin.clear();
    const bool isList = page == Page::List;
    widgets.lay(isList ? std::span<const Widget>(listPage) : detailPage);
    widgets.add(picture(tabOf(m_kind).texture).anchor(0, 1).at(20, 759).z(0).in(Paper));
    widgets.add(isList ? title.at(47, 704).fit(384) : title.at(47, 714).fit(356), getTitle());
    if (isList)
        return updateCollectionList();
    m_detail.start(widgets.node(DetailBoard), [this](int button) { clicked(button); });
    if (m_kind != vqGameDataCollection::Character)
        return updateCollectionDetail();
    updateCollectionDetailCharacter();
    updateSkinMenu();
}

// --- the list ---

void vqWindowCharacterBookSub::updateCollectionList() {
    m_list = addCardList<vqLayerCharacterBookList>(widgets.node(PageBoard), listView, this);
    m_list->initList(m_kind, -1);
    m_list->updateList(-1); // nothing is chosen here, and a check mark would say that it was won
    m_list->scrollView().jumpTo(std::exchange(m_savedScroll, 0));
    updateCheckGetAllMenu();
}

void vqWindowCharacterBookSub::updateCheckGetAllMenu() { widgets.show(CollectAll, player().isExistBuildingReward()); }

void vqWindowCharacterBookSub::setCardScale(vqCommonScrollViewCardList* list, int position, float scale) {
    Node* card = nullptr;
    if (list == m_list.get())
        card = m_list->cardAt(position);
    else if (list == m_skinList.get())
        card = m_skinList->cardAt(position);
    if (card)
        card->setScale(scale);
}

void vqWindowCharacterBookSub::clickInventory(vqCommonScrollViewCardList* list, int position, bool, Vec2) {
    setCardScale(list, position, pressed);
}

void vqWindowCharacterBookSub::touchEndInventory(vqCommonScrollViewCardList* list, int position) {
    setCardScale(list, position, 1);
}

void vqWindowCharacterBookSub::selectInventory(vqCommonScrollViewCardList* list, int position, bool, Vec2) {
    setCardScale(list, position, 1);
    if (const vqLayerCharacterBook* card = list == m_list.get() ? m_list->cardAt(position) : nullptr)
        openEntry(*card->getGameDataCollection());
    if (const vqLayerCharacterSkin* cell = list == m_skinList.get() ? m_skinList->cardAt(position) : nullptr) {
        selectSkin(cell->getSkin());
        updateSkinMenu();
    }
}

void vqWindowCharacterBookSub::openEntry(const vqGameDataCollection& entry) {
    m_entry = &entry;
    m_pendingPage = Page::Detail;
    m_savedScroll = m_list->scrollView().percent();
    if (player().isExistCoolectionForNew(m_kind, entry.index))
        player().setSeeCollectionNew(m_kind, entry.index);
}

void vqWindowCharacterBookSub::updateCollectionDetail() {
    m_detail.lay(thingPage);
    if (Ptr<Node> icon = getIconBig(*m_entry))
        m_detail.node(Photo)->add(icon);
    m_detail.add(thingTitle, m_entry->getTitle());
    m_detail.add(inJapanese(hintHead, 30));
    m_detail.add(inJapanese(hint, 30), hintOf(*m_entry));
    m_detail.add(description, inOneLine(m_entry->getDetailDesc()));
    if (m_kind == vqGameDataCollection::Building && !IS_SINGLE_MODE) // only a server pays rents
        if (const auto* reward = vqGameDataBuildRewardManager::the().getGameDataBuildingReward(m_entry->id))
            addReward(m_detail, *reward);
}

// --- buttons ---

void vqWindowCharacterBookSub::clicked(int button) {
    vqLogger::the().log(vqLogger::Debug, "vqWindowCharacterBookSub::menuCallback click=%d", button);
    switch (button) {
    case ApplySkin: applyCurrentSkin(); break;
    case BuySkin: openWindow<vqWindowBuySkin>(m_book, character(), m_selectedSkin); break;
    case CollectAll:
        if (vqGame::the().isCanUseCollectBuildingRewardAll())
            openWindow<vqWindowGetBuildingRewardAll>(m_book);
        else
            openWindow<vqWindowCollectAllActivate>(m_book);
        break;
    case Boost: openBoostMachine(); break;
    case closeNumber: clickBack(); break;
    }
}

void vqWindowCharacterBookSub::clickBack() {
    m_boost.clear();
    if (m_page == Page::Detail)
        m_pendingPage = Page::List;
    else if (m_page == Page::List)
        m_book->closeWindow();
}

void vqWindowCharacterBookSub::update(float) {
    if (m_pendingPage != Page::None)
        initUi(std::exchange(m_pendingPage, Page::None));
    if (std::exchange(m_playApplyEffect, false))
        showApplySkinEffect();
    followCloseChain();
}
