#include "puzzle/flow/clear_show.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
#include "engine/screen_metrics.h"
#include "framework/kit/ink.h"
#include "gamedata/string_table.h"

using namespace canvas;

namespace puzzle {
namespace {
Motion popUp(float late, float size) {
    return inOrder(
        {wait(late), easeOut(scaleTo(size * 1.25f, 0.18f), 2), scaleTo(size * 0.94f, 0.1f), scaleTo(size, 0.08f)});
}
}

void ClearShow::open(Node& on) {
    m_left = 2.6f;
    auto* shade = on.add(build<ColorLayer>(Rgb{0, 0, 0}, uint8_t(0)), 498);
    shade->start(fadeTo(150, 0.3f));
    Node* stage = on.add(build<Node>(), 499);
    stage->setPosition(app::window() * 0.5f);
    stage->setScale(getGameUiScale());
    const auto put = [&](Ptr<Node> thing, Vec2 at, float late, float size = 1) {
        thing->setPosition(at);
        thing->setScale(0);
        thing->start(popUp(late, size));
        stage->add(std::move(thing));
    };
    Ptr<Node> ribbon = Picture::load("ui/Title_N_B.png");
    const std::string& text = vqStringManager::the().getString("msg_18");
    ribbon->add(framework::makeLabel(text, 76, framework::onTitle))->setPosition({517, 92});
    put(std::move(ribbon), {0, 130}, 0.1f);
    put(Picture::load("ui/Icn_Star_Large.png"), {0, 290}, 0.4f, 2);
}

bool ClearShow::update(float dt) { return m_left > 0 && (m_left -= dt) <= 0; }
}
