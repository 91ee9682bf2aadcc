#include "shop/store/window_recommend_puzzle_item.h"
#include "engine/logger.h"
#include "gamedata/stages.h"
#include "gamedata/string_table.h"
#include "shop/store/side_panel.h"
#include "shop/store/window_shop.h"

using namespace framework;
using namespace shop;

namespace {
enum { Presenter = 1, Item };
constexpr auto look =
    table(panel(1014, 1000, panelInside(927, 507, 157), "msg_267", 60, 900),
          slice("ui/Board_popup_recomitem_38_02", 855, 271).at(36, 31).anchor(0, 0).in(PanelInside),
          clip(Presenter, 400, 453).at(19, 38).z(2).in(PanelInside),
          person("Chr_027", "Presentation_Front").dressedAs(35).at(148, -148).scale(0.73f).flipped().in(Presenter),
          speech(picture("ui/Balloon_N_C.png").at(140, 405)), dots<11>(430, 218, PanelInside, 3),
          label("msg_268", 36, {{202, 30, 118}}).at(620, 251).fit(380).z(3).in(PanelInside), wholeShopButton(507));
}

void vqWindowRecommendPuzzleItem::initLayer(const vqGameDataRecommendPuzzle& row) {
    m_widgets.start(this, [this](int button) {
        vqLogger::the().log(vqLogger::Debug, "vqWindowRecommendPuzzleItem::menuCallback click=%d", button);
        openWholeShop();
    });
    m_widgets.lay(look);
    m_widgets.setText(PanelSpeech, textOf(row.desc));
    float x = 411;
    for (const std::string& item : row.recomItems) {
        m_widgets.add(slice("ui/Board_dropout_20_2_20", 134, 134).at(x, 60).anchor(0, 0).z(3).in(PanelInside).as(Item));
        m_widgets.add(picture(("ui/" + item + ".png").c_str()).at(67, 67).in(Item));
        x += 142;
    }
}

void vqWindowRecommendPuzzleItem::openWholeShop() {
    if (!parent(2))
        return;
    play(Sound::Close);
    vqWindowShop::make(parent(2), parent()->z() + 1, vqWindowShop::Normal);
}
