#include "collection/layer_horoscope_card.h"
#include "engine/spine_sprite.h"
#include "framework/kit/figures.h"
#include "framework/kit/ink.h"
#include "gamedata/shop.h"
#include "gamedata/string_table.h"

void vqLayerHoroscopeCard::initCard(int dailyReward) {
    setAnchor({0, 0});
    m_dailyReward = dailyReward;
    const vqGameDataDailyReward* row = vqGameDataDailyRewardManager::the().getCommonGameDataByIndex(dailyReward);
    if (!row)
        return;
    const std::string& title = textOf(row->titleMsgId);
    canvas::Node* name = add(framework::makeLabel(title, 30, {{23, 46, 140}}), 1);
    name->setPosition({0, -69});
    framework::fit(*name, 166);
    m_figure = add(framework::makeFigure(row->spineCard, "Images_Store", "Idle"), 0);
    m_figure->setScale(0.43234324f);
}

void vqLayerHoroscopeCard::setSelected() {
    if (m_figure)
        m_figure->setSpriteState("Select");
}

bool vqLayerHoroscopeCard::isEndSelectedAnimation() const { return framework::hasPlayed(m_figure); }
