#include "shop/layer_asset_heart.h"
#include "canvas/picture.h"
#include "framework/kit/asset_icon.h"
#include "framework/kit/ink.h"
#include "gamedata/assets.h"

using namespace canvas;

bool vqLayerAssetHeart::init(bool infinite) {
    if (infinite) {
        add(Picture::load("ui/Icn_L_hartbuff.png"));
        return true;
    }
    Node* heart = add(makeAssetSprite(vqGameResourceData::Heart));
    m_count = heart->add(framework::makeLabel("", 34, {{255, 255, 255}, {176, 60, 100}, 3}), 1);
    return true;
}

void vqLayerAssetHeart::setHeartSize(int64_t count) {
    if (m_count)
        m_count->setString(count < 100 ? std::to_string(count) : "99+");
}
