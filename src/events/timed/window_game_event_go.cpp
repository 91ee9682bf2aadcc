/*
 * Shows a timed event as a board with five benefit plates, a burning figure beside it and the time
 * that is left. make() goes through the base's makeAs, which builds the window, adds it to the
 * parent and then calls initEvent. That lays the fixed table of widgets first and starts the
 * figure after it. From then on update() rewrites the countdown alone, which it finds by its
 * widget id.
 */
#include "events/timed/window_game_event_go.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "events/timed/label_event_timer.h"
#include "framework/game.h"
#include "framework/kit/figures.h"
#include "framework/kit/looks.h"
#include "gamedata/string_table.h"

using namespace canvas;
using namespace framework;

namespace {
// Ids that tie the table together: as() gives one to a widget, in() places others inside it, and
// setText finds the countdown by it.
enum { Plate = 10, Time, Hearts, Rocket, Watch, Coins, Moves };
constexpr Ink golden{{255, 232, 150}, {140, 32, 28}, 4}, onArrow{{255, 255, 255}, {140, 32, 39}, 3};
constexpr float middle = 576, upperRow = 495, lowerRow = 195;

constexpr auto benefit(int id, const char* caption, float x, float y) {
    return table(picture("ui/Board_hottime_02.png").at(x, y).as(id),
                 label(caption, 32, {{135, 59, 59}}).at(155, 60).wrap(271).fit(271, 84).in(id));
}
// The shift is counted from the plate's usual picture spot: 50 and -32 put the plus sign at 205,
// 156.
constexpr Widget sign(int panel, const char* file, float right = 0, float up = 0) {
    return picture(file).at(155 + right, 188 + up).in(panel);
}

constexpr auto look =
    table(board("ui/Board_hottime_02.132_4.png"), closeButton(Close::Corner, 1076, 820),
          figure("Icn_Clock_Red", "Spine_Gui", "Icn_Clock_Red").at(middle, 850).z(2),
          label("msg_190", 72, golden).right().at(middle - 115, 830).fit(340),
          label("msg_191", 72, golden).left().at(middle + 115, 830).fit(340),
          slice("ui/Board_N_D", 380, 50).at(middle - 180, 684).anchor(0, 0.5f).turned(-3).as(Plate),
          label("", 32, white).at(204, 25).fit(310).in(Plate).as(Time), clockFace().at(middle - 180, 686).z(2),
          benefit(Hearts, "msg_185", middle - 330, upperRow), sign(Hearts, "ui/Icn_L_hartbuff.png").scale(1.45f),
          benefit(Rocket, "msg_186", middle, upperRow), sign(Rocket, "ui/P_Chicken_U.png").scale(1.2f),
          benefit(Watch, "msg_187", middle + 330, upperRow), sign(Watch, "ui/Icn_L_smartwatch.png").scale(0.9f),
          benefit(Coins, "msg_188", middle - 165, lowerRow), sign(Coins, "ui/Icn_L_coin.png"),
          sign(Coins, "ui/Icn_hottime_plus.png", 50, -32), benefit(Moves, "msg_189", middle + 165, lowerRow),
          sign(Moves, "ui/Icn_hottime_move.png", -40), sign(Moves, "ui/Icn_hottime_down.png", 66, -6).scale(1.25f));

const ListedWindow listed("hot time", [](Node* parent) { vqWindowGameEvent_Go::make(parent, modalHeight, -1); });
}

vqWindowGameEvent_Go* vqWindowGameEvent_Go::make(Node* parent, int z, int event) {
    return makeAs<vqWindowGameEvent_Go>(parent, z, event);
}

// The base comes first, as the countdown reads m_event. The board must be laid before the
// animation and the first text.
void vqWindowGameEvent_Go::initEvent(int event) {
    vqWindowGameEventCommon::initEvent(event);
    initEventUi();
    initGoAnimation();
}

void vqWindowGameEvent_Go::initEventUi() {
    lay(look);
    // Added after the table, because its parent, the Moves plate, has to exist by then.
    widgets.add(label("", 34, onArrow).at(221, 176).z(2).in(Moves), "20%");
    vqGame::the().playSound("sound/UI_Puzzle_Bomb_BreakShootingstar", "mp3");
    updateRemainTime();
}

void vqWindowGameEvent_Go::initGoAnimation() {
    const float scale = getGameUiScale();
    vqSpineSprite* burning = add(makeFigure("Chr_006", "Chr_006", "FireOn_Front", "Skin_1"), 1000);
    burning->setScale(0.76f * scale);
    burning->setFlipX(true); // towards the board
    // Counted from the middle of the window: in one of 1920 by 1080 at scale 1 the figure stands
    // at 235, 40.
    burning->setPosition(app::window() * 0.5f - Vec2{725, 500} * scale);
    // A child of the figure, so it moves and scales with it; -1 puts it behind.
    burning->add(makeFigure("Fire", "Fire", "Fire"), -1)->setPosition({0, 350});
}

void vqWindowGameEvent_Go::update(float dt) {
    vqWindowGameEventCommon::update(dt);
    updateRemainTime();
}

void vqWindowGameEvent_Go::updateRemainTime() {
    // Text from the string table surrounds the time while the event runs; otherwise the bare time
    // is shown.
    const std::string time = events::timeLeft(m_event);
    widgets.setText(Time, events::isRunning(m_event) ? vqStringManager::the().format("msg_192", time) : time);
}
