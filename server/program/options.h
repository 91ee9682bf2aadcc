#pragma once
#include "prelude.h"

namespace server {
constexpr const char* usage =
    "lumo-server --data DIR [--port N] [--pack DIR] [--settings FILE] [--test-clock] [--seed N] [--child] [--dev]\n"
    "  --data DIR        holds the database\n"
    "  --port N          on 127.0.0.1; 8470 otherwise, and 0 takes a free one\n"
    "  --pack DIR        the resource pack with the sheets; the game's otherwise\n"
    "  --settings FILE   with the keys; the pack's otherwise\n"
    "  --test-clock      the time is what the newest request says in its header Lumo-Time\n"
    "  --seed N          the same draws in each run\n"
    "  --child           ends when the standard input does\n"
    "  --dev             answers the developers' pages, as with the setting developer = 1\n";

struct Options {
    std::string data, pack, settings;
    uint16_t port = 8470;
    std::optional<uint64_t> seed;
    bool testClock = false, child = false, developer = false, help = false;

    std::string read(std::span<const std::string_view> words); // answers what is wrong with them
};
}
