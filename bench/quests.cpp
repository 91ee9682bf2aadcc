// What a tab with a hundred open achievements costs to open and to scroll. Our own work, without a renderer.
#include "gamedata/quests.h"
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "devtools/gallery.h"
#include "events/quests/window_daily_quest.h"
#include "paper.h"
#include "progress/save.h"
#include <filesystem>

using namespace canvas;

namespace {
constexpr int cards = 100, openings = 20, frames = 600;

void openAchievements() {
    const auto quests = vqGameDataQuestManager::the().all([](auto&) { return true; });
    std::string sheet = "index,category,quest_index,needed_quest\nBEGIN\n";
    for (size_t row = 1; row <= cards; ++row)
        sheet += std::to_string(row) + ",0," + std::to_string(quests[row % quests.size()]->index) + ",0\n";
    files::replaceSafely("kq - achievement.csv", sheet + "END\n");
    vqGameDataAchievementManager::the().init();
}
}

int main(int argc, char** argv) {
    Options options = Pilot::headless({1920, 1080});
    options.package = std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack");
    Pilot pilot([] { return build<Scene>(); }, options);
    devtools::startGame();
    vqSave::the().initGame();
    openAchievements();
    auto* window = openWindow<vqWindowDailyQuest>(app::scene());
    Paper paper;
    const auto frame = [&] {
        pilot.steps(1);
        app::scene()->drawTree(paper, {}, false);
    };
    const auto open = [&] {
        window->selectSubMenu(vqWindowDailyQuest::Achievements);
        frame();
    };
    open(); // reads the pictures

    double opening = 0, scrolling = 0;
    for (int i = 0; i < openings; ++i)
        opening += milliseconds(open);
    pilot.down({1600, 400});
    for (int i = 0; i < frames; ++i) {
        pilot.move({1600 - 2 * float(i), 400});
        scrolling += milliseconds(frame);
    }
    std::printf("%d achievements: %.2f ms to open, %.4f ms a frame while they scroll\n", cards, opening / openings,
                scrolling / frames);
}
