#include "shop/store/window_shop_package_event.h"
#include "gamedata/string_table.h"
#include "net/server_settings.h"
#include "shop/store/side_panel.h"
#include "shop/store/window_shop.h"

using namespace canvas;
using namespace framework;
using namespace shop;

namespace {
enum { Art = 1, Badge };
constexpr auto look =
    table(panel(812, 1000, panelInside(747, 406, 157), "", 50, 510),
          slice("ui/Board_popup_recomitem_38_02", 678, 303).at(373, 180).anchor(0.5f, 0).in(PanelInside).as(Art),
          wholeShopButton(406));
constexpr auto badge = table(picture("ui/icn_store03.png").at(71, 228).z(3).in(Art).as(Badge),
                             label("msg_294", 34, {{255, 255, 255}, {140, 32, 39}, 2}).at(87, 92).fit(90).in(Badge));

constexpr auto couple(const char* herSkin, const char* hisSkin) {
    return table(badge, person("Chr_007", "Smile_Front").wearing(herSkin).at(270, 36).scale(0.33f).flipped().in(Art),
                 person("Chr_001", "Smile_Front").wearing(hisSkin).at(430, 36).scale(0.32f).in(Art));
}
constexpr Widget packs(const char* file) { return picture(file).at(339, 4).anchor(0.5f, 0).in(Art); }

constexpr auto firstCouple = couple("Chr_007_Skin_05", "Chr_001_Skin_05"),
               secondCouple = couple("Chr_007_Skin_10", "Chr_001_Skin_10");
constexpr auto fightingPacks = table(badge, packs("ui/img_store_fightingpacks.png"));
constexpr auto cellPacks = table(packs("ui/img_store_smartwarepacks.png"));
constexpr struct {
    std::string_view resource;
    std::span<const Widget> widgets;
} arts[] = {{"shop_event_1", firstCouple},
            {"shop_event_2", secondCouple},
            {"shop_event_3", fightingPacks},
            {"shop_event_4", cellPacks}};
}

void vqWindowShopPackageEvent::initLayer(const vqShopEventData& event) {
    m_widgets.start(this, [this](int) { switchToNormalShop(); });
    m_widgets.lay(look);
    stretchTo(*m_widgets.node(largeCaptionId), 300);
    m_widgets.setText(PanelTitle, textOf(event.title));
    m_widgets.add(label("", 40).at(373, 607).wrap(680).fit(0, 200).in(PanelInside), textOf(event.desc));

    const float giftRoom = event.desc_resource == "shop_event_3" ? 110 : 0;
    const Widget below = label("", 38, {{202, 30, 118}}).at(373 + giftRoom / 2, 97).fit(680 - giftRoom, 100);
    const Node* words = m_widgets.add(below.in(PanelInside), textOf(event.bottom_desc));
    const float width = words->size().x * words->scale().x;
    if (giftRoom > 0)
        m_widgets.add(picture("ui/Icn_RewardBox_S.png").at(373 - width / 2, 97).in(PanelInside));
    addArt(event.desc_resource);
}

void vqWindowShopPackageEvent::addArt(std::string_view resource) {
    for (const auto& art : arts)
        if (art.resource == resource)
            m_widgets.lay(art.widgets);
}

void vqWindowShopPackageEvent::switchToNormalShop() {
    auto* window = dynamic_cast<vqWindowShop*>(parent());
    if (!window || window->isWaiting())
        return;
    play(Sound::Close);
    vqWindowShop::make(window->parent(), window->z() + 1, vqWindowShop::Normal);
    window->leave();
}
