#include "puzzle/start/item_row.h"
#include "framework/kit/node_helpers.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace framework;

namespace prestage {
namespace {
enum Piece { PlainBoard, ChosenBoard, Check, CountPlate, Count, BuyMark, Pieces };
int idOf(const Item& item, Piece piece) { return item.place() * Pieces + piece; }

enum { FreeMark = 50, FreeBoard, FreeTime };
constexpr auto freeLook =
    table(picture("ui/Icn_itembuff_02.png").at(-270, -176).z(aboveButtons + 3).as(FreeMark),
          picture("ui/Product_Board_small.png").at(-290, -220).scale(0.5f).z(aboveButtons + 4).as(FreeBoard),
          label("", 56, white).at(130, 42).fit(230).in(FreeBoard).as(FreeTime));
}

bool ItemRow::init(int stage, bool isEnabled, Clicked clicked) {
    Sheet::init(std::move(clicked));
    m_stage = stage;
    const bool hasAny = items.front().isOpenOn(stage); // it is the first to open
    widgets.lay(table(freeLook, picture("ui/Btn_Icn_move02.png").at(0, -240),
                      label(hasAny ? "msg_197" : "no_items_here", 28, {{255, 240, 214}}).at(12, -246).fit(380)));
    for (const Item& item : items) {
        DrawItemButton(item, item.isOpenOn(stage));
        widgets.get<canvas::Button>(item.button(FirstItem))->setEnabled(isEnabled);
        choose(item, false);
    }
    showCounts();
    update(0);
    updateEachStep();
    return true;
}

void ItemRow::DrawItemButton(const Item& item, bool isOpen) {
    const float x = item.x();
    const int button = item.button(FirstItem);
    widgets.lay(table(picture("ui/Board_stagestart_01.png").at(x + 2, -98).scale(1.05f).as(idOf(item, PlainBoard)),
                      picture("ui/Board_stagestart_02.png").at(x, -95).scale(1.05f).as(idOf(item, ChosenBoard)),
                      pictureButton(button, isOpen ? "ui/Icn_Enable.png" : "ui/Icn_Disable.png").at(x, -111),
                      picture("ui/Icn_item_light.png").at(89, 94).in(button),
                      picture(isOpen ? item.picture : item.lockedPicture).at(89, 94).scale(1.3f).z(2).in(button),
                      picture("ui/Btn_item_no.png").at(x + 60, -176).z(aboveButtons).as(idOf(item, CountPlate)),
                      label("", 30, {{170, 62, 56}}).at(x + 60, -175).fit(42).z(aboveButtons + 1).as(idOf(item, Count)),
                      picture("ui/Check_N.png").at(x + 66, -64).scale(1.3f).z(aboveButtons + 1).as(idOf(item, Check)),
                      picture("ui/btn_item_plus.png").at(x + 60, -176).z(aboveButtons + 2).as(idOf(item, BuyMark))));
}

void ItemRow::showCounts() {
    for (const Item& item : items) {
        widgets.setText(idOf(item, Count), std::to_string(item.owned()));
        for (const Piece piece : {CountPlate, Count})
            widgets.show(idOf(item, piece), item.isOpenOn(m_stage));
        widgets.show(idOf(item, BuyMark), item.isOpenOn(m_stage) && item.owned() < 1 && !item.isFree());
    }
    m_showsFree = items.front().isFree();
    widgets.show(FreeMark, m_showsFree);
    widgets.show(FreeBoard, m_showsFree);
}

void ItemRow::update(float) {
    const vqBuff* buff = vqBuffManager::the().getExistBuff(BUFF_ROCKET_ICE_CREAM_NO_SPEND);
    if (buff)
        showTime(FreeTime, buff->getRemainTime());
    if (!buff && (m_showsFree || player().puzzleStartFlags[vqGameProgressData::hiscoringFromBuff]))
        choose(items.front(), false);
    if (m_showsFree != bool(buff))
        showCounts();
}

void ItemRow::toggle(const Item& item) {
    choose(item, !item.isChosen());
    restButton(*widgets.get<canvas::Button>(item.button(FirstItem)));
}

void ItemRow::choose(const Item& item, bool on) {
    auto& flags = player().puzzleStartFlags;
    flags[size_t(item.flag)] = on;
    if (item.flag == vqGameProgressData::selectItemHiscoring)
        flags[vqGameProgressData::hiscoringFromBuff] = on && item.isFree();
    widgets.show(idOf(item, Check), on);
    widgets.show(idOf(item, ChosenBoard), on);
    widgets.show(idOf(item, PlainBoard), !on);
}
}
