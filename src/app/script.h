// A text file of steps, touches and keys, one a line, that plays the game.
#pragma once
#include "canvas/pilot.h"

namespace app {

class Script {
public:
    // Null when a line isn't understood; `reason` then says which, and which word of it.
    static std::optional<Script> read(const std::string& name, std::string_view text, std::string& reason);
    int play(canvas::Pilot&) const; // the exit code: 0 when everything went as expected
    static std::string help();

private:
    struct Line;
    std::string m_name;
    std::vector<std::shared_ptr<const Line>> m_lines;
};
}
