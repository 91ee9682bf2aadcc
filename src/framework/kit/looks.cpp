#include "framework/kit/looks.h"
#include "canvas/app.h"
#include "canvas/names.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "gamedata/string_table.h"
#include "town/game_map.h"

using namespace canvas;

namespace framework {

void play(Sound sound) {
    struct File {
        Sound sound;
        const char *name, *type = "mp3";
    };
    constexpr File files[] = {{Sound::Tab, "UI_General_Tab"},
                              {Sound::Open, "UI_General_Open"},
                              {Sound::Close, "UI_General_Close"},
                              {Sound::Reward, "UI_General_Reward"},
                              {Sound::Gain, "UI_General_ChapterComplete"},
                              {Sound::Pay, "UI_General_GainCoin"},
                              {Sound::Refused, "snd_menu_disable", "wav"}};
    static_assert(rowsInPlace(files, &File::sound) == namesOf<Sound>());
    const File& file = files[int(sound)];
    vqGame::the().playSound(std::string("sound/") + file.name, file.type);
}

Node* addCentre(Node& window, int z) {
    Node* centre = window.add(build<Node>(), z);
    centre->setPosition(app::window() * 0.5f);
    centre->setScale(getGameUiScale());
    return centre;
}

Vec2 screenSize() { return app::window() * (1 / getGameUiScale()); }

Vec2 addScreen(Widgets& widgets, Node& window, int z, Widgets::Clicked clicked) {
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
