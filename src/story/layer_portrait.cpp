#include "story/layer_portrait.h"
#include "engine/spine_sprite.h"
#include "engine/sprite_manager.h"
#include "framework/kit/figures.h"
#include "gamedata/units.h"

using namespace canvas;

void vqLayerPortrait::initPortrait(const vqGameDataUnit& row, std::string_view sprite, std::string_view atlas,
                                   std::string_view skin, bool isSpine, Vec2 clipSize) {
    constexpr float usualHeight = 106; // for which the rows say how deep the feet stand
    setAnchor({0, 0});
    ClipBox* clip = add(build<ClipBox>());
    clip->setRegion({0, 0, clipSize.x, clipSize.y});
    if (isSpine) {
        const float share = clipSize.y / usualHeight;
        Node* person = clip->add(framework::makeFigure(sprite, atlas, row.demoSkinState, skin));
        person->setPosition({clipSize.x / 2, -row.portraitHRatio * share});
        person->setScale(share * 0.25f);
    } else if (Ptr<vqVwSprite> picture = vqSpriteManager::the().makeVwsprite(std::string(sprite))) {
        picture->setAnchor({0.5f, 0.5f});
        picture->setPosition({65, 53});
        picture->setScale(0.7f);
        clip->add(std::move(picture), 1);
    }
}

void vqLayerPortrait::initPortrait(const vqGameDataUnit& row, Vec2 clipSize) {
    initPortrait(row, row.spriteId, row.atlas, row.defaultSkin, row.isSpine, clipSize);
}
