#include "platform/desktop/reward_video.h"
#include "canvas/app.h"
#include "canvas/format.h"
#include "canvas/sound.h"
#include "framework/kit/node_helpers.h"
#include "platform/desktop/desk.h"
#include "platform/desktop/film.h"
#include "platform/desktop/sheets.h"
#include "progress/save.h"

using namespace canvas;

namespace platform {
using namespace look;
namespace {
constexpr int stepsPerSecond = 60, filmSteps = 5 * stepsPerSecond;
constexpr int lastLookSteps = 45; // the last picture stands for a moment, with the good news
constexpr float gaugeHeight = 12;
}

bool RewardVideo::init(Desk& desk, Task completed, Task closed) {
    cover(sheetHeight, 255);
    m_desk = &desk;
    m_completed = std::move(completed);
    m_closed = std::move(closed);

    Node& screen = *put(*this, build<Node>(), app::window() * 0.5f);
    screen.setSize(filmSize);
    screen.setScale(scaleOfWindow());
    m_film = screen.add(makeFilm());
    addControls(screen);

    if (vqSave::the().isUseBgm())
        m_tune = effects::play("sound/Stand_In_Tune.mp3");
    updateEachStep();
    return true;
}

void RewardVideo::addControls(Node& screen) {
    constexpr float top = filmSize.y - 76, margin = 44;
    constexpr Vec2 plate{340, 64}, plateAt{filmSize.x - margin - 104 - plate.x / 2, top};
    put(screen, pill(wordsOf("stand_in_video_tag"), dusk, 170), {margin, top}, leftEnd)->setScale(plate.y / 56);
    put(screen, board(plate, dusk, 170), plateAt);
    m_countdown = put(screen, line("", 32, plate.x, white), plateAt);
    m_gauge = screen.add(build<ColorLayer>(orange.face, uint8_t(255)));
    m_gauge->setSize({0, gaugeHeight});

    Menu* menu = put(screen, build<Menu>(), {filmSize.x - margin - 42, top}, {0, 0});
    menu->add(build<Button>(Picture::load("device/close.png"), nullptr, nullptr, [this](Button&) { backKey(); }), 0);
}

void RewardVideo::update(float) { // counts steps: the game's speed is not the device's
    music::pause(); // again and again: the game starts it anew when its window comes back, or its scene changes
    const int left = filmSteps - ++m_steps;
    if (left > 0)
        m_countdown->setText(formatText(wordsOf("stand_in_countdown"), {(left + stepsPerSecond - 1) / stepsPerSecond}));
    else if (left == 0) {
        m_countdown->setText(wordsOf("stand_in_earned"));
        m_completed();
    } else if (-left == lastLookSteps)
        end();
    m_gauge->setSize({filmSize.x * std::min(1.f, float(m_steps) / filmSteps), gaugeHeight});
}

void RewardVideo::backKey() {
    if (m_steps >= filmSteps)
        return end();
    if (paused())
        return;
    hold(true);
    m_desk->open(sheets::leaveVideo([this](bool leaves) { leaves ? end() : hold(false); }));
}

void RewardVideo::hold(bool on) {
    stopTune();
    setPaused(on);
    on ? pauseRecursive(m_film) : resumeRecursive(m_film);
}

void RewardVideo::end() {
    stopTune();
    if (vqSave::the().isUseBgm())
        music::resume();
    dismiss();
    m_closed();
}

void RewardVideo::stopTune() {
    if (m_tune)
        effects::stop(std::exchange(m_tune, 0));
}
}
