// A person's page of the book: figure, profile, skill and outfits.
#include "collection/figures.h"
#include "collection/layer_character_skin_list.h"
#include "collection/page_looks.h"
#include "collection/window_character_book_sub.h"
#include "framework/boosts.h"
#include "framework/game.h"
#include "framework/kit/button_types.h"
#include "framework/kit/buttons.h"
#include "framework/kit/figures.h"
#include "gamedata/collection.h"
#include "gamedata/shop.h"
#include "gamedata/string_table.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/hearts/energy_cells.h"
#include "shop/rewards/grants.h"
#include "town/game_map.h"

using namespace canvas;
using namespace collection;
using namespace framework;

namespace {
constexpr float profileLeft = 520, firstRow = 596, rowHeight = 45;
constexpr Widget rowHead = label("", 28, onHead).left().fit(90);
constexpr Widget rowValue = label("", 32).left().fit(240);
constexpr Widget hint = label("", 30).left().fit(780);
constexpr Widget description = label("", 34, {{116, 92, 76}}).left().wrap(796).at(profileLeft, 262).fit(0, 136);
constexpr Widget skillText = label("", 32).left().top().wrap(420).fit(0, 92);
constexpr auto rules = table(rule<21>(profileLeft, 334), rule<21>(profileLeft, 184));
constexpr Rect skinView{512, 20, 803, 160};

std::string trimmed(const std::string& value) {
    const size_t first = value.find_first_not_of('|');
    return first == value.npos ? "" : value.substr(first, value.find_last_not_of('|') + 1 - first);
}

void addHeading(Node& board, const char* key, Vec2 at) {
    board.add(makeProfileTitleLayer(textOf(key)), 1)->setPosition(at);
}

void underline(Node& board, float y) {
    Node* line = board.add(build<ColorLayer>(Rgb{191, 206, 203}, uint8_t(255)), 1);
    line->setPosition({profileLeft, y - 1});
    line->setSize({340, 2});
}

// An outfit that two rows sell is offered unless both are switched off.
bool hasButton(const vqGameDataUnit& unit, const std::string& skin) {
    const auto rows = vqGameDataShopManager::the().getGameDataShopListByCharacterSkin(unit.index, skin);
    if (rows.size() != 2)
        return skin == unit.defaultSkin;
    return rows[0]->spawnCondition1 != -1 || rows[1]->spawnCondition1 != -1 || ownsSkin(unit, skin);
}
}

int vqWindowCharacterBookSub::character() const { return gamedata::valueOf<int>(m_entry->id); }

void vqWindowCharacterBookSub::updateCollectionDetailCharacter() {
    m_detail.add(photoFrame.at(40, 50).turned(3).z(0));
    m_portraitHolder = m_detail.add(photoFrame.at(50, 40).z(2));
    Boosts& boosts = vqGame::the().boosts();
    const bool isOffer = std::exchange(boosts.openBookAtBoostSkin, false);
    boosts.bookOpenedAtBoostSkin |= isOffer;
    updateCollectionDetailCharacterSpine(isOffer ? shop::firstBoostSkin : player().getCharacterSkin(character()));
    if (const vqGameDataUnit* unit = unitOf(character())) {
        updateCollectionDetailCharacterProfile(*unit);
        updateCollectionDetailCharacterPuzzleStat(*unit);
        updateCollectionDetailCharacterSkin(*unit);
    }
}

void vqWindowCharacterBookSub::updateCollectionDetailCharacterSpine(const std::string& skin) {
    if (m_portrait)
        m_portrait->leave();
    if (const vqGameDataUnit* unit = unitOf(character()))
        m_portrait = m_portraitHolder->add(makeFigureForFrame(*unit, skin), 1);
}

void vqWindowCharacterBookSub::updateCollectionDetailCharacterProfile(const vqGameDataUnit& unit) {
    const std::string index = std::to_string(unit.index);
    const std::pair<const char*, std::string> rows[] = {{"msg_144", unit.getUnitName()},
                                                        {"msg_145", textOf("character_age_" + index)},
                                                        {"msg_146", textOf("character_division_" + index)},
                                                        {"msg_147", textOf("character_rank_" + index)}};
    addHeading(*m_detail.board(), "msg_230", {profileLeft, 624});
    float y = firstRow;
    for (const auto& [head, value] : rows) {
        m_detail.add(rowHead.at(profileLeft, y), textOf(head));
        m_detail.add(inJapanese(rowValue, 28).at(620, y), trimmed(value));
        underline(*m_detail.board(), y - 22);
        y -= rowHeight;
    }
    m_detail.add(rowHead.at(profileLeft, y).fit(360), textOf("msg_233"));
    m_detail.add(inJapanese(hint, 26).at(profileLeft, y - 40), hintOf(*m_entry));
    m_detail.lay(rules);
    m_detail.add(inJapanese(description, 30), inOneLine(m_entry->getDetailDesc()));
}

void vqWindowCharacterBookSub::updateCollectionDetailCharacterPuzzleStat(const vqGameDataUnit& unit) {
    const auto add = [&](const char* heading, float y, const std::string& words) {
        addHeading(*m_detail.board(), heading, {889, y});
        m_detail.add(inJapanese(skillText, 28).at(894, y - 8), words);
    };
    if (unit.puzzleSkill < 0)
        return add("msg_231", 624, textOf("character_no_skill"));
    add("msg_232", 624, unit.getPuzzleSkillCondition());
    add("msg_231", 480, unit.getPuzzleSkillDesc());
}

void vqWindowCharacterBookSub::updateCollectionDetailCharacterSkin(const vqGameDataUnit& unit) {
    m_skinList = addCardList<vqLayerCharacterSkinList>(m_detail.board(), skinView, this);
    m_skinList->initlayer(unit.index, player().getCharacterSkin(unit.index));
}

// --- outfits ---

void vqWindowCharacterBookSub::selectSkin(const std::string& skin) {
    if (skin == m_selectedSkin || !m_skinList)
        return;
    m_selectedSkin = skin;
    m_skinList->updateLayer(skin);
    updateCollectionDetailCharacterSpine(skin);
}

void vqWindowCharacterBookSub::updateSkinMenu() {
    m_detail.remove(ApplySkin);
    m_detail.remove(BuySkin);
    m_boost.clear();
    if (!m_selectedSkin.empty())
        offerSelectedSkin();
    else if (IS_ENERGY_CELL_ON && std::exchange(vqGame::the().boosts().bookOpenedAtBoostSkin, false))
        offerBoostSkin();
    else
        aimBoost(player().getCharacterSkin(character()));
}

void vqWindowCharacterBookSub::offerSelectedSkin() {
    if (!m_entry->isSelectable())
        return;
    aimBoost(m_selectedSkin);
    const vqGameDataUnit* unit = unitOf(character());
    if (unit && m_selectedSkin != player().getCharacterSkin(unit->index) && hasButton(*unit, m_selectedSkin))
        addSkinButton(ownsSkin(*unit, m_selectedSkin) ? ApplySkin : BuySkin);
}

void vqWindowCharacterBookSub::addSkinButton(Button which) {
    const auto type = which == ApplySkin ? button::Apply : button::Buy;
    m_detail.add(popupButton(which, type, 36).size(191, 76).anchor(0.5f, 0).at(263, 20));
}

void vqWindowCharacterBookSub::updateSkinList() {
    if (!m_skinList)
        return;
    m_skinList->updateLayer(m_selectedSkin);
    updateSkinMenu();
}

void vqWindowCharacterBookSub::applyCurrentSkin() {
    shop::putOn(character(), m_selectedSkin);
    updateSkinList();
    showApplySkinEffect();
}

void vqWindowCharacterBookSub::showApplySkinEffect() {
    vqGame::the().playSound("sound/UI_Story_GainChar", "mp3");
    vqGameMap* town = vqGame::the().getCurrentGameMap();
    if (!town)
        return;
    town->updateMapUnitSkin();
    const vqGameDataUnit* unit = m_portraitHolder ? unitOf(character()) : nullptr;
    if (!unit)
        return;
    vqSpineSprite* sparkle = m_portraitHolder->add(framework::makeFigure("Twinkle_02", "Spine_Gui", "Twinkle_02"), 2);
    sparkle->setLoop(false);
    sparkle->setSelfRemoveWhenEndAnimation(true);
    sparkle->setPosition({219, unit->npcHeight * 0.01f * 250 + 60});
}
