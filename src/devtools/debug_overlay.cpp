/*
 * Two readouts that refresh themselves in update, which their init sets going with updateEachStep.
 * One shows memory and an averaged frame rate, the other the latest lines of the shared game log,
 * rebuilt only when the log reports news.
 */
#include "devtools/debug_overlay.h"
#include "canvas/app.h"
#include "canvas/format.h"
#include "devtools/game_log.h"
#include "engine/label.h"
#include "engine/language.h"
#include "engine/lib.h"
#include "engine/screen_metrics.h"

using namespace canvas;

bool vqLabelDebugInfo::init() {
    m_text = add(Text::of("", {.font = TEXTURE_FONT_NAME(true), .size = 22}));
    m_text->setShadow({2, -2}, {0, 0, 0});
    m_text->setAnchor({0, 1});
    m_text->setScale(g_defaultScale);
    // Stands in until the first 30 frames have been averaged.
    m_rate = app::framesPerSecond();
    updateEachStep();
    return true;
}

void vqLabelDebugInfo::update(float) {
    m_sum += app::framesPerSecond();
    // The rate shown is the mean of 30 readings, so it changes once in 30 frames: a sum of 1740
    // gives 58. Sum and count restart together, or the next mean would be wrong.
    if (++m_frames == 30) {
        m_rate = m_sum / 30;
        m_sum = 0;
        m_frames = 0;
    }
    constexpr float mega = 1 << 20;
    m_text->setText(formatText("mem=r%0.1f/%0.1fm\nfps=%.1f\n", {float(vqLib::getResidentMemory()) / mega,
                                                                 float(vqLib::getFreeMemory()) / mega, m_rate}));
}

bool vqLayerDebugScreenLog::init() {
    ColorLayer::init({0, 0, 0}, 30);
    setAnchor({0, 0});
    const Vec2 half = app::window() * 0.5f;
    setSize(half);
    m_text = add(makeTextLabel("", {1, 1, 1, 1}, TEXTURE_FONT_NAME(true), float(getTextureFontSize(18)), half,
                               Align::Start, Align::End));
    m_text->setShadow({2, -2}, {0, 0, 0});
    m_text->setAnchor({0, 0});
    // Shows at once what was logged before this layer existed.
    updateLog();
    updateEachStep();
    return true;
}

void vqLayerDebugScreenLog::update(float) {
    if (vqGameLog::the().isExistNewlyLog())
        updateLog();
}

void vqLayerDebugScreenLog::updateLog() {
    std::string text;
    for (const std::string& line : vqGameLog::the().getLogList(32))
        text += (text.empty() ? "" : "\n") + line;
    m_text->setText(text);
    vqGameLog::the().setShowLog();
}
