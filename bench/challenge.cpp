// What a fling through a ranking of a hundred living portraits costs, once each figure was seen. Our own work.
#include "framework/challenge.h"
#include "canvas/pilot.h"
#include "devtools/gallery.h"
#include "events/challenge/ranking_board.h"
#include "framework/game.h"
#include "gamedata/units.h"
#include "paper.h"
#include <filesystem>

using namespace canvas;

namespace {
// Each pass of 240 frames holds four flings of 60 frames.
constexpr int entries = 100, figures = 30, frames = 240, framesOfAFling = 60;

void fillRanking() {
    const std::vector<int> people = vqGameDataUnitManager::the().getProfileSelectableUnitIndexList();
    // Thirty portraits are shared by a hundred entries, so entry 30 shows the same one as entry 0.
    // The scores fall by 531 a rank, from 70,000 to 17,431. The checked at() throws if there are
    // fewer than thirty people to choose from.
    for (int i = 0; i < entries; ++i)
        vqGame::the().challenge().rankingList.push_back({.portrait = people.at(size_t(i % figures)),
                                                         .rank = i + 1,
                                                         .score = 70'000 - 531 * i,
                                                         .prevRanking = i % 40,
                                                         .nickname = "Player " + std::to_string(i),
                                                         .userId = std::to_string(i),
                                                         .skin = ""});
}

void fling(Pilot& pilot, float way, const char* name) {
    Paper paper;
    double all = 0, worst = 0;
    for (int i = 0; i < frames; ++i) {
        // A new drag starts every 60 frames, before the clock is read. The input itself is not
        // timed, but the movement that it sets off is.
        if (i % framesOfAFling == 0)
            pilot.drag({960, 540}, {960, 540 + way}, 1);
        const double time = milliseconds([&] {
            pilot.steps(1);
            app::scene()->drawTree(paper, {}, false);
        });
        all += time;
        // The worst frame is told beside the mean, because one late frame among 240 is felt by the
        // player and hardly moves the average.
        worst = std::max(worst, time);
    }
    std::printf("%s: %.3f ms a frame, %.3f ms at worst; %zu nodes\n", name, all / frames, worst, pilot.liveNodes());
}
}

int main(int argc, char** argv) {
    Options options = Pilot::headless({1920, 1080});
    options.package = std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack");
    Pilot pilot([] { return build<Scene>(); }, options);
    devtools::startGame();
    // The list is filled before the board is added, so that the board finds its hundred entries
    // when it is built.
    fillRanking();
    challenge::RankingBoard::addTo(*app::scene(), challenge::RankingBoard::InWindow, 1, {});
    pilot.steps(1);
    // All passes use the same board and go on from where the last one stopped. This one meets
    // figures for the first time; the later two show the cost once they are there.
    fling(pilot, 80, "down, the first time");
    fling(pilot, -80, "up");
    fling(pilot, 80, "down again");
}
