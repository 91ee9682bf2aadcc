#include "puzzle/view/skills/companion.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/view/places.h"

using namespace canvas;

namespace puzzle {
namespace {
struct Person {
    const char* file;
    int employee; // whose clothes it wears
    const char* ready;
};
constexpr Person people[characterCount] = {
    {"spine_data/Chr_001", 0, "Ready_Front"},  {"spine_data/Chr_007", 20, "RIdle_Front"},
    {"spine_data/Chr_004", 7, "Ready_Front"},  {"spine_data/Chr_002", 1, "HitIdle_Front"},
    {"spine_data/Chr_005", 12, "Ready_Front"}, {"spine_data/Chr_006", 15, "Fighting_Front"}};
constexpr float speed = 1.2f, sleepsAfter = 4;
}

Companion::Companion(Node& on, const Places& places, Character character)
    : m_character(character) {
    const Person& chosen = people[size_t(character)];
    const std::string file = chosen.file;
    Ptr<vqSpineSprite> figure = build<vqSpineSprite>(file + ".json", file + ".atlas", places.scale * 0.48f);
    if (!figure)
        return;
    if (const std::string skin = player().getCharacterSkin(chosen.employee); figure->hasSkin(skin))
        figure->setSkin(skin);
    figure->setSpriteState(character == Character::Catch ? "Idle_Front" : "Stand_Front");
    figure->setAnimationRatio(speed);
    figure->setFlipX(true); // it looks at the board
    figure->setPosition(places.beside(200, -490));
    m_figure = on.add(std::move(figure), 101);
}

void Companion::stand() {
    m_isRejoicing = false;
    m_figure->setSpriteState(m_isReady ? people[size_t(m_character)].ready : "Stand_Front");
    m_figure->setAnimationRatio(speed);
}

void Companion::rest(float dt) {
    m_idle += dt;
    if (m_idle >= sleepsAfter && m_figure && m_figure->getCurrentSpriteState() == "Stand_Front")
        m_figure->setSpriteState("Sleeping_Front");
}

void Companion::wake() {
    m_idle = 0;
    if (m_figure && m_figure->getCurrentSpriteState() == "Sleeping_Front")
        stand();
}

void Companion::rejoice() {
    if (!m_figure || m_isCheering || m_isReady || std::exchange(m_isRejoicing, true))
        return;
    m_figure->setSpriteState("Happy_Front", false);
    m_figure->resetAnimation();
}

void Companion::follow(bool isReady, bool isAway) {
    if (!m_figure || m_isCheering)
        return;
    m_figure->setVisible(!isAway);
    if (std::exchange(m_isReady, isReady) != isReady || (m_isRejoicing && m_figure->isEndAnimation()))
        stand();
}

void Companion::withdraw() {
    if (m_figure)
        m_figure->start(easeIn(moveTo({app::window().x / 2, -600 * getGameUiScale()}, 0.3f), 2));
}

void Companion::cheer() {
    if (!m_figure)
        return;
    m_isCheering = true;
    m_figure->setVisible(true);
    m_figure->setZ(502); // above the banner's shade
    m_figure->setSpriteState("Happy_Front");
    const Vec2 middle{app::window().x / 2, app::window().y / 2 - 500 * getGameUiScale()};
    m_figure->start(together({easeOut(moveTo(middle, 0.4f), 2), scaleTo(m_figure->scale() * 1.15f, 0.4f)}));
}
}
