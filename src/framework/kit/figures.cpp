#include "framework/kit/figures.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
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

canvas::Ptr<canvas::Node> makeTapMark() {
    using namespace canvas;
    constexpr float height = 12, seconds = 0.4f;
    Ptr<Node> mark = build<Node>();
    mark->add(Picture::load("ui/Arrow_Red.png"))
        ->start(forever(inOrder({easeOut(moveTo({0, height}, seconds), 2), easeIn(moveTo({0, 0}, seconds), 2)})));
    return mark;
}

bool hasPlayed(const vqSpineSprite* figure) { return !figure || !figure->track() || figure->isEndAnimation(); }
}
