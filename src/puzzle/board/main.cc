// lumo-board: plays moves on a stage's map and prints the boards as text.
#include "puzzle/board/player.h"
#include "tiled/file.h"
#include <algorithm>
#include <charconv>
#include <cstdio>
#include <cstring>

namespace {
// Reads the command line into a Wish, loads the map, and lets a Player either play the given moves
// or count turns. Arguments and moves are tested before the map file is opened. The exit code is 2
// for arguments or moves that cannot be read, 1 for a map that does not load or a run that reports
// failure, and 0 otherwise.
struct Wish {
    std::string map, moves;
    uint64_t seed = 1;
    int colours = 5, movesLeft = 20, turns = 0;
    bool isChecked = false;
};

int refuse(const std::string& reason) {
    std::fprintf(stderr,
                 "lumo-board: %s\n"
                 "usage: lumo-board MAP.tmx [--seed N] [--colours 5] [--moves \"2,1>2,2 3,4>3,4\"] [--moves-left 20] "
                 "[--count-turns N] [--check]\n",
                 reason.c_str());
    return 2;
}

template<class Number> bool read(const char* text, Number& number) {
    const char* end = text + std::strlen(text);
    // The number must fill the whole text: "5x" stops short of the end, and an empty text is
    // refused as well.
    return std::from_chars(text, end, number).ptr == end && end != text;
}

std::optional<Wish> readArguments(int argc, char** argv) {
    Wish wish;
    for (int i = 1; i < argc; ++i) {
        const std::string_view word = argv[i];
        // A missing value becomes an empty text, so argv is not read past its last argument.
        const char* value = i + 1 < argc ? argv[i + 1] : "";
        if (!word.starts_with("--")) {
            if (!wish.map.empty())
                return {};
            wish.map = word;
            continue;
        }
        if (word == "--check") {
            wish.isChecked = true;
            continue;
        }
        // An unknown word falls through to the last comparison and yields false; --moves yields
        // true, and its text is taken below.
        const bool isRead = word == "--seed"          ? read(value, wish.seed)
                            : word == "--colours"     ? read(value, wish.colours)
                            : word == "--moves-left"  ? read(value, wish.movesLeft)
                            : word == "--count-turns" ? read(value, wish.turns)
                                                      : word == "--moves";
        // Also steps over the value. If that reaches argc, the option was the last word and had
        // none.
        if (!isRead || ++i == argc)
            return {};
        if (word == "--moves")
            wish.moves = value;
    }
    const bool isSound = !wish.map.empty() && wish.colours >= 2 && wish.turns >= 0;
    return isSound ? std::optional(wish) : std::nullopt;
}
}

int main(int argc, char** argv) {
    const std::optional<Wish> wish = readArguments(argc, argv);
    if (!wish)
        return refuse("these arguments mean nothing to me");
    const std::optional<std::vector<puzzle::Move>> moves = puzzle::readMoves(wish->moves);
    if (!moves)
        return refuse("moves read x,y>x,y");
    auto complain = [](const std::string& line) { std::fprintf(stderr, "%s\n", line.c_str()); };
    const std::optional<tiled::Map> map = tiled::readMapFile(wish->map, complain);
    if (!map)
        return 1;

    puzzle::Stage stage;
    stage.colours = std::min(wish->colours, 5); // there are never more in play
    stage.hasHints = false;
    stage.progress.moveLimit = wish->movesLeft;
    puzzle::Player player(*map, stage, wish->seed, wish->isChecked, complain);
    // Counting turns takes the place of playing: the moves have been read by now but are not used.
    if (wish->turns)
        return player.countTurns(wish->turns) ? 0 : 1;
    return player.play(*moves) ? 0 : 1;
}
