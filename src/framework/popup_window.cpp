/*
 * Asks the player something on a board with a title, some content and up to two buttons, and
 * reports the number that was pressed. ask() lays everything out and keeps the answer; a click or
 * the back key calls it and then tells the queue, which shows the next popup. Windows that start
 * with initPopup() choose their own board instead, and their buttons, apart from the close button,
 * report without closing anything.
 */
#include "framework/popup_window.h"
#include "canvas/app.h"
#include "engine/logger.h"
#include "engine/screen_metrics.h"
#include "engine/string_helper.h"
#include "framework/buttons.h"
#include "framework/game.h"
#include "framework/popup_window_manager.h"
#include "framework/tutorial.h"
#include "progress/save.h"
#include "town/game_map.h"

using namespace canvas;
using namespace framework;

namespace {
// Negative, to stay apart from the buttons 0 and 1 of makeButtons(): Title is -9 and Message -8.
enum { Ribbon = -10, Title, Message };

constexpr Widget ribbon(float x, float y) {
    return picture("ui/Title_N_B.png").at(x, y).anchor(0.5f, 0).scale(1.015f).z(2).as(Ribbon);
}

constexpr Widget classic[] = {board("ui/Board_R", 852, 665), slice("ui/Board_Q", 860, 679).at(426, 330.5f).z(-1),
                              picture("ui/Line_Dual_A.png").at(424, 486).scale(1, 7).turned(90),
                              closeButton(Close::Small)};
constexpr Widget neo[] = {board("ui/Board_N_J02", 1113, 660), ribbon(556, 488)};
constexpr Widget neo2[] = {board("ui/Board_N_J02", 1097, 792), ribbon(548, 629)};
constexpr Widget neo3[] = {board("ui/Board_N_J02", 1397, 792), ribbon(698, 629)};
constexpr Widget neo4[] = {board("ui/Board_N_F", 1184, 938),
                           picture("ui/Bar_Title01.png").at(592, 798).anchor(0.5f, 0).z(2).as(Ribbon),
                           slice("ui/Board_N_E", 1114, 268).at(592, 649).z(2),
                           slice("ui/Board_dropout_20_2_20", 714, 208).at(742, 649).z(3),
                           picture("ui/Board_collection_list.png").at(242, 649).z(3),
                           picture("ui/img_collection_post06.png").at(242, 749).scale(1.3f, 1).z(4),
                           picture("ui/img_collection_post03.png").at(742, 749).scale(1.3f, 1).z(4)};
constexpr Widget neo5[] = {board("ui/Board_N_J02", 1700, 1006), ribbon(850, 862)};
// The value of Board is the index, so a new board needs the same place here as in that enum.
constexpr std::span<const Widget> boards[] = {classic, neo, neo2, neo3, neo4, neo5};

constexpr Vec2 messageSize{930, 287};
constexpr uint8_t shadeBehind = 178;

bool tutorialLeads() { // to one button, or through a whole scene
    const vqTutorial* tutorial = vqTutorial::ifAny();
    return tutorial && (tutorial->isTutorialMode() || tutorial->isExistCurrentOpenButton());
}

// Look 2 gives type 44 and look 8 gives 27, while 9 and above fall back to 43. A look must not be
// negative here; makeButtons() checks that first.
int buttonType(int look) { // the look is what callers name, the type what makeCommonPopupButton knows
    constexpr int types[] = {43, 43, 44, 43, 43, 35, 30, 25, 27};
    return look < 9 ? types[look] : 43;
}
}

// Posted, so the queue moves on only after this popup has been destroyed. The function holds
// nothing of the popup and looks the queue up again, as that may be gone by then too.
vqPopupWindow::~vqPopupWindow() {
    canvas::app::post([] { // the next one's turn, also when this one went with its scene
        if (vqPopupWindowManager* queue = vqPopupWindowManager::ifAny())
            queue->showPopup();
    });
}

void vqPopupWindow::layBoard(Board kind) {
    widgets.start(this, [this](int number) { clicked(number); });
    widgets.lay(boards[int(kind)]);
    dim(shadeBehind);
    updateEachStep();
}

// The board must be laid first: setTitle() looks for its ribbon, and the content becomes its
// child. An empty title or null content is left out.
void vqPopupWindow::ask(int popupId, std::string_view title, Ptr<Node> content, int button1, int button2,
                        vqPopupAnswer answer) {
    m_id = popupId;
    m_answer = std::move(answer);
    layBoard(Board::Neo);
    widgets.add(closeButton(Close::Ribbon, 1008, 605));
    if (!title.empty())
        setTitle(title);
    if (content)
        board()->add(std::move(content), 1);
    makeButtons(button1, button2);
}

// A negative look means no button. One button stands at 556, the middle of the 1113 wide board;
// two stand at 353 and 759, each 203 to the side of it. The second needs a first, so the looks -1
// and 3 give no button at all.
void vqPopupWindow::makeButtons(int look1, int look2) {
    const bool two = look1 >= 0 && look2 >= 0;
    if (look1 >= 0)
        widgets.add(popupButton(0, buttonType(look1)).at(two ? 353 : 556, 110));
    if (two)
        widgets.add(popupButton(1, buttonType(look2)).at(759, 110));
}

void vqPopupWindow::setTitle(std::string_view text) {
    const vqSave* save = vqSave::ifAny();
    // Language 0, or no save yet, gives the smaller size.
    const float size = save && save->getLanguage() != 0 ? 44 : 40;
    const bool onRibbon = widgets.node(Ribbon) != nullptr;
    widgets.remove(Title);
    // With a ribbon the label is placed inside it and may be 700 wide. The classic board has none,
    // so there the label lies on the board itself and gets 640.
    widgets.add(onRibbon ? label("", size, onTitle).in(Ribbon).at(514, 99).fit(700).as(Title)
                         : label("", size, {{209, 100, 1}}).at(419, 570).fit(640).as(Title),
                text);
}

// Null when the box can't be made, and ask() then goes on without content. The text is fitted to
// 257 of the box's 287, which leaves 15 above and below.
Ptr<Node> vqPopupWindow::makeMessage(std::string_view text, int fontSize) {
    Ptr<Node> back = makeScale9Button("ui/Board_quest_box_6.2");
    if (!back)
        return nullptr;
    back->setSize(messageSize);
    back->setAnchor({0.5f, 0});
    back->setPosition({556, 175});
    Node* label = back->add(makeLabel(text, float(fontSize), onBoard, Align::Centre, Align::Centre, {881, -1}), 1);
    label->setPosition({465, 143});
    fit(*label, 0, 257);
    return back;
}

void vqPopupWindow::setMessage(std::string_view text, int fontSize) {
    widgets.remove(Message);
    // An empty node carries the number Message and holds the box, so the next call can find both
    // and remove them together.
    widgets.add(place(Message))->add(makeMessage(text, fontSize));
}

void vqPopupWindow::clicked(int number) {
    tabSound();
    vqLogger::the().log(vqLogger::Debug, "vqPopupWindow::menuCallback click=%d", number);
    if (tutorialLeads())
        return;
    // The popup still stands while the answer runs. If the answer queues another popup, that one
    // waits until closePopup() below.
    m_answer(m_id, number);
    leave();
    vqPopupWindowManager::the().closePopup(this);
}

void vqPopupWindow::clickBackbutton() {
    if (tutorialLeads() || !m_closable)
        return;
    m_answer(m_id, closeNumber);
    vqPopupWindowManager::the().closePopup(this); // the next one stands before this one goes
    leave();
}

// layBoard() asks for this at each step, so the map below doesn't go idle while a popup stands.
// Without a game or a map there is nothing to do.
void vqPopupWindow::update(float) {
    const vqGame* game = vqGame::ifAny();
    if (vqGameMap* map = game ? game->getCurrentGameMap() : nullptr)
        map->donotGoIdle();
}

// The first id is 10001. After 99,999,999 the count goes on at 1000, so an id comes back only
// after a very long run.
int vqWindowCommonPopup::getPopupId() {
    static int last = 10000;
    return last = last < 99'999'999 ? last + 1 : 1000;
}

// The id returned is the one that the answer gets later, so a caller can tell its popups apart.
int vqWindowCommonPopup::initPopup(Board kind, vqPopupAnswer answer) {
    m_told = std::move(answer);
    layBoard(kind);
    return m_popupId = getPopupId();
}

// Only the close button takes the base's way and ends the popup. Any other number goes to m_told
// and the popup stays, so the listener has to close it when it is done.
void vqWindowCommonPopup::clicked(int number) {
    if (number == closeNumber)
        return vqPopupWindow::clicked(number);
    vqLogger::the().log(vqLogger::Debug, "vqWindowCommonPopup::menuCallback click=%d", number);
    m_told(m_popupId, number);
}
