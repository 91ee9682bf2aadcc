/*
 * Looks people up and builds their figures for cards and frames. makeFigure makes the bare one,
 * makeFigureForFrame scales it and puts it on a shadow, and cutOut wraps a figure in a box that
 * clips it to a region.
 */
#include "collection/figures.h"
#include "framework/kit/figures.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;

namespace collection {

const vqGameDataUnit* unitOf(int character) { return vqGameDataUnitManager::the().getCommonGameDataByIndex(character); }

std::string playersName() {
    const vqGameDataUnit* character = unitOf(player().portrait);
    return player().nickname.empty() && character ? character->getUnitName() : player().nickname;
}

bool ownsSkin(const vqGameDataUnit& unit, std::string_view skin) {
    return skin == unit.defaultSkin || player().isPurchasedSkin(unit.index, skin);
}

Ptr<vqSpineSprite> makeFigure(const vqGameDataUnit& unit, std::string_view skin) {
    Ptr<vqSpineSprite> figure = framework::makeFigure(unit.spriteId, unit.atlas, unit.demoSkinState, skin);
    // The start is taken from the row's place in the order: sortOrder 10 gives 3.7, which wraps to
    // 1.7 in a track of length 2.
    if (const Ptr<Track>& track = figure->track()) // so that neighbours don't blink together
        track->setTime(std::fmod(float(unit.sortOrder) * 0.37f, track->length));
    return figure;
}

Ptr<vqSpineSprite> makeFigureForFrame(const vqGameDataUnit& unit, std::string_view skin) {
    constexpr float size = 0.55f;
    Ptr<vqSpineSprite> figure = makeFigure(unit, skin);
    figure->setPosition({219, 60});
    figure->setScale(unit.spriteScale * size);
    // A child takes on its parent's scale, so 1 / size undoes the 0.55 and leaves the shadow at
    // spriteScale alone.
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
