/*
 * Shows one button per language and numbers it with the language's own value, so clicked receives
 * the choice directly. A tap stores it, reloads the texts, saves, tells the server and remakes the
 * main screen where these exist, and then renews the buttons.
 */
#include "ui/options/window_select_language.h"
#include "canvas/app.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "net/network.h"
#include "progress/save.h"
#include "ui/game_ui_main.h"

using namespace framework;

namespace {
constexpr auto look = frame("language_setting", 1097, 500);
constexpr int languages[] = {vqSave::Korean, vqSave::English, vqSave::Japanese}; // as they stand from left to right

const ListedWindow listed("language", [](canvas::Node* parent) { openWindow<vqWindowSelectLanguage>(parent); });
}

void vqWindowSelectLanguage::initWindow() {
    lay(look);
    showLanguages();
}

void vqWindowSelectLanguage::showLanguages() {
    constexpr float step = 313;
    // The middle button stands at half the frame's 1097, which puts the three at 235.5, 548.5 and
    // 861.5.
    float x = 548.5f - step;
    for (const int language : languages) {
        const char* face = language == vqSave::the().getLanguage() ? "ui/Btn_N_A" : "ui/Btn_N_B";
        // This runs again after each choice, and the number must not be given twice.
        widgets.remove(language);
        widgets.add(textButton(language, face, "", 54).size(285, 150).at(x, 190), getLanguageTitle(language));
        x += step;
    }
}

void vqWindowSelectLanguage::clicked(int language) {
    tabSound();
    // The language must be set before init, as the screen and the popup below take their words
    // from the reloaded texts.
    vqSave::the().setLanguage(language);
    vqStringManager::the().init();
    vqSave::the().saveConfig();
    if (vqNetwork* network = vqNetwork::ifAny())
        network->connect(net::Request::UserSetting, canvas::Json().set("lang", language), nullptr, true);
    if (vqGameUiMain* mainScreen = vqGameUiMain::ifAny())
        mainScreen->makeAnew();
    tell(*this, textOf("msg_184"));
    canvas::app::post(this, [this] { showLanguages(); }); // the button that was tapped is one of them
}
