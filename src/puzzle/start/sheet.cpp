#include "puzzle/start/sheet.h"
#include "canvas/app.h"
#include "engine/logger.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "framework/kit/looks.h"
#include "framework/kit/reward_video.h"
#include "framework/kit/texts.h"
#include "gamedata/string_table.h"
#include "town/game_map.h"

using namespace canvas;

namespace prestage {

bool Sheet::init(Clicked clicked) {
    setPosition(app::window() * 0.5f);
    setScale(getGameUiScale());
    widgets.start(this, std::move(clicked));
    return true;
}

void Sheet::cover(Ptr<Node> shade) {
    const Vec2 screen = framework::screenSize(), own = shade->size();
    shade->setAnchor({0, 0});
    shade->setPosition(screen * -0.5f);
    shade->setScale(Vec2{screen.x / own.x, screen.y / own.y});
    add(std::move(shade), -1);
}

void Sheet::showTime(int label, float seconds) {
    const auto whole = std::max(int64_t(seconds), int64_t(0));
    if (std::exchange(m_seconds, whole) == whole)
        return;
    if (std::string time = getSmallTimeString(whole); time != m_time)
        widgets.setText(label, m_time = std::move(time));
}

const char* videoSign() {
    return framework::areStagesWithoutVideos() ? "ui/Icn_stagestart01.png" : "ui/Icn_stagestart.png";
}

void logClick(int button) {
    vqLogger::the().log(vqLogger::Debug, "vqGameUiStagePuzzle::menuCallback click=%d", button);
}

void holdTown(Node& popup) {
    if (vqGameMap* town = vqGame::the().getCurrentGameMap())
        town->openGameUiPopup(popup);
}

void releaseTown() {
    if (vqGameMap* town = vqGame::the().getCurrentGameMap())
        town->closeGameUiPopup();
}
}
