#include "ui/layer_main_menu.h"
#include "canvas/app.h"
#include "engine/logger.h"
#include "engine/menu_item.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "framework/kit/buttons.h"
#include "framework/scenes/state_game.h"
#include "gamedata/string_table.h"
#include "progress/save.h"

using namespace canvas;

void vqLayerMainMenu::initMainMenu() {
    Ptr<Node> face = makeCommonButton(textOf("msg_0"), false);
    Button* start = makeMenu(add(build<Menu>()), std::move(face), 0, app::window() * 0.5f, [this](Button& button) {
        vqLogger::the().log(vqLogger::Debug, "vqLayerMainMenu::menuCallback click=%d", button.z());
        vqGame::the().playSound("sound/UI_General_Tab", "mp3");
        startGame();
    });
    start->setAnchor({0.5f, 0.5f});
    start->setScale(g_defaultScale.x);
    updateEachStep();
}

void vqLayerMainMenu::update(float) {
    if (vqSave::the().isShowDebug(vqSave::SkipsMainMenu))
        startGame();
}

void vqLayerMainMenu::startGame() { vqActionChangeToMainMap::initAction(parent()); }
