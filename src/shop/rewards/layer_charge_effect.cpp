#include "shop/rewards/layer_charge_effect.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "framework/kit/asset_icon.h"
#include "framework/kit/heights.h"
#include "framework/kit/looks.h"

using namespace canvas;
using namespace framework;

vqLayerChargeEffect* vqLayerChargeEffect::show(Node& parent, int asset, int64_t amount) {
    auto* effect = parent.add(build<vqLayerChargeEffect>(), coverHeight);
    effect->setScale(getGameUiScale());
    effect->setPosition(app::window() * 0.5f);
    effect->initLayer(asset, amount, briefly);
    return effect;
}

void vqLayerChargeEffect::initLayer(int assetKind, int64_t amount, float duration) {
    setAnchor({0, 0});
    Widgets widgets;
    widgets.start(this, {});
    widgets.add(rays());
    if (Ptr<Node> thing = makeAssetSprite(assetKind))
        add(std::move(thing), 2)->setScale(1.6f);
    if (amount > 0)
        widgets.add(label("", 72, amountInk).at(0, -112).z(2), std::to_string(amount));
    vqGame::the().addKeyboardListenerForBackButton(this);
    if (duration >= 0)
        after(duration, [this] { leave(); });
}
