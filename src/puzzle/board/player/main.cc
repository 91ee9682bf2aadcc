// lumo-board: plays moves on a stage's map and prints the boards as text.
#include "puzzle/board/player/player.h"
#include "tiled/file.h"
#include <algorithm>
#include <charconv>
#include <chrono>
#include <cstdio>

using namespace puzzle;

namespace {
// Holds the option words a second time: readSwitch and readOption have their own, so a new option
// has to be added in both places.
constexpr const char* usage =
    "usage: lumo-board MAP.tmx [--seed N] [--colours 5] [--moves-left 20] [--check]\n"
    "  the stage   [--goals 0,0,7,0,0,0,0,0,0] [--feed OFFWORK,GARBAGE]\n"
    "              goals: blocks, garbage, stacks, colleagues, documents, buried, turf, cats, coffee\n"
    "  the player  [--character 0..5] [--gauge N] [--gauge-rate N] [--boost] [--strong-hammer] [--wide-rockets]\n"
    "              [--hiscoring] [--start A3C1]   A rockets, B popcorns, C shooting stars, D mirror balls\n"
    "  what to do  [--moves \"2,1>2,2 3,4>3,4 hammer:4,5 buddy:4,5 skill clear\"] [--state] | --count-turns N | "
    "--games N [--sees M]\n"
    "              --sees: of the possible moves; a beginner some 4, an average player 10\n";

// turns and games at 0 mean that they were not asked for, which is how main chooses what to run.
struct Wish {
    std::string map;
    std::vector<Move> moves;
    Stage stage;
    StartSpecials specials;
    uint64_t seed = 1;
    int turns = 0, games = 0, sight = everyMove;
    bool isChecked = false, printsState = false;
};

// The whole text has to be the number: for 12x from_chars stops at the x, so the answer is false
// although number already holds 12. Who calls this must not use the number then.
template<class Number> bool read(std::string_view text, Number& number) {
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return end == text.end() && error == std::errc{};
}

template<class Number> bool readAmount(std::string_view text, Number& number, int most = 1'000'000'000) {
    return read(text, number) && number >= 0 && number <= Number(most);
}

// Wants exactly as many numbers as the span has. The last one takes all the rest, so for two
// numbers 3,4 passes, 3 fails for want of a comma, and 3,4,5 fails because 4,5 is no number.
bool readList(std::string_view text, std::span<int> numbers) {
    for (int& number : numbers) {
        const size_t end = &number == &numbers.back() ? text.size() : text.find(',');
        if (end == text.npos || !readAmount(text.substr(0, end), number))
            return false;
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return true;
}

bool readSwitch(std::string_view word, Wish& wish) {
    Stage& stage = wish.stage;
    const std::pair<std::string_view, bool*> switches[] = {{"--check", &wish.isChecked},
                                                           {"--state", &wish.printsState},
                                                           {"--hiscoring", &wish.specials.hiscoring},
                                                           {"--boost", &stage.helperStays},
                                                           {"--strong-hammer", &stage.hasStrongHammer},
                                                           {"--wide-rockets", &stage.hasWideRockets}};
    // The assignment is meant: it sets the switch and, being true, ends the search. Without a
    // match the word is left to readOption.
    return std::ranges::any_of(switches, [&](const auto& one) { return word == one.first && (*one.second = true); });
}

bool readOption(std::string_view word, std::string_view value, Wish& wish) {
    constexpr int fullestGauge = 100 * fullGauge, fastestRate = 100;
    Stage& stage = wish.stage;
    // Moves that cannot be read fall through to the chain at the end, where no name fits and the
    // answer is false; --character and --feed below do the same.
    if (const auto moves = readMoves(value); word == "--moves" && moves) {
        wish.moves = *moves;
        return true;
    }
    if (int number = 0; word == "--character" && read(value, number)) {
        stage.character = characterOf(number);
        return stage.hasSkills = true;
    }
    if (word == "--start") {
        wish.specials.outfit = readAbilities(value);
        return true;
    }
    if (int feed[2]; word == "--feed" && readList(value, feed)) {
        stage.progress.offWorkToFeed = feed[0];
        stage.progress.garbageToFeed = feed[1];
        return true;
    }
    // Each branch reads and checks at once, and an unknown word ends as false. The goals start at
    // index 1, so the 7 in 0,0,7,0,0,0,0,0,0 becomes required[3].
    return word == "--seed"          ? read(value, wish.seed)
           : word == "--colours"     ? read(value, stage.colours) && stage.colours >= 2
           : word == "--moves-left"  ? read(value, stage.progress.moveLimit)
           : word == "--count-turns" ? readAmount(value, wish.turns)
           : word == "--games"       ? readAmount(value, wish.games) && wish.games > 0
           : word == "--sees"        ? readAmount(value, wish.sight) && wish.sight > 0
           : word == "--gauge"       ? readAmount(value, stage.gauge, fullestGauge)
           : word == "--gauge-rate"
               ? readAmount(value, stage.gaugeRate, fastestRate)
               : word == "--goals" && readList(value, std::span(stage.progress.required).subspan(1));
}

// Answers nothing if a single argument does not fit. The first word without dashes is the map;
// what is no switch takes the next word as its value, so an option at the very end fails, and so
// does a second map name.
std::optional<Wish> readArguments(int argc, char** argv) {
    Wish wish;
    Stage& stage = wish.stage;
    stage.hasHints = false;
    stage.progress.moveLimit = 20;
    for (int i = 1; i < argc; ++i) {
        const std::string_view word = argv[i];
        if (!word.starts_with("--") && wish.map.empty())
            wish.map = word;
        else if (!readSwitch(word, wish) && (++i == argc || !readOption(word, argv[i], wish)))
            return {};
    }
    stage.colours = std::min(stage.colours, 5); // there are never more in play
    // Done after the loop, so that --boost may stand anywhere; progress.start() likewise waits
    // until the limits and goals have been read.
    stage.skillBoost.fill(stage.helperStays);
    stage.progress.start();
    const bool isSound = !wish.map.empty() && (!wish.games || stage.progress.goalsAsked);
    return isSound ? std::optional(wish) : std::nullopt;
}

void complain(const std::string& line) { std::fprintf(stderr, "%s\n", line.c_str()); }

bool countTurns(Player& player, int turns) {
    const auto start = std::chrono::steady_clock::now();
    if (!player.playRandomly(turns))
        return false;
    const std::chrono::duration<double> took = std::chrono::steady_clock::now() - start;
    // The time includes the first settling; 5000 turns in 2.5 s give 2000. The lower bound keeps a
    // run too short for the clock from dividing by zero.
    std::printf("%.0f turns a second\n", player.turns() / std::max(took.count(), 1e-9));
    return true;
}

bool playGames(const tiled::Map& map, const Wish& wish) {
    std::vector<int> movesLeft, movesUsed; // of each game that was won
    int gamesWithCompanion = 0, turns = 0;
    Time steps = 0;
    for (int game = 0; game < wish.games; ++game) {
        // Each game has a player and a seed of its own: with --seed 10 the fourth game gets seed
        // 13 and can be repeated alone by --seed 13 --games 1, the other options kept.
        Player player(map, wish.stage, wish.seed + uint64_t(game), wish.isChecked, complain);
        player.start(wish.specials);
        if (!player.playToVerdict(wish.sight))
            return false;
        if (const Progress& progress = player.board().progress; progress.isClear()) {
            movesLeft.push_back(progress.movesLeft);
            movesUsed.push_back(progress.movesUsed);
        }
        gamesWithCompanion += player.timesCompanionActed() > 0;
        turns += player.turns();
        steps += player.stepsWaited();
    }
    // Only won games are in here. Of 2, 4, 6 and 9 the median taken is 6, the upper of the middle
    // two; without a win it is given as 0.
    std::ranges::sort(movesLeft);
    const auto share = [&](auto count) { return 100.0 * double(count) / wish.games; };
    std::printf("won %.1f %% of %d games, median %d moves left, the companion acted in %.1f %%, a move took %.1f s\n",
                share(movesLeft.size()), wish.games, movesLeft.empty() ? 0 : movesLeft[movesLeft.size() / 2],
                share(gamesWithCompanion), inSeconds(steps * oneStep) / float(std::max(turns, 1)));
    for (const int moves : wish.printsState ? movesUsed : std::vector<int>())
        std::printf("%d ", moves);
    return true;
}
}

int main(int argc, char** argv) {
    if (argc > 1 && std::string_view(argv[1]) == "--help") {
        std::printf("%s", usage);
        return 0;
    }
    const std::optional<Wish> wish = readArguments(argc, argv);
    if (!wish) {
        std::fprintf(stderr, "lumo-board: these arguments mean nothing to me (--games needs --goals)\n%s", usage);
        // The exit status is 2 for arguments that do not fit, 1 for a map that could not be read
        // or a check that failed, and 0 otherwise.
        return 2;
    }
    const std::optional<tiled::Map> map = tiled::readMapFile(wish->map, complain);
    if (!map)
        return 1;
    if (wish->games)
        return playGames(*map, *wish) ? 0 : 1;
    Player player(*map, wish->stage, wish->seed, wish->isChecked, complain);
    player.start(wish->specials);
    // --games goes before --count-turns, and that before --moves; with none of them play prints
    // just the settled start board.
    return (wish->turns ? countTurns(player, wish->turns) : player.play(wish->moves, wish->printsState)) ? 0 : 1;
}
