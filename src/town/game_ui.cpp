#include "town/game_ui.h"
#include "canvas/app.h"
#include "engine/menu_item.h"
#include "engine/screen_metrics.h"
#include "framework/buttons.h"
#include "framework/game.h"
#include "gamedata/stages.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

void vqGameUi::initGameUi() {
    Ptr<Node> face = makeCommonPopupButton(5, false, {380, 146}, 60);
    const int stage = vqSave::the().getGameProgressData().currentStage;
    if (const auto* row = vqGameDataStageManager::the().getCommonGameDataByIndex(stage)) {
        Node* name = face->add(makeLabel(row->getStageName(), 60, onTitle), 1);
        name->setPosition({face->size().x / 2, face->size().y});
    }
    Menu* menu = add(build<Menu>());
    menu->setPosition({app::window().x, 0});
    menu->setScale(getGameUiScale());
    auto* start =
        menu->add(vqMenuItemSprite::create(face, face, face, [](Button&) { vqGame::the().startPuzzleUi(false); }), 0);
    start->setPosition({-240, 120});
}
