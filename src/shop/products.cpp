#include "shop/products.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "engine/settings.h"
#include "framework/kit/layer_game_asset.h"
#include "gamedata/assortment.h"
#include "gamedata/rewards.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

namespace shop {

const vqGameDataShop* productOf(int shopIndex) {
    return vqGameDataShopManager::the().getCommonGameDataByIndex(shopIndex);
}

bool isTicket(const vqGameDataShop& product) { return product.type == "i"; }
bool costsNoMoney(const vqGameDataShop& product) { return product.type == "h"; }

bool brings(const vqGameDataShop& product, int asset) {
    return vqGameDataRewardManager::the().getRewardAsset(product.rewardIndex).getValue(asset) > 0;
}

assortment::Customer customer() {
    const int64_t stars = vqSave::the().getAsset(vqGameResourceData::Star);
    return {.stage = player().currentStage,
            .missingStars = assortment::missingStars(stars, [](int story) { return player().isClearedStory(story); }),
            .hasServer = !IS_SINGLE_MODE};
}

bool sellsStars() { return !assortment::offersOf("star", customer()).empty(); }
bool sells(int asset) {
    return std::ranges::any_of(assortment::offersOf("normal", customer()),
                               [=](const vqGameDataShop* offer) { return brings(*offer, asset); });
}

void addTitleArt(Widgets& widgets, const vqGameDataShop& product, const ArtPlaces& places) {
    if (!product.titleAnimation.empty()) {
        const bool isPerson = product.titleSpineType == "chr";
        const Vec2 at = isPerson ? places.person : places.figure;
        widgets.add(figure(product.titleImage.c_str(), product.titleSpineAtlas.c_str(), product.titleAnimation.c_str())
                        .wearing("Skin_1")
                        .at(at.x, at.y)
                        .scale(isPerson ? 0.3f : 1.2f));
    } else if (!product.titleImage.empty())
        widgets.add(picture((product.titleImage + ".png").c_str())
                        .at(places.picture.x, places.picture.y)
                        .anchor(places.pictureAnchor.x, places.pictureAnchor.y));
}

void addCounter(Node& window, int asset) {
    const float scale = getGameUiScale();
    Node* counter = window.add(build<vqLayerGameAsset>(asset, false), 0);
    counter->ignoreInput();
    counter->setScale(scale);
    counter->setPosition({70 * scale, app::window().y - 100 * scale});
}
}
