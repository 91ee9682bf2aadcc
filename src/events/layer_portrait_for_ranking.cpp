#include "events/layer_portrait_for_ranking.h"
#include "canvas/picture.h"
#include "engine/spine_sprite.h"
#include "framework/kit/figures.h"
#include "gamedata/units.h"

using namespace canvas;

void vqLayerPortraitForRanking::initPortrait(int employeeIndex, const std::string& skin, bool force, vqRect<int> clip) {
    if (employeeIndex == m_employeeIndex && skin == m_skin && !force)
        return;
    m_employeeIndex = employeeIndex;
    m_skin = skin;
    setAnchor({0, 0});
    clear();
    ClipBox* frame = add(build<ClipBox>());
    frame->setRegion({float(clip.x1), float(clip.y1), float(clip.width()), float(clip.height())});
    const vqGameDataUnit* row = vqGameDataUnitManager::the().getCommonGameDataByIndex(employeeIndex);
    if (!row)
        return;
    Node* person = frame->add(
        framework::makeFigure(row->spriteId, row->atlas, row->demoSkinState, skin.empty() ? row->defaultSkin : skin));
    const double belowFrame = row->spriteScale * row->npcHeight * 0.01 * 140 * 0.3; // his legs
    person->setPosition({45, row->portraitHRatio > 0 ? float(-belowFrame) : 0});
    person->setScale(row->spriteScale * 0.19f);
}
