// What the rules of the puzzle cost: a step of play, a hint, a blast over the whole board, whole turns. And whether
// 2,000 maps that nobody would draw come to rest, and boards on which somebody in a hurry swaps 100,000 pairs.
#include "../tests/support/hasty_pairs.h"
#include "puzzle/board/player/player.h"
#include "puzzle/board/rules.h"
#include "tiled/file.h"
#include <chrono>

using namespace puzzle;

namespace {
// Returns the mean over all calls. With times = 1 it is simply how long one call took, which
// countTurns and the search for the slowest step use.
double microseconds(const std::function<void()>& act, int times) {
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < times; ++i)
        act();
    const std::chrono::duration<double, std::micro> took = std::chrono::steady_clock::now() - start;
    return took.count() / times;
}

void countTurns(const std::string& pack, const char* name, Stage stage) {
    constexpr int turns = 20'000;
    const Complain complain = [](const std::string& line) { std::puts(line.c_str()); };
    const std::optional<tiled::Map> map = tiled::readMapFile(pack + "/res/puz_map/" + name + ".tmx", complain);
    if (!map)
        return;
    stage.hasHints = false;
    double took = 0;
    // 20,000 turns at 25 a game make 800 games, with seeds 0 to 799, so each run plays the same
    // games.
    for (uint64_t seed = 0; seed < turns / 25; ++seed) { // obstacles do not last longer
        // The player is set up outside the clock, so only the turns are counted.
        Player player(*map, stage, seed, false, complain);
        took += microseconds([&] { player.playRandomly(25); }, 1);
    }
    // The time is in microseconds, hence the 1e6: 20,000 turns in 4,000,000 us are 5,000 a second.
    std::printf("%s: %.0f turns a second\n", name, turns * 1e6 / took);
}

int playHastyPairs() {
    constexpr int enough = 100'000;
    int faults = 0, pairs = 0;
    uint64_t seed = 0;
    // The loop counts pairs, not boards. The last board is played out, so the total may end a
    // little above 100,000.
    for (; pairs < enough; ++seed) {
        const boards::Haste haste = std::make_unique<boards::HastyPairs>(seed)->play();
        pairs += haste.pairs;
        // The increment sits in the condition; it is never zero there, so it counts the fault and
        // lets the line be printed.
        if (!haste.fault.empty() && ++faults)
            std::printf("board %d: %s\n", int(seed), haste.fault.c_str());
    }
    std::printf("%d pairs begun while blocks fell, on %d boards: %d faults\n", pairs, int(seed), faults);
    return faults;
}

int playRandomMaps() {
    int faults = 0;
    for (uint64_t seed = 0; seed < 2000; ++seed)
        if (const std::string fault = boards::playRandomMap(seed, 60); !fault.empty() && ++faults)
            std::puts(fault.c_str());
    std::printf("2,000 random maps, 60 turns each: %d faults\n", faults);
    return faults;
}
}

int main(int argc, char** argv) {
    const tiled::Map map = boards::openMap();
    Stage stage;
    stage.hasHints = false;
    auto game = std::make_unique<Board>();
    setUp(*game, map, stage, 1, [](const std::string&) {});
    const double played = microseconds(
        [&] {
            // Refilled before each step, or the moves would run out long before two million steps
            // and the rest would time a finished game.
            game->progress.movesLeft = 10;
            if (game->isTurnOver()) {
                // The column ends at columns - 2 because the drag goes one to the right and needs
                // a neighbour there.
                const Spot from{game->chance.between(0, columns - 2), game->chance.between(0, rows - 1)};
                press(*game, from);
                drag(*game, 1, 0);
            }
            step(*game);
            // Nothing here reads the events, so they are dropped after each step instead of piling
            // up.
            game->events.count = 0;
        },
        2'000'000);
    std::printf("a step of play on 143 cells: %.2f us\n", played);
    while (!game->isTurnOver())
        step(*game);
    // Kept so that the blast starts from the board as it came to rest, without what a thousand
    // hints did to it.
    const Board settled = *game;
    std::printf("a hint: %.1f us\n", microseconds([&] { showHint(*game); }, 1000));
    double slowest = 0;
    *game = settled;
    blastBoard(*game, {6, 5});
    startBreakPhase(*game);
    while (!game->isTurnOver()) {
        // Each step is timed alone, since an average would hide the one that makes a frame late.
        slowest = std::max(slowest, microseconds([&] { step(*game); }, 1));
        game->events.count = 0;
    }
    std::printf("the slowest step after a blast over the whole board: %.1f us\n", slowest);
    const std::string pack = argc > 1 ? argv[1] : "build/release/pack";
    countTurns(pack, "s1003", {});
    countTurns(pack, "crowd", {.progress = {}, .character = Character::Hit, .hasSkills = true});
    // Adding the counts, unlike joining them with ||, runs both checks even when the first finds
    // faults. Any fault makes the exit code 1.
    return playRandomMaps() + playHastyPairs() ? 1 : 0;
}
