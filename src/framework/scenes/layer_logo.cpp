#include "framework/scenes/layer_logo.h"
#include "canvas/app.h"
#include "engine/lib.h"
#include "engine/resource_manager.h"
#include "engine/screen_metrics.h"
#include "engine/sprite_manager.h"

using namespace canvas;

bool vqLayerLogo::init() {
    ColorLayer::init({0, 0, 0}, 255);
    vqResourceManager::the().loadResourceFile("logo_res.xml");
    m_since = vqLib::getTimeMilliSec();
    show(0);
    updateEachStep();
    return true;
}

void vqLayerLogo::show(int logo) {
    m_logo = logo;
    if (isEndLogo())
        return; // the last one stays until the title covers it
    if (m_picture)
        m_picture->leave();
    setColor(logo == 0 ? Rgb{255, 255, 255} : Rgb{0, 0, 0});
    Ptr<vqVwSprite> picture = vqSpriteManager::the().makeVwsprite(logo == 0 ? "logo/google_splash" : "logo/tovik_logo");
    if (!picture)
        return;
    picture->Node::setAnchor({0.5f, 0.5f});
    picture->setScale(logo == 0 ? app::window().x / 1024 : g_defaultScale.x);
    picture->setPosition(app::window() * 0.5f);
    m_picture = add(std::move(picture));
}

void vqLayerLogo::update(float) {
    const int64_t passed = std::abs(vqLib::getTimeMilliSec() - m_since); // the clock may be set back meanwhile
    if (!isEndLogo() && passed >= 1500 * (m_logo + 1))
        show(m_logo + 1);
}
