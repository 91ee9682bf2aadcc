#include "puzzle/flow/companion.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/flow/counters.h"

using namespace canvas;

namespace puzzle {
Companion::Companion(Node& on) {
    struct Figure {
        const char* file;
        int character; // whose clothes it wears
    };
    constexpr Figure figures[] = {{"spine_data/Chr_001", 0}, {"spine_data/Chr_007", 20}, {"spine_data/Chr_004", 7},
                                  {"spine_data/Chr_002", 1}, {"spine_data/Chr_005", 12}, {"spine_data/Chr_006", 15}};
    const Figure& chosen = figures[std::clamp(player().puzzleCharacter, 0, int(std::size(figures)) - 1)];
    const std::string file = chosen.file;
    const float scale = getGameUiScale();
    Ptr<vqSpineSprite> figure = build<vqSpineSprite>(file + ".json", file + ".atlas", scale * 0.48f);
    if (!figure)
        return;
    if (const std::string skin = player().getCharacterSkin(chosen.character); figure->hasSkin(skin))
        figure->setSkin(skin);
    figure->setSpriteState("Stand_Front");
    figure->setAnimationRatio(1.2f);
    figure->setFlipX(true); // it looks at the board
    figure->setPosition(Vec2{200 * scale + sideRoom(), app::window().y / 2 - 490 * scale});
    m_figure = on.add(std::move(figure), 101);
}

void Companion::rest(float dt) {
    m_idle += dt;
    if (m_idle >= 4 && m_figure && m_figure->getCurrentSpriteState() == "Stand_Front")
        m_figure->setSpriteState("Sleeping_Front");
}

void Companion::wake() {
    m_idle = 0;
    if (m_figure && m_figure->getCurrentSpriteState() == "Sleeping_Front")
        m_figure->setSpriteState("Stand_Front");
}

void Companion::cheer() {
    if (!m_figure)
        return;
    m_figure->setZ(500);
    m_figure->setSpriteState("Happy_Front");
    const Vec2 middle{app::window().x / 2, app::window().y / 2 - 500 * getGameUiScale()};
    m_figure->start(together({easeOut(moveTo(middle, 0.4f), 2), scaleTo(m_figure->scale() * 1.15f, 0.4f)}));
}
}
