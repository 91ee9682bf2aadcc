#include "battle/stage/work_left.h"
#include "battle/object/effects.h"
#include "battle/object/field.h"
#include "battle/stage/stage_progress_defense.h"
#include "canvas/format.h"
#include "engine/label.h"
#include "engine/language.h"
#include "gamedata/string_table.h"

using namespace canvas;

namespace battle {

bool WorkLeft::init() {
    Node& frame = *addSprite(*this, "battle/work_left");
    m_done = addBar(frame, "battle/work_done", {64, 15}, {0, 0});
    m_text = frame.add(makeTextLabel("", {1, 1, 1, 1}, TEXTURE_FONT_NAME(true), 32), 2);
    m_text->setOutline(3, {60, 100, 30});
    m_text->setAnchor({0.5f, 0.5f});
    m_text->setPosition({196, 32});
    update(0);
    updateEachStep();
    return true;
}

void WorkLeft::update(float) {
    const int left = rules().getWorksLeft(), all = rules().getWorkCount();
    if (std::exchange(m_shown, left) == left)
        return;
    m_done->setPercent(all > 0 ? 100 * float(all - left) / float(all) : 100);
    m_text->setText(formatText(textOf("msg_battle_left"), {left}));
}
}
