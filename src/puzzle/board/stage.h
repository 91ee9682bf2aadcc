// What a stage asks of its player, and how far he is.
#pragma once
#include <array>
#include <cstddef>
#include <cstdint>

namespace puzzle {

enum class Goal : int8_t { None, Blocks, Garbage, Documents, OffWork, Approvals, Buried, Turf, Cats, Coffee };
inline constexpr int goalCount = 10; // with None

// Goals, moves and what generators may still feed in.
struct Progress {
    std::array<int, goalCount> done{}, required{};
    int movesLeft = 0, movesUsed = 0, moveLimit = 0;
    int offWorkToFeed = 0, garbageToFeed = 0;
    int goalsAsked = 0; // kinds with a requirement at the start

    void start(); // when the requirements and the limit are set
    int missing(Goal goal) const { return required[size_t(goal)] - done[size_t(goal)]; }
    Goal shownGoal(int number) const; // 1 the first one; None: there are fewer
    bool isClear() const;
    void useMove();
};

// What a stage brings along besides its map.
struct Stage {
    int index = 0;
    int colours = 5; // in play, 2 to 5
    Progress progress;

    bool hasHints = true;        // also the shuffle when no move is left
    bool isChallenge = false;    // points are told
    bool hasWideRockets = false; // an item chosen before the stage
    bool hasCatBonus = false;    // more cups

    int character = 0;        // whose skill is charged
    int gauge = 0;            // its charge at the start
    float gaugeRate = 1;      // of every gain
    bool showsSparks = false; // gains fly to the gauge
    bool helperStays = false;
    std::array<int, 5> skillBoost{};
};
}
