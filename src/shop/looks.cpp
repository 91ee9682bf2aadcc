#include "shop/looks.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "gamedata/string_table.h"
#include "town/game_map.h"

using namespace canvas;

namespace shop {

void play(Sound sound) {
    constexpr const char* files[] = {"sound/UI_General_Tab",
                                     "sound/UI_General_Open",
                                     "sound/UI_General_Close",
                                     "sound/UI_General_Reward",
                                     "sound/UI_General_ChapterComplete",
                                     "sound/UI_General_GainCoin",
                                     "sound/snd_menu_disable"};
    vqGame::the().playSound(files[int(sound)], sound == Sound::Refused ? "wav" : "mp3");
}

Node* addCentre(Node& window, int z) {
    Node* centre = window.add(build<Node>(), z);
    centre->setPosition(app::window() * 0.5f);
    centre->setScale(getGameUiScale());
    return centre;
}

Vec2 screenSize() { return app::window() * (1 / getGameUiScale()); }

Vec2 addScreen(framework::Widgets& widgets, Node& window, int z, framework::Widgets::Clicked clicked) {
    Node* screen = window.add(build<Node>(), z);
    screen->setScale(getGameUiScale());
    widgets.start(screen, std::move(clicked));
    return screenSize();
}

void stretchTo(Node& label, float width) {
    if (label.size().x > 0)
        label.setScale(width / label.size().x);
}

void showNextTownPopup() {
    const vqGame* game = vqGame::ifAny(); // a window may go after it
    if (vqGameMap* town = game ? game->getCurrentGameMap() : nullptr)
        town->showReservedPopup();
}
}
