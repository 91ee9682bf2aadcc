#include "puzzle/flow/clear_show.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "framework/ink.h"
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
    put(Picture::load("ui/Icn_Star_Large.png"), {0, 190}, 0.35f, 1.2f);
    put(framework::makeLabel(vqStringManager::the().getString("msg_18"), 130, {{255, 255, 255}, {0, 87, 154}, 6}),
        {0, -20}, 0.15f);
    if (Ptr<vqSpineSprite> figure = build<vqSpineSprite>("spine_data/Chr_001.json", "spine_data/Chr_001.atlas", 1.f)) {
        figure->setSpriteState("Happy_Front");
        put(std::move(figure), {0, -520}, 0.3f, 0.55f);
    }
}

bool ClearShow::update(float dt) { return m_left > 0 && (m_left -= dt) <= 0; }
}
