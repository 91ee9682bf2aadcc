#include "framework/kit/figures.h"
#include "engine/spine_sprite.h"

namespace framework {

canvas::Ptr<vqSpineSprite> makeFigure(std::string_view name, std::string_view atlas, std::string_view state,
                                      std::string_view skin) {
    auto figure =
        vqSpineSprite::createSpriteWithBinaryFile(std::string(name) + ".json", std::string(atlas) + ".atlas", 1);
    if (!skin.empty() && figure->hasSkin(skin))
        figure->setSkin(skin);
    figure->setSpriteState(state);
    return figure;
}

bool hasPlayed(const vqSpineSprite* figure) { return !figure || !figure->track() || figure->isEndAnimation(); }
}
