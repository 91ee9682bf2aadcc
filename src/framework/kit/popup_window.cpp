#include "framework/kit/popup_window.h"
#include "canvas/app.h"
#include "canvas/names.h"
#include "engine/logger.h"
#include "engine/string_helper.h"
#include "framework/game.h"
#include "framework/kit/buttons.h"
#include "framework/kit/popup_window_manager.h"
#include "framework/tutorial.h"
#include "town/game_map.h"

using namespace canvas;
using namespace framework;

namespace {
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

// What the board's messages stand on: in the middle, at this height.
struct Paper {
    Widget slice;
    Ink ink;
    Rect room; // of the text
};
constexpr Paper classicPaper{slice("ui/Board_S", 699, 249).at(0, 200), {{184, 90, 0}}, {14, 0, 670, 249}},
    neoPaper{slice("ui/Board_popup01_34.34.02", 930, 287).at(0, 181), onBoard, {24, 14, 881, 257}},
    rimmedPaper{slice("ui/Board_popup01_34.34.02", 699, 249).at(0, 252), onBoard, {14, 0, 670, 249}};

struct BoardLook {
    std::span<const Widget> widgets;
    const Paper& paper;
};
constexpr BoardLook boards[] = {{classic, classicPaper}, {neo, neoPaper},     {neo2, rimmedPaper},
                                {neo3, rimmedPaper},     {neo4, rimmedPaper}, {neo5, rimmedPaper}};
static_assert(std::ssize(boards) == canvas::namesOf<vqPopupWindow::Board>());

constexpr uint8_t shadeBehind = 178;

// One with an id came through the queue, which waits for lessons: so it stood before, and stays answerable.
bool isHeldByLesson(int popupId, std::string_view caller) {
    const vqTutorial* tutorial = vqTutorial::ifAny();
    if (popupId != 0 || !tutorial || (!tutorial->isTutorialMode() && !tutorial->isExistCurrentOpenButton()))
        return false;
    vqLogger::the().log(vqLogger::Debug, "vqPopupWindow::%s() %s", caller,
                        tutorial->isTutorialMode() ? "pass by tutorial" : "isExistCurrentOpenButton");
    return true;
}

// Rather smaller than wrapped: where a line ends was chosen by who wrote it.
float sizeThatKeepsLines(std::string_view text, float size, float room) {
    constexpr float smallest = 32, margin = 0.98f;
    const float width = makeLabel(text, size, onBoard)->size().x;
    return width <= room ? size : std::max(std::min(size, smallest), std::floor(size * margin * room / width));
}

button::Type buttonType(int look) {
    switch (look) {
    case offer::Cancel: return button::PaleCancel;
    case offer::Retry: return button::Retry;
    case offer::Close: return button::PaleClose;
    case offer::Yes: return button::Yes;
    case offer::No: return button::PaleNo;
    default: return button::Ok;
    }
}
}

vqPopupWindow::~vqPopupWindow() {
    canvas::app::post([] { // the next one's turn, also when this one went with its scene
        if (vqPopupWindowManager* queue = vqPopupWindowManager::ifAny())
            queue->showPopup();
    });
}

void vqPopupWindow::layBoard(Board kind) {
    widgets.start(this, [this](int number) { clicked(number); });
    widgets.lay(boards[int(kind)].widgets);
    m_board = kind;
    dim(shadeBehind);
    greet();
    updateEachStep();
}

void vqPopupWindow::removeRibbon() { widgets.remove(Ribbon); }

void vqPopupWindow::ask(int popupId, std::string_view title, int button1, int button2, vqPopupAnswer answer) {
    m_id = popupId;
    m_answer = std::move(answer);
    layBoard(Board::Neo);
    widgets.add(cornerClose(1113, 660));
    if (!title.empty())
        setTitle(title);
    makeButtons(button1, button2);
}

void vqPopupWindow::makeButtons(int look1, int look2) {
    const bool two = look1 >= 0 && look2 >= 0;
    if (look1 >= 0)
        widgets.add(popupButton(answer::Left, buttonType(look1)).at(two ? 353 : 556, 110));
    if (two)
        widgets.add(popupButton(answer::Right, buttonType(look2)).at(759, 110));
}

void vqPopupWindow::setTitle(std::string_view text) {
    constexpr float size = 56; // as that of windows
    const bool onRibbon = widgets.node(Ribbon) != nullptr;
    widgets.remove(Title);
    widgets.add(onRibbon ? label("", size, onTitle).in(Ribbon).at(514, 99).fit(700).as(Title)
                         : label("", size, {{209, 100, 1}}).at(419, 570).fit(640).as(Title),
                text);
}

void vqPopupWindow::updateTitle(std::string_view text) { widgets.setText(Title, text); }

Node* vqPopupWindow::setMessage(std::string_view text, float fontSize, std::optional<Rect> given) {
    const Paper& paper = boards[int(m_board)].paper;
    const Rect room = given.value_or(paper.room);
    widgets.remove(Message);
    Node* back = widgets.add(paper.slice.at(board()->size().x / 2, paper.slice.place.y).anchor(0.5f, 0).as(Message));
    widgets.add(label("", sizeThatKeepsLines(text, fontSize, room.w), paper.ink)
                    .at(room.centre().x, room.centre().y)
                    .wrap(room.w)
                    .fit(0, room.h)
                    .in(Message),
                text);
    return back;
}

void vqPopupWindow::clicked(int number) {
    tabSound();
    vqLogger::the().log(vqLogger::Debug, "vqPopupWindow::menuCallback click=%d", number);
    if (isHeldByLesson(m_id, "menuCallback"))
        return;
    m_answer(m_id, number);
    leave();
    vqPopupWindowManager::the().closePopup(this);
}

void vqPopupWindow::clickBackbutton() {
    if (isHeldByLesson(m_id, "clickBackbutton") || !m_closable)
        return;
    m_answer(m_id, closeNumber);
    vqPopupWindowManager::the().closePopup(this); // the next one stands before this one goes
    leave();
}

void vqPopupWindow::update(float) {
    const vqGame* game = vqGame::ifAny();
    if (vqGameMap* map = game ? game->getCurrentGameMap() : nullptr)
        map->donotGoIdle();
}

int vqWindowCommonPopup::getPopupId() {
    static int last = 10000;
    return last = last < 99'999'999 ? last + 1 : 1000;
}

int vqWindowCommonPopup::initPopup(Board kind, vqPopupAnswer answer) {
    m_told = std::move(answer);
    layBoard(kind);
    return m_popupId = getPopupId();
}

void vqWindowCommonPopup::clicked(int number) {
    if (number == closeNumber)
        return vqPopupWindow::clicked(number);
    vqLogger::the().log(vqLogger::Debug, "vqWindowCommonPopup::menuCallback click=%d", number);
    m_told(m_popupId, number);
}
