// The rules of the board wait as long as the states of the pack's figures last.
#include "puzzle/board/waits.h"
#include "support/source_dir.h"
#include <bit>
#include <fstream>
#include <gtest/gtest.h>
#include <set>
#include <sstream>

using namespace puzzle;

TEST(Waits, lastAsLongAsTheFiguresStates) {
    std::set<std::string> states;
    std::ifstream file(packDir + "/res/state_lengths.txt");
    for (std::string line; std::getline(file, line);)
        states.insert(line);
    for (const Wait& wait : std::bit_cast<std::array<Wait, sizeof(Waits) / sizeof(Wait)>>(waits)) {
        std::ostringstream line;
        line << wait.skeleton << ' ' << wait.state << ' ' << wait.seconds;
        EXPECT_TRUE(states.contains(line.str())) << line.str();
    }
}
