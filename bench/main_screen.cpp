// What the main screen costs while nothing changes, and what long credits cost a frame. Our own work, without a
// renderer.
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "devtools/gallery.h"
#include "gamedata/quests.h"
#include "net/server_news.h"
#include "net/server_settings.h"
#include "paper.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/season_ticket_manager.h"
#include "ui/game_ui_main.h"
#include "ui/options/layer_text_roll.h"
#include <filesystem>

using namespace canvas;

namespace {
constexpr int steps = 6000;

// Gives the main screen something of many kinds to show at once: events, a webtoon not yet seen, a
// building's reward, season tickets, gifts and a shop event. It has to run before the screen is
// built.
void letEverythingWait() {
    files::replaceSafely("kq - game_event.csv", "index,type,spawn_by_server\nBEGIN\n1,lucky_eye,0\n2,event_go_1,1\n"
                                                "3,event_challenge_1,1\nEND\n");
    vqGameDataEventManager::the().init();
    // The numbers are the indices of the three rows written above; an event added to the sheet has
    // to be added here too.
    for (const int event : {1, 2, 3})
        player().gameEventDataList.push_back({.eventIndex = event, .expireSeconds = 5000});
    player().addOpenedWebtoonLoadingIndexForNew(1);
    player().buildRewardDataList.push_back({.buildingId = 1, .currentRewardCount = 1});
    vqSeasonTicketManager::the().initList(
        *Json::parse(R"([{"shop_index":901,"remain_time":9000},{"shop_index":902,"remain_time":9000}])"));
    vqSave::the().setShowDebugFlag(vqSave::AllowsAllAds);
    // One assignment sets both values to 1.
    g_news.giftSize = g_server.shopEventState = 1;
}

// Runs the same 6,000 frames twice and times only the second half. The object count starts in
// between, so a screen that keeps making objects while nothing changes shows up in the last
// number.
void measure(Pilot& pilot, const char* what) {
    Paper paper;
    for (int i = 0; i < steps; ++i) { // what is drawn for the first time makes textures and signs, which count too
        pilot.steps(1);
        app::scene()->drawTree(paper, {}, false);
    }
    double stepping = 0, drawing = 0;
    size_t most = pilot.liveNodes();
    // The highest count starts at this value and can only rise, so the unsigned difference printed
    // below cannot drop under zero.
    const size_t before = most;
    for (int i = 0; i < steps; ++i) {
        // Stepping and drawing are timed apart, to tell whether the logic or the drawing is the
        // costly part.
        stepping += milliseconds([&] { pilot.steps(1); });
        drawing += milliseconds([&] { app::scene()->drawTree(paper, {}, false); });
        most = std::max(most, pilot.liveNodes());
    }
    std::printf("%-24s %.4f ms a step, %.4f ms to draw, %zu objects more than at first\n", what, stepping / steps,
                drawing / steps, most - before);
}
}

int main(int argc, char** argv) {
    Options options = Pilot::headless({1920, 1080});
    options.package = std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack");
    Pilot pilot([] { return build<Scene>(); }, options);
    devtools::startGame();
    vqSave::the().initGame();
    letEverythingWait();
    // The screen is added to the scene first and set up afterwards, as the text roll below is too.
    app::scene()->add(build<vqGameUiMain>())->initGameUiMain();
    measure(pilot, "the main screen");

    // Without this the main screen would go on being stepped and drawn beneath the credits, and
    // its cost would be counted with theirs.
    app::scene()->clear();
    std::string credits;
    // All thousand lines go into one string, parted by line breaks, so the text roll gets them as
    // a single long text.
    for (int line = 0; line < 1000; ++line)
        credits += "Somebody who helped, number " + std::to_string(line) + "\n";
    app::scene()->add(build<vqLayerTextRoll>())->initTextRoll(credits, 42, nullptr);
    measure(pilot, "credits of 1,000 lines");
}
