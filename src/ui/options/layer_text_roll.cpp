/*
 * Setup stacks a picture, the text and a figure, then each step places the text by elapsed time
 * while a timer swaps the figure. A touch, the back button and the time limit all lead to endRoll,
 * which only tells the listener; taking the layer away is the listener's task. initTextRoll has to
 * run before update, which uses the text without a check.
 */
#include "ui/options/layer_text_roll.h"
#include "canvas/app.h"
#include "canvas/picture.h"
#include "engine/label.h"
#include "engine/lib.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "framework/game.h"
#include "framework/kit/figures.h"

using namespace canvas;

namespace {
constexpr float deafSeconds = 0.5f, turnSeconds = 3, longestSeconds = 2020;

struct Entry {
    const char *figure, *skin, *state;
};
// Keep at least two entries here: showCharacter draws until it gets a different one.
constexpr Entry cast[] = {
    {"Chr_032", "Chr_032_Skin_05", "Happy_Front"}, {"Chr_015", "Skin_1", "Nonsense_Front"},
    {"Chr_001", "Skin_2", "Sleep_Front"},          {"Chr_007", "Skin_1", "Angry_Front"},
    {"Chr_012", "Skin_1", "Idle_Front"},           {"Chr_004", "Skin_1", "Sing_Front"},
    {"Chr_016", "Skin_1", "Cute_Front"},           {"Chr_010", "Chr_010_Skin_03", "Idle_Front"},
    {"Chr_002", "Skin_1", "Smile_Front"},          {"Chr_021", "Chr_021_Skin_03", "Play_Front"},
};
}

void vqLayerTextRoll::initTextRoll(std::string_view text, float speed, vqLayerTextRollListener* listener) {
    vqGame::the().addKeyboardListenerForBackButton(this);
    Finger finger = everyFinger();
    finger.began = [this](const Touch&) {
        if (m_elapsed >= deafSeconds)
            endRoll();
        return true;
    };
    listen(std::move(finger));
    // The listener class isn't Counted itself, so the cast finds the counted object behind it,
    // which a weak pointer can watch.
    m_listener = dynamic_cast<Counted*>(listener);
    m_speed = speed * g_defaultScale.x;

    addBackground();
    m_text = add(makeTextLabel(text, {1, 1, 1, 1}, "", 94, {-1, -1}, Align::Centre), 1);
    // Anchored by its top edge at height 0, the text starts wholly below the window.
    m_text->setAnchor({0.5f, 1});
    m_text->setScale(getGameUiScale());
    m_text->setPosition({app::window().x / 2, 0});
    showCharacter();
    updateEachStep();
    every(turnSeconds, [this] { showCharacter(); });
}

void vqLayerTextRoll::addBackground() {
    const Vec2 window = app::window();
    Picture* picture = add(Picture::load("ui/img_credits_bg.png"));
    // The larger ratio covers the whole window: for 2000x1000 and a picture of 1000x800, 2 wins
    // over 1.25, and 600 are cut off at the top.
    picture->setScale(std::max(window.x / picture->size().x, window.y / picture->size().y));
    picture->setAnchor({0, 0}); // the street stays under the people's feet
}

void vqLayerTextRoll::update(float dt) {
    m_elapsed += dt;
    // Reckoned from the total time, so uneven steps add up no error.
    m_text->setPosition({m_text->position().x, float(m_elapsed * m_speed)});
    // This holds again at each later step until the layer is gone, so onEndRoll must bear repeated
    // calls.
    if (m_elapsed >= longestSeconds)
        endRoll();
}

void vqLayerTextRoll::showCharacter() {
    // m_entry starts at -1, so the first draw is always taken.
    for (const int last = m_entry; m_entry == last;)
        m_entry = vqLib::nextRandom(0, int(std::size(cast)) - 1);
    if (m_character)
        m_character->leave();
    const Entry& entry = cast[m_entry];
    const float scale = getGameUiScale();
    m_character = add(framework::makeFigure(entry.figure, entry.figure, entry.state, entry.skin), 2);
    m_character->setPosition({app::window().x - 180 * scale, 76 * scale});
    m_character->setScale(0.38f * scale);
}

void vqLayerTextRoll::endRoll() {
    if (auto* listener = dynamic_cast<vqLayerTextRollListener*>(m_listener.get()))
        listener->onEndRoll();
}
