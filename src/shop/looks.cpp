#include "shop/looks.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "gamedata/string_table.h"
#include "progress/save.h"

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

const std::string& text(std::string_view key) { return vqStringManager::the().getString(key); }

int byLanguage(int english, int korean, int japanese) {
    const int language = vqSave::the().getLanguage();
    return language == vqSave::English ? english : language == vqSave::Japanese ? japanese : korean;
}

Node* addCentre(Node& window, int z) {
    Node* centre = window.add(build<Node>(), z);
    centre->setPosition(app::window() * 0.5f);
    centre->setScale(getGameUiScale());
    return centre;
}
}
