/*
 * Keeps one figure beside the board and switches its animation with the game. Flags for worry,
 * readiness, joy and cheering hold the mood, and stand turns them into the resting animation, to
 * which the passing moods return. Cheering is final: from then on joy, worry, readiness and
 * lifting are ignored. The figure is held weakly and may be missing, so each public method tests
 * it first.
 */
#include "puzzle/view/skills/companion.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/view/cast.h"
#include "puzzle/view/heights.h"
#include "puzzle/view/places.h"

using namespace canvas;

namespace puzzle {
namespace {
constexpr float speed = 1.2f, sleepsAfter = 4;
}

Companion::Companion(Node& on, const Places& places, Character character)
    : m_character(character) {
    const Person& chosen = partnerOf(character);
    const std::string file = chosen.file;
    Ptr<vqSpineSprite> figure = build<vqSpineSprite>(file + ".json", file + ".atlas", places.scale * 0.48f);
    if (!figure)
        return;
    // A skin the figure does not have is left out, and it keeps its own look.
    if (const std::string skin = player().getCharacterSkin(chosen.employee); figure->hasSkin(skin))
        figure->setSkin(skin);
    figure->setSpriteState(character == Character::Catch ? "Idle_Front" : "Stand_Front");
    figure->setAnimationRatio(speed);
    figure->setFlipX(true); // it looks at the board
    figure->setPosition(places.beside(200, -490));
    m_figure = on.add(std::move(figure), height::Companion);
}

// Callers must have made sure that there is a figure. Worry goes before readiness, and any joy is
// over.
void Companion::stand() {
    m_isRejoicing = false;
    m_figure->setSpriteState(m_isWorried ? "Sad_Front" : m_isReady ? partnerOf(m_character).ready : "Stand_Front");
    m_figure->setAnimationRatio(speed);
}

void Companion::rest(float dt) {
    m_idle += dt;
    // Only the plain standing figure falls asleep; a sad, ready or happy one stays awake, and so
    // does Catch in his first idle state until stand has run once.
    if (m_idle >= sleepsAfter && m_figure && m_figure->getCurrentSpriteState() == "Stand_Front")
        m_figure->setSpriteState("Sleeping_Front");
}

void Companion::wake() {
    m_idle = 0;
    if (m_figure && m_figure->getCurrentSpriteState() == "Sleeping_Front")
        stand();
}

void Companion::rejoice() {
    // The exchange comes last, so the flag is set only if nothing else forbids joy. A further gain
    // during the joy finds it set and does not start the animation again.
    if (!m_figure || m_isCheering || m_isWorried || m_isReady || std::exchange(m_isRejoicing, true))
        return;
    m_figure->setSpriteState("Happy_Front", false);
    m_figure->resetAnimation();
}

void Companion::worry(bool on) {
    // Only a change leads to stand, so repeating the same value leaves the running animation
    // alone.
    if (m_figure && !m_isCheering && std::exchange(m_isWorried, on) != on)
        stand();
}

void Companion::follow(bool isReady, bool isAway) {
    if (!m_figure || m_isCheering)
        return;
    m_figure->setVisible(!isAway);
    // The exchange runs on each call and so keeps m_isReady current. Either a change of it or the
    // end of the joyful animation brings back the resting one.
    if (std::exchange(m_isReady, isReady) != isReady || (m_isRejoicing && m_figure->isEndAnimation()))
        stand();
}

void Companion::lift(bool on) {
    if (m_figure && !m_isCheering)
        m_figure->setZ(on ? height::Taught : height::Companion);
}

void Companion::withdraw() {
    // Negative y lies below the window's lower edge.
    if (m_figure)
        m_figure->start(easeIn(moveTo({app::window().x / 2, -600 * getGameUiScale()}, 0.3f), 2));
}

void Companion::cheer() {
    if (!m_figure)
        return;
    // From here on follow and lift do nothing, so the visibility and height set below stay. He may
    // have been hidden until now.
    m_isCheering = true;
    m_figure->setVisible(true);
    m_figure->setZ(height::Cheering);
    m_figure->setSpriteState("Happy_Front");
    const Vec2 middle{app::window().x / 2, app::window().y / 2 - 500 * getGameUiScale()};
    m_figure->start(together({easeOut(moveTo(middle, 0.4f), 2), scaleTo(m_figure->scale() * 1.15f, 0.4f)}));
}
}
