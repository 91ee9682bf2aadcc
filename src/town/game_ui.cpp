#include "town/game_ui.h"
#include "canvas/app.h"
#include "canvas/picture.h"
#include "engine/menu_item.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "framework/kit/ink.h"
#include "gamedata/stages.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

namespace {
constexpr Ink onOrange{{255, 255, 255}, {151, 73, 10}, 4};
}

void vqGameUi::initGameUi() {
    Ptr<Node> face = Picture::load("ui/main_puzzle.png");
    Node* words = face->add(makeLabel(vqStringManager::the().getString("button_normal_5"), 66, onOrange), 1);
    words->setPosition({258, 82});
    words->setScale(std::min(1.f, 230 / words->size().x));
    const int stage = player().currentStage;
    if (const auto* row = vqGameDataStageManager::the().getCommonGameDataByIndex(stage)) {
        Node* name = face->add(makeLabel(row->getStageName(), 44, onPaper), 1);
        name->setPosition({398, 142});
        name->setScale(std::min(1.f, 66 / name->size().x));
    }
    Menu* menu = add(build<Menu>());
    menu->setPosition({app::window().x, 0});
    menu->setScale(getGameUiScale());
    auto* start =
        menu->add(vqMenuItemSprite::create(face, face, face, [](Button&) { vqGame::the().startPuzzleUi(false); }), 0);
    start->setPosition({-250, 126});
}
