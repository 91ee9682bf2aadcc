#include "puzzle/start/lesson_turn.h"
#include "engine/language.h"
#include "framework/kit/figures.h"
#include "framework/kit/looks.h"
#include "framework/kit/node_helpers.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

namespace prestage {
namespace {
enum { Pointer = 1, TextBoard, Words, Tip, TapMark, Balloon };
constexpr Widget tip = picture("ui/Balloon_tip.png").anchor(0.5f, 0.8f).z(3).as(Tip); // it points down
constexpr float besideWord = 130; // where a hand touches the start button
constexpr Widget hand = figure("Icn_Hand", "Icn_Hand", "Touch").scale(0.3f).as(Pointer);
constexpr auto characterLook =
    table(figure("Icn_Arrow", "Icn_Arrow", "Move").at(-676, -70).scale(0.5f).as(Pointer),
          slice("ui/Board_p02", 860, 260).at(0, -310).z(2).as(TextBoard), tip.at(428, -260).turned(-90),
          label("tutorial_main_15", 42).at(430, 134).wrap(790).fit(0, 220).in(TextBoard).as(Words),
          place(TapMark).at(820, 16).scale(0.8f).in(TextBoard));
constexpr Widget presenter = puzzle::actor(puzzle::cast::ada, "Presentation_Front");

const Item* itemTaughtOn(int stage) {
    const auto found = std::ranges::find(items, stage, &Item::opensAt);
    return found == items.end() ? nullptr : &*found;
}

enum Side { Below = -1, Above = 1 };

// It leans towards the middle.
Ptr<Sheet> balloonAt(Side side, Vec2 thing, Vec2 size, std::span<const Widget> content) {
    constexpr float tipLength = 24, mostLean = 200;
    const float way = side, edge = thing.y + way * tipLength;
    Ptr<Sheet> sheet = build<Sheet>();
    sheet->widgets.lay(table(slice("ui/Board_p02", size.x, size.y)
                                 .at(thing.x - std::clamp(thing.x, -mostLean, mostLean), edge + way * size.y / 2)
                                 .as(Balloon),
                             tip.at(thing.x, edge + way * 4).turned(way > 0 ? 0 : 180)));
    sheet->widgets.lay(content);
    return sheet;
}
}

bool LessonTurn::isDue(int stage) {
    const Item* item = itemTaughtOn(stage);
    return item ? !player().isClearedGameEvent(item->lessonBit) : stage == stages::skillGauge;
}

bool LessonTurn::init(int stage, float startX) {
    Sheet::init();
    m_startX = startX;
    m_item = itemTaughtOn(stage);
    if (m_item) {
        widgets.add(hand.at(m_item->x(), -140));
        return true;
    }
    after(secondsOfDoubleTap, [this] { m_step = AtCharacter; }); // the second tap on "Puzzle" turns no page
    widgets.add(presenter.at(720, -100 - screenSize().y / 2));
    widgets.lay(characterLook);
    widgets.node(TapMark)->add(makeTapMark());
    return true;
}

bool LessonTurn::tapItem(const Item& item) {
    if (m_step != AtItem || &item != m_item)
        return false;
    pointAtStart();
    return true;
}

void LessonTurn::toggleTutorialTurn() {
    if (m_step == AtCharacter) {
        m_step = AtChangeButton;
        widgets.setText(Words, textOf("tutorial_main_16"));
        widgets.node(Pointer)->setPosition({-676, -370});
    } else if (m_step == AtChangeButton) {
        widgets.setText(Words, textOf("tutorial_main_23"));
        widgets.node(TextBoard)->setPosition({0, 340});
        widgets.remove(Tip);
        widgets.remove(TapMark);
        pointAtStart();
    }
}

void LessonTurn::pointAtStart() {
    m_step = AtStart;
    widgets.node(Pointer)->setPosition(m_item ? Vec2{m_startX + besideWord, -346} : Vec2{m_startX, -320});
}

Vec2 topOf(const Item& item) { return {item.x(), -10}; }

// Below, where it hides no goal, but the start button: that answers only when the item was tapped.
Ptr<Sheet> drawTutorialBalloon(const Item& item) {
    constexpr float bottom = -192;
    return balloonAt(Below, {item.x(), bottom}, {700, 202},
                     table(label("msg_175", 42).at(350, 104).wrap(660).fit(0, 170).in(Balloon)));
}

Ptr<Sheet> drawExplainBalloon(Vec2 about, const std::string& text) {
    constexpr float seconds = 4, screenTop = 300;
    const auto size = engine::byLanguage(34.f, 34.f, 32.f);
    Ptr<Sheet> sheet =
        balloonAt(about.y > screenTop ? Below : Above, about, {700, 202},
                  table(picture("ui/Icn_explain.png").at(62, 103).in(Balloon),
                        label("", size).at(110, 103).left().wrap(560).fit(0, 176).in(Balloon).as(Words)));
    sheet->widgets.setText(Words, text);
    sheet->after(seconds, [self = sheet.get()] { self->leave(); });
    return sheet;
}

Ptr<Sheet> drawStartHint(float startX) {
    Ptr<Sheet> sheet = build<Sheet>();
    const float x = startX + besideWord;
    sheet->widgets.lay(table(figure("Icn_Touch_FX", "Images_FX", "Icn_Touch_FX").at(x, -346), hand.at(x, -346)));
    return sheet;
}
}
