#include "collection/figures.h"
#include "gamedata/units.h"

using namespace canvas;

namespace collection {

const vqGameDataUnit* unitOf(int character) { return vqGameDataUnitManager::the().getCommonGameDataByIndex(character); }

Ptr<vqSpineSprite> makeFigure(const vqGameDataUnit& unit, std::string_view skin) {
    auto figure = vqSpineSprite::createSpriteWithBinaryFile(unit.spriteId + ".json", unit.atlas + ".atlas", 1);
    figure->setSkin(skin);
    figure->setSpriteState(unit.demoSkinState);
    return figure;
}

Ptr<vqSpineSprite> makeFigureForFrame(const vqGameDataUnit& unit, std::string_view skin) {
    constexpr float size = 0.55f;
    Ptr<vqSpineSprite> figure = makeFigure(unit, skin);
    figure->setPosition({219, 60});
    figure->setScale(unit.spriteScale * size);
    figure->add(Picture::load("ui/Board_profile_select_shadow.png"), -1)->setScale(1 / size);
    return figure;
}

Ptr<ClipBox> cutOut(Ptr<Node> figure, Rect region) {
    Ptr<ClipBox> clip = build<ClipBox>();
    clip->setRegion(region);
    clip->add(std::move(figure));
    return clip;
}
}
