// How often players of several speeds win each battle, and what was still to come when they lost. Counts, no times.
//   bench-battles [GAMES [STAGE...]]
#include "battle/object/field.h"
#include "battle/stage/stage_progress_defense.h"
#include "battle/stage/window_select_spawn_unit.h"
#include "devtools/battle_player.h"
#include "devtools/battle_start.h"
#include "devtools/gallery.h"
#include "engine/lib.h"
#include "framework/game.h"
#include "framework/tutorial.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "story/window_show_stage_prologue_webtoon.h"
#include <filesystem>

using namespace canvas;
using devtools::BattleHabits;

namespace {
constexpr int battles[] = {2, 3, 4};
// A row names only the habits that differ from the defaults of BattleHabits, so changing a default
// changes every row that leaves it out.
constexpr struct {
    const char* name;
    BattleHabits habits;
} players[] = {{"a move a second", {.secondsAMove = 1}},
               {"a move in 2 s", {.secondsAMove = 2}},
               {"the same, with slips", {.secondsAMove = 2, .slipPercent = 15}},
               {"a move in 3 s", {.secondsAMove = 3}},
               {"a beginner", {.secondsAMove = 3, .seesHealth = false, .slipPercent = 15}}};

// With the team that is offered, as whoever goes straight on to the start has it.
void enter(Pilot& pilot, int battle) {
    using Comic = vqWindowShowStagePrologueWebtoon;
    using Choice = vqWindowSelectSpawnUnit;
    vqGame::the().startStage(battle);
    // A battle counts as running once its stage object exists and the rules are out of stop mode.
    // The order matters: the rules are asked only after the stage is known to be there.
    const auto runs = [] { return vqStageProgressDefense::ifAny() && !battle::rules().isStopStageMode(); };
    pilot.steps(10); // the last battle has gone
    // The commas throw away what the presses return, and only runs() decides when to stop. Both
    // buttons are tried each time, so it does not matter which of the two windows is up.
    pilot.until([&] { return pilot.press(Comic::Close), pilot.press(Choice::Start), runs(); });
}

void measure(Pilot& pilot, int battle, int games) {
    for (const auto& [name, habits] : players) {
        int won = 0;
        std::string lost;
        for (int game = 0; game < games; ++game) {
            enter(pilot, battle);
            // Seeds run from 1 to the number of games and are the same for each kind of player, so
            // rows differ by habits and not by luck. It is set after enter(), so random numbers
            // drawn on the way in do not shift those of the battle.
            vqLib::initRandomSeed(uint32_t(game + 1));
            BattleHabits own = habits;
            own.seed = uint32_t(game + 1);
            // A lost game adds a space and the number of works left, so two losses end the row as
            // "; left: 12 7".
            if (devtools::playBattle(pilot, own))
                ++won;
            else
                lost += " " + std::to_string(battle::rules().getWorksLeft());
        }
        std::printf("battle %d, %-21s won %2d of %d%s%s\n", battle, name, won, games,
                    lost.empty() ? "" : "; left:", lost.c_str());
        // Flushed for each row, so that results show up during a long run even when the output
        // goes to a pipe or file.
        std::fflush(stdout);
    }
}
}

int main(int argc, char** argv) {
    Options options = Pilot::headless({1280, 720});
    options.package = std::filesystem::absolute("build/release/pack");
    Pilot pilot([] { return build<Scene>(); }, options);
    devtools::startGame();
    devtools::prepareBattle();
    vqSave::the().setShowDebugFlag(int64_t(vqSave::SkipsOpeningPan) | lesson::NoneAtAll);
    // Text that is not a number reads as 0 and is raised to one game.
    const int games = argc > 1 ? std::max(1, std::atoi(argv[1])) : 20;
    // Without stage arguments all battles are played. The arguments "5 3" play battle 3 alone,
    // five games for each kind of player; a number that is not in the list matches nothing.
    for (const int battle : battles)
        if (argc < 3 || std::any_of(argv + 2, argv + argc, [&](const char* word) { return std::atoi(word) == battle; }))
            measure(pilot, battle, games);
}
