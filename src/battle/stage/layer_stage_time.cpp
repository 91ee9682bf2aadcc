#include "battle/stage/layer_stage_time.h"
#include "battle/object/effects.h"
#include "battle/object/field.h"
#include "battle/stage/stage_progress_defense.h"
#include "canvas/format.h"
#include "engine/label.h"
#include "engine/language.h"
#include "engine/spine_sprite.h"
#include "framework/kit/ink.h"
#include "progress/dates.h"

using namespace battle;
using namespace canvas;

void vqLayerStageTime::initLayer() {
    constexpr Vec2 axle{44, 41}, middle{0.5f, 0.5f};
    Node& bar = *addSprite(*this, "temp/G_UI_TimeBar");
    vqSpineSprite* clock =
        bar.add(vqSpineSprite::createSpriteWithBinaryFile("Gui_Ani_Clock.json", "Gui_Ani_Clock.atlas", 1));
    clock->setPosition({46, 39});
    clock->setSpriteState("animation");
    m_minuteHand = addSprite(bar, "temp/G_UI_Clock_Minutehand", axle, 1, middle);
    m_hourHand = addSprite(bar, "temp/G_UI_Clock_Hourhand", axle, 2, middle);
    addSprite(bar, "temp/G_UI_Clock_Center", axle, 3, middle);
    m_text = bar.add(makeTextLabel("", {128 / 255.f, 60 / 255.f, 13 / 255.f, 1}, TEXTURE_FONT_NAME(true), 36));
    m_text->setAnchor(middle);
    m_text->setPosition({210, 41});
    update(0);
    updateEachStep();
}

void vqLayerStageTime::update(float) {
    const vqStageTime& time = rules().getStageTime();
    if (std::exchange(m_shownMinutes, time.gameMinutes) == time.gameMinutes)
        return;
    m_text->setText(formatText("%s %02d:%02d", {getTitleDayOfTheWeek(time.day), time.hour, time.minute}));
    framework::fit(*m_text, 224);                          // the names of some days are long
    m_hourHand->setAngle(float(time.hour % 12 * 30 - 90)); // both are drawn pointing to the right
    m_minuteHand->setAngle(float(time.minute * 6 - 90));
}
