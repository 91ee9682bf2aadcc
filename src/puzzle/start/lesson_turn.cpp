#include "puzzle/start/lesson_turn.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/looks.h"

using namespace canvas;
using namespace framework;

namespace prestage {
namespace {
enum { Pointer = 1, TextBoard, Words, Balloon };
constexpr Widget hand = figure("Icn_Hand", "Icn_Hand", "Touch").scale(0.3f).as(Pointer);
constexpr auto characterLook =
    table(figure("Icn_Arrow", "Icn_Arrow", "Move").at(-676, -70).scale(0.5f).as(Pointer),
          slice("ui/Board_p02", 700, 300).at(0, -300).z(2).as(TextBoard),
          label("tutorial_main_15", 36).at(350, 154).wrap(630).fit(0, 250).in(TextBoard).as(Words));
constexpr Widget presenter = puzzle::actor(puzzle::cast::ada, "Presentation_Front");

const Item* itemTaughtOn(int stage) {
    const auto found = std::ranges::find(items, stage, &Item::opensAt);
    return found == items.end() ? nullptr : &*found;
}

Ptr<Sheet> balloonAt(Vec2 place, std::span<const Widget> content) {
    Ptr<Sheet> sheet = build<Sheet>();
    sheet->widgets.add(slice("ui/Btn_E", 700, 202).at(place.x, place.y).as(Balloon));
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
        widgets.add(hand.at(-300 + 200 * float(m_item->place()), -155));
        return true;
    }
    m_step = AtCharacter;
    widgets.add(presenter.at(720, -100 - shop::screenSize().y / 2));
    widgets.lay(characterLook);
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
        widgets.node(TextBoard)->setPosition({0, 370});
        pointAtStart();
    }
}

void LessonTurn::pointAtStart() {
    m_step = AtStart;
    widgets.node(Pointer)->setPosition({m_startX, -320});
}

Ptr<Sheet> drawTutorialBalloon(const Item& item) {
    constexpr float beside[] = {140, 350, 550, -150};
    return balloonAt({beside[item.place()], -100},
                     table(label("msg_175", 42).at(350, 103).wrap(660).fit(0, 180).in(Balloon)));
}

Ptr<Sheet> drawExplainBalloon(Vec2 place, const char* key) {
    constexpr float seconds = 4;
    const auto size = float(shop::byLanguage(34, 34, 32));
    Ptr<Sheet> sheet = balloonAt(place, table(picture("ui/Icn_explain.png").at(62, 103).in(Balloon),
                                              label(key, size).at(110, 103).left().wrap(560).fit(0, 180).in(Balloon)));
    sheet->after(seconds, [self = sheet.get()] { self->leave(); });
    return sheet;
}

Ptr<Sheet> drawStartHint(float startX) {
    Ptr<Sheet> sheet = build<Sheet>();
    sheet->widgets.lay(
        table(figure("Icn_Touch_FX", "Images_FX", "Icn_Touch_FX").at(startX, -346), hand.at(startX, -346)));
    return sheet;
}
}
