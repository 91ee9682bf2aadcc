#include "shop/fortune/layer_today_bless.h"
#include "engine/spine_sprite.h"
#include "framework/kit/figures.h"
#include "framework/kit/preload.h"
#include "shop/rewards/layer_reward_card.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Sparks = 1 };
constexpr Vec2 cardPlace{138, 194};
constexpr auto look = table(picture("ui/event_Board_jodiac.png").anchor(0, 0).z(0),
                            label("msg_110", 32, {{255, 255, 255}, {151, 73, 10}, 3}).at(139, 412).fit(240).z(2));
constexpr Widget sparks = figure("Twinkle2", "Images_Store", "Twinkle2").at(cardPlace.x, cardPlace.y).as(Sparks);
}

void vqLayerTodayBless::preload() { preloadFigures(table(sparks)); }

void vqLayerTodayBless::initTodayBless(int rewardIndex, bool animate) {
    m_rewardIndex = rewardIndex;
    m_widgets.start(this, {});
    m_widgets.lay(look);
    if (rewardIndex < 0)
        return;
    if (!animate)
        return showRewardCard();
    m_widgets.add(sparks);
    updateEachStep();
}

void vqLayerTodayBless::update(float) {
    if (!hasPlayed(m_widgets.get<vqSpineSprite>(Sparks)))
        return;
    updateEachStep(false);
    m_widgets.remove(Sparks);
    showRewardCard();
}

void vqLayerTodayBless::showRewardCard() {
    auto* card = add(build<vqLayerRewardCard>(), 1);
    card->initCard(m_rewardIndex, false, false);
    card->setPosition(cardPlace);
}
