/*
 * Builds nodes around a board and restarts figures for a single run. A panel carries the interface
 * scale, so its children are placed in unscaled units from its origin.
 */
#include "puzzle/view/panel.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "framework/kit/layer_game_asset.h"

using namespace canvas;

namespace puzzle {
Node* addPanel(Node& on, Vec2 origin, int z) {
    Node* panel = on.add(build<Node>(), z);
    panel->setPosition(origin);
    panel->setScale(getGameUiScale());
    return panel;
}

void addCoinBar(Node& on, float fromLeft, float fromTop) {
    // The panel's origin is the window's upper left corner; y grows upwards, hence the negative
    // distance from the top.
    addPanel(on, {0, app::window().y}, 500)
        ->add(build<vqLayerGameAsset>(int(vqGameResourceData::Coin), false))
        ->setPosition({fromLeft, -fromTop});
}

void playOnce(Node* node, float speed) {
    // The cast is unchecked: the node has to be a vqSpineSprite.
    auto& figure = static_cast<vqSpineSprite&>(*node);
    figure.resetAnimation(); // which brings back the loop
    figure.setLoop(false);
    figure.setAnimationRatio(speed);
}
}
