#include "shop/rewards/layer_reward_card.h"
#include "engine/spine_sprite.h"
#include "framework/kit/buttons.h"
#include "framework/kit/figures.h"
#include "framework/kit/looks.h"
#include "gamedata/rewards.h"
#include "gamedata/string_table.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Caption = 1 };
constexpr Vec2 captionRoom{244, 92};

std::string inTwoLines(std::string name) { // at the space that is nearest to its middle
    const size_t middle = name.size() / 2, before = name.rfind(' ', middle), after = name.find(' ', middle);
    const bool isBefore = after == name.npos || (before != name.npos && middle - before <= after - middle);
    if (const size_t space = isBefore ? before : after; space != name.npos)
        name[space] = '|';
    return name;
}
}

void vqLayerRewardCard::initCard(int rewardIndex, bool disabled, bool animate) {
    setAnchor({0, 0});
    m_rewardIndex = rewardIndex;
    m_disabled = disabled;
    m_ended = !vqGameDataRewardManager::the().getCommonGameDataByIndex(rewardIndex);
    if (m_ended)
        return;
    m_card = add(makeFigure("Card_Reward", "Images_Store", animate ? "On" : "Idle"));
    m_card->setScale(0.8874172f);
    setSize(m_card->size());
    if (animate)
        updateEachStep();
    else
        initCardInfo();
}

void vqLayerRewardCard::update(float) {
    if (m_ended || !hasPlayed(m_card))
        return;
    initCardInfo();
    m_card->setSpriteState("Idle");
}

void vqLayerRewardCard::initCardInfo() {
    m_ended = true;
    const vqGameDataReward* row = vqGameDataRewardManager::the().getCommonGameDataByIndex(m_rewardIndex);
    if (!row)
        return;
    const Rgb tint = m_disabled ? getCommonDisableSpriteColor().rgb() : white.text;
    m_card->setColor(tint);
    Widgets face;
    face.start(m_card, {});
    if (!row->rewardIcon.empty()) {
        face.add(picture((row->rewardIcon + ".png").c_str()).at(0, 78))->setColor(tint);
        if (row->isUp)
            face.add(picture("ui/Icn_L_up.png").at(55, 43).z(2));
    }
    if (!row->rewardDescId.empty()) {
        const Ink ink{m_disabled ? getCommonDisableFontColor().rgb() : white.text};
        const std::string& name = textOf(row->rewardDescId);
        face.add(label("", 42, ink).at(0, -97).fit(captionRoom.x, captionRoom.y).as(Caption), name);
        if (face.node(Caption)->size().x > captionRoom.x)
            face.setText(Caption, inTwoLines(name));
    }
}
