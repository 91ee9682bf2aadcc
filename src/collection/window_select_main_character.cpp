#include "collection/window_select_main_character.h"
#include "canvas/app.h"
#include "collection/figures.h"
#include "collection/layer_character_select_list.h"
#include "collection/page_looks.h"
#include "engine/screen_metrics.h"
#include "engine/settings.h"
#include "framework/kit/button_types.h"
#include "framework/kit/looks.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "ui/account/window_input_nickname.h"

using namespace canvas;
using namespace collection;
using namespace framework;

namespace {
using Window = vqWindowSelectMainCharacter;
enum { Paper = 1, Ribbon, ListBoard, Nickname, Photo, ListPlace, Bubble, Note };

constexpr auto look = table(
    board("ui/Board_collection_128.04", 1605, 947),
    slice("ui/Board_collection_57.04", 1350, 800).at(740, 490).turned(4).z(0).as(Paper),
    picture("ui/texture_Board_collection_57.04_character.png").anchor(0, 1).at(20, 782).in(Paper),
    slice("ui/Board_collection_56.2", 1523, 857).at(802, 470).as(ListBoard),
    picture("ui/Title_N_B.png").at(802, 935).z(2).as(Ribbon),
    label("msg_200", 56, onTitle).at(517, 99).fit(700).in(Ribbon),
    label("", 60, heavy(onBoard)).left().at(555, 779).fit(420).in(ListBoard).as(Nickname),
    rule<24>(551, 717, ListBoard), rule<24>(551, 142, ListBoard), photoFrame.at(46, 60).turned(3).in(ListBoard),
    photoFrame.at(60, 50).z(2).in(ListBoard).as(Photo), picture("ui/Clip_A01.png").at(412, 690).z(3).in(ListBoard),
    picture("ui/Clip_A02.png").at(462, 680).z(3).in(ListBoard),
    popupButton(Window::Apply, button::Choose).size(340, 100).at(1042, 122), closeButton(Close::Corner, 1520, 866));
constexpr auto note =
    table(picture("ui/img_collection_post03_L.png").anchor(0, 0).at(990, 745).z(100).in(ListBoard).as(Note),
          label("msg_202", 28, {{255, 255, 255}, {42, 107, 38}, 2}).at(146, 30).fit(245).in(Note),
          picture("ui/Arrow_w01.png").at(286, 30).in(Note),
          popupButton(Window::ChangeName, button::Change, 32).size(184, 73).at(402, 28).in(Note));
constexpr Widget bubble = picture("ui/img_collection_bubble03.png").anchor(0, 0).scale(1.2f).z(2).in(Photo).as(Bubble);
constexpr float belowRibbon = 570; // the bubble stands no higher
constexpr Widget greeting = label("", 24).at(121, 105).fit(210).in(Bubble);
constexpr Rect listView{547, 163, 934, 540};

// Daily quests ask for these four.
constexpr std::pair<int, int> counters[] = {{20, QUEST_COUNT_MAIN_CHARACTER_20},
                                            {12, QUEST_COUNT_MAIN_CHARACTER_12},
                                            {15, QUEST_COUNT_MAIN_CHARACTER_15},
                                            {41, QUEST_COUNT_MAIN_CHARACTER_41}};

const ListedWindow listed("choose a person", [](Node* parent) { openWindow<Window>(parent); });
}

vqWindowSelectMainCharacter::vqWindowSelectMainCharacter() { g_windowSelectMainCharacter = this; }

vqWindowSelectMainCharacter::~vqWindowSelectMainCharacter() {
    if (g_windowSelectMainCharacter == this)
        g_windowSelectMainCharacter = nullptr;
}

void vqWindowSelectMainCharacter::initWindow() {
    m_selected = player().portrait;
    lay(look);
    board()->setPosition(board()->position() - Vec2{0, 30 * getGameUiScale()});
    showAll();
}

void vqWindowSelectMainCharacter::updateWindow() {
    app::post(this, [this] { showAll(); });
}

void vqWindowSelectMainCharacter::showAll() {
    updateNickname();
    updatePortrait();
    updateCharacterList();
    updateChangeNicknameButton();
}

void vqWindowSelectMainCharacter::updateNickname() { widgets.setText(Nickname, playersName()); }

void vqWindowSelectMainCharacter::updatePortrait() {
    const vqGameDataUnit* unit = unitOf(m_selected);
    if (!unit)
        return;
    if (m_portrait)
        m_portrait->leave();
    m_portrait = widgets.node(Photo)->add(makeFigureForFrame(*unit, player().getCharacterSkin(m_selected)), 1);
    widgets.remove(Bubble);
    widgets.add(bubble.at(28, std::min(unit->npcHeight * unit->spriteScale * 0.01f * 430 + 60, belowRibbon)));
    widgets.add(greeting, textOf("character_dial_" + std::to_string(m_selected)));
}

void vqWindowSelectMainCharacter::updateCharacterList() {
    widgets.remove(ListPlace);
    m_list = addCardList<vqLayerCharacterSelectList>(widgets.add(place(ListPlace).in(ListBoard)), listView, this);
    m_list->initList(m_selected);
}

void vqWindowSelectMainCharacter::updateChangeNicknameButton() {
    widgets.remove(Note);
    if (player().changeNicknameCount <= 0)
        widgets.lay(note);
}

void vqWindowSelectMainCharacter::selectInventory(vqCommonScrollViewCardList* list, int position, bool, Vec2) {
    if (const vqLayerCharacterSelect* card = list == m_list.get() ? m_list->cardAt(position) : nullptr)
        selectCharacter(card->getNpcIndex());
}

void vqWindowSelectMainCharacter::selectCharacter(int character) {
    m_selected = character;
    app::post(this, [this] {
        m_list->updateList(m_selected);
        updatePortrait();
    });
}

void vqWindowSelectMainCharacter::clicked(int button) {
    if (button == Apply)
        clickApply();
    else
        clickChangeName();
}

void vqWindowSelectMainCharacter::clickApply() {
    if (!player().isOpendNpc(m_selected))
        return;
    if (IS_SINGLE_MODE)
        return framework::tell(*this, textOf("choice_needs_server"));
    m_request.send(net::Request::UserSetting, Json::object().set("portrait", m_selected), [this](bool ok) {
        if (ok)
            updateWindow();
    });
    if (m_selected == player().portrait)
        return;
    for (const auto& [character, counter] : counters)
        if (character == m_selected)
            player().getDailyQuestStaticsRef().addQuestCount(counter);
}

void vqWindowSelectMainCharacter::clickChangeName() {
    if (IS_SINGLE_MODE)
        return framework::tell(*this, textOf("name_needs_server"));
    parent()->add(build<vqWindowInputNickname>(), modalHeight + 1)->initWindow();
}
