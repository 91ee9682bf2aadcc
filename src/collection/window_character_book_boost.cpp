// The way from a person's page to the boost machine of the hearts window, and from its offer back to the book.
#include "collection/layer_character_book_list.h"
#include "collection/window_character_book.h"
#include "collection/window_character_book_sub.h"
#include "framework/boosts.h"
#include "framework/game.h"
#include "framework/kit/texts.h"
#include "gamedata/rewards.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/hearts/energy_cells.h"
#include "shop/hearts/window_heart_default.h"

using namespace canvas;
using namespace framework;

namespace {
using Sub = vqWindowCharacterBookSub;
constexpr int aboveButton = 2001;
constexpr auto boostButton = table(
    pictureButton(Sub::Boost, "ui/Icn_Enable.png").at(192, 700).scale(0.7f),
    figure("spine_ui/Icn_Energycell", "spine_ui/Spine_Gui", "Icn_Energycell").at(89, 92).scale(1.4f).in(Sub::Boost));
constexpr Widget captionPlate = picture("ui/img_collection_post03.png").at(192, 772).scale(1.25f, 1).z(aboveButton);
constexpr Widget caption = label("msg_ecell_008", 24, white).at(186, 773).fit(175).z(aboveButton);
constexpr auto timer = table(slice("ui/Board_N_D", 160, 50).at(360, 700).scale(0.9f).turned(-3).z(aboveButton),
                             figure("Icn_Clock", "Spine_Gui", "Icn_Clock").at(284, 700).scale(0.7f).z(aboveButton));
constexpr Widget timeLeft = label("", 22, white).at(368, 702).turned(-3).z(aboveButton);

bool needsCells(const vqGameDataReward& boost, bool isBought) {
    return isBought ? boost.value8 || boost.value9 || boost.value10 || boost.value11
                    : boost.value4 || boost.value5 || boost.value6 || boost.value7;
}

bool hasHeartsWindow(const Node& parent) {
    return std::ranges::any_of(parent.children(),
                               [](const Ptr<Node>& child) { return dynamic_cast<vqWindowHeartDefault*>(child.get()); });
}
}

void vqWindowCharacterBookSub::showEnergyCellCharacter(int character) {
    const vqLayerCharacterBook* card = m_list ? m_list->getvqLayerCharacterBookByCharacterIndex(character) : nullptr;
    if (card) {
        m_entry = card->getGameDataCollection();
        initUi(Page::Detail);
    }
    vqGame::the().boosts().openBookAtBoostSkin = false; // else it would open an entry of the next tab
}

void vqWindowCharacterBookSub::offerBoostSkin() {
    const Boosts& boosts = vqGame::the().boosts();
    const int who = boosts.smartBoostCharacterIndex;
    const bool isBought = player().isPurchasedSkin(who, boosts.smartBoostSkinName);
    if (!isBought || player().getCharacterSkin(who) != boosts.smartBoostSkinName) {
        selectSkin(shop::firstBoostSkin);
        addSkinButton(isBought ? ApplySkin : BuySkin);
    }
    makeSmartBtn(who, boosts.smartBoostSkinName);
}

void vqWindowCharacterBookSub::aimBoost(const std::string& skin) {
    if (!IS_ENERGY_CELL_ON)
        return;
    Boosts& boosts = vqGame::the().boosts();
    boosts.smartBoostCharacterIndex = character();
    boosts.smartBoostSkinName = skin;
    makeSmartBtn(character(), skin);
}

void vqWindowCharacterBookSub::makeSmartBtn(int character, const std::string& skin) {
    const int boost = vqGame::getSmartboostingBuffID(character, skin);
    const vqGameDataReward* row = vqGameDataRewardManager::the().getCommonGameDataByIndex(boost);
    if (!row || !needsCells(*row, player().isPurchasedSkin(character, skin)))
        return;
    m_boost.lay(table(boostButton, captionPlate, caption));
    if (const vqBuff* running = shop::runningBoost()) {
        m_boost.lay(timer);
        m_boost.add(timeLeft, getSmallTimeString(int64_t(running->getRemainTime())));
    }
}

void vqWindowCharacterBookSub::openBoostMachine() {
    vqGame::the().playSound("sound/UI_General_Open", "mp3");
    vqWindowHeartDefault::make(m_book, vqWindowHeartDefault::Machine);
}

// After a boost was started: the person's page closes, one step later the book, then the hearts window below it.
void vqWindowCharacterBookSub::followCloseChain() {
    auto& closing = vqGame::the().boosts().smartBoostCloseFlags;
    if (!std::exchange(closing[shop::DetailCloses], false) && !std::exchange(closing[shop::BookCloses], false))
        return;
    if (m_page == Page::Detail)
        closing[shop::BookCloses] = true;
    else // the machine lies on the book and goes with it, so there may be nobody to hand the chain on
        closing[hasHeartsWindow(*m_book->parent()) ? shop::MachineCloses : shop::PortraitBursts] = true;
    clickBack();
    m_page = Page::None;
}
