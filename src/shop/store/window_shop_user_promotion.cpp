#include "shop/store/window_shop_user_promotion.h"
#include "shop/store/side_panel.h"

using namespace framework;
using namespace shop;

namespace {
enum { Presenter = 1 };
constexpr auto look = table(panel(1014, 936, panelInside(923, 507, 80), "", 60, 900),
                            picture("ui/img_builditems_all.png").at(270, 205).in(PanelInside),
                            clip(Presenter, 512, 700).at(421, 3).in(PanelInside),
                            person("Chr_033", "Shop_Front").dressedAs(41).at(300, -68).scale(0.78f).in(Presenter),
                            speech(picture("ui/Balloon_N_C.png").at(24, 397).flipped()));
}

void vqWindowShopUserPromotion::initLayer() {
    m_widgets.start(this, {});
    m_widgets.lay(look);
}

void vqWindowShopUserPromotion::updateDesc(const std::string& title, const std::string& desc) {
    m_widgets.setText(PanelTitle, title);
    m_widgets.setText(PanelSpeech, desc);
}
