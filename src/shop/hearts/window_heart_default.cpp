#include "shop/hearts/window_heart_default.h"
#include "canvas/names.h"
#include "framework/boosts.h"
#include "framework/game.h"
#include "framework/kit/looks.h"
#include "framework/kit/node_helpers.h"
#include "framework/kit/window_common.h"
#include "gamedata/string_table.h"
#include "shop/hearts/cell_pages.h"
#include "shop/hearts/energy_cells.h"
#include "shop/hearts/hearts_page.h"
#include "shop/hearts/machine_page.h"

using namespace canvas;
using namespace framework;

namespace {
using Board = vqPopupWindow::Board;
using Mode = vqWindowHeartDefault::Mode;
template<class Page> Ptr<shop::HeartWindowPage> made() { return build<Page>(); }

struct Look {
    Mode mode;
    Board board;
    const char* title;
    std::optional<Widget> close;
    Ptr<shop::HeartWindowPage> (*make)();
};
constexpr Look pages[] = {
    {Mode::Hearts, Board::Neo2, "msg_301", cornerClose(1097, 792), made<shop::HeartsPage>},
    {Mode::Cells, Board::Neo3, "msg_ecell_001", cornerClose(1397, 792), made<shop::CellStockPage>},
    {Mode::Machine, Board::Neo4, "", std::nullopt, made<shop::MachinePage>},
    {Mode::Help, Board::Neo5, "msg_ecell_025", cornerClose(1700, 1006), made<shop::CellHelpPage>},
    {Mode::Activated, Board::Neo3, "msg_ecell_028", std::nullopt, made<shop::ActivatedPage>},
};
static_assert(rowsInPlace(pages, &Look::mode) == namesOf<Mode>());

ListedWindow::Open opener(Mode mode) {
    return [mode](Node* parent) {
        vqGame::the().boosts().smartBoostSkinName = shop::firstBoostSkin;
        vqWindowHeartDefault::make(parent, mode);
    };
}
const ListedWindow listed[] = {{"hearts", opener(vqWindowHeartDefault::Hearts)},
                               {"energy cells", opener(vqWindowHeartDefault::Cells)},
                               {"boost machine", opener(vqWindowHeartDefault::Machine)},
                               {"boost help", opener(vqWindowHeartDefault::Help)},
                               {"boost is on", opener(vqWindowHeartDefault::Activated)}};
}

vqWindowHeartDefault* vqWindowHeartDefault::make(Node* parent, Mode mode) {
    vqGame::the().boosts().heartWindowMode = mode;
    return parent ? openWindow<vqWindowHeartDefault>(parent, nullptr) : nullptr;
}

int vqWindowHeartDefault::initWindow(vqPopupWindowListener* listener) {
    const int asked = vqGame::the().boosts().heartWindowMode,
              mode = asked >= Hearts && asked <= Activated ? asked : Hearts;
    if (mode == Machine && !shop::boostRow()) {
        requestClose();
        updateEachStep();
        return -1;
    }
    const auto& page = pages[mode];
    const int id = initPopup(page.board, listener ? vqPopupAnswer(listener) : vqPopupAnswer());
    if (*page.title)
        setTitle(textOf(page.title));
    if (page.close)
        widgets.add(*page.close);
    board()->add(page.make(), 5)->initPage(*this, mode != Hearts);
    if (mode == Hearts) // their price lies where other windows have "Play"
        waitForDoubleTap(*this);
    return id;
}

void vqWindowHeartDefault::allowClosing(bool on) {
    setClosable(on);
    widgets.setEnabled(closeNumber, on);
}

void vqWindowHeartDefault::openAbove(Mode mode) {
    play(Sound::Open);
    make(parent(2) ? parent(2) : parent(), mode); // the parent may be a window, which closes before this one's end
}

void vqWindowHeartDefault::update(float dt) {
    vqWindowCommonPopup::update(dt);
    auto& closing = vqGame::the().boosts().smartBoostCloseFlags;
    if (m_closeRequested)
        leave();
    else if (std::exchange(closing[shop::MachineCloses], false)) {
        closing[shop::PortraitBursts] = true;
        leave();
    }
}
