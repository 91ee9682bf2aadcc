#include "framework/scenes/loading_gauge.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "engine/label.h"
#include "engine/screen_metrics.h"

using namespace canvas;

namespace framework {
namespace {
constexpr uint8_t pale = 80;
constexpr float breath = 0.6f;
}

bool LoadingGauge::init() {
    const float scale = getGameUiScale();
    const Vec2 bar{app::window().x, 9 * scale};
    for (const char* file : {"main/Gauge_main01.png", "main/Gauge_main02.png"}) {
        m_fill = add(Picture::load(file));
        m_fill->setAnchor({0, 0});
        m_fill->setSize(bar);
    }
    m_words = add(makeTextLabel("", {1, 1, 1, 1}, fontOfPlayer("font/BMHANNAPro.ttf"), 35 * scale, {-1, -1},
                                Align::Centre, Align::End));
    m_words->setOutline(2, {0, 0, 0});
    m_words->setBold(true);
    m_words->setAnchor({0.5f, 0});
    m_words->setPosition({bar.x / 2, 80 * scale});
    // A slow server answers after half a minute, and else nothing on the title moves.
    m_words->start(forever(inOrder({wait(1), fadeTo(pale, breath), fadeTo(255, breath)})));
    return true;
}

void LoadingGauge::show(std::string_view words, float percent) {
    m_words->setText(words);
    m_fill->setSize({app::window().x * std::clamp(percent, 0.f, 100.f) / 100, m_fill->size().y});
}
}
