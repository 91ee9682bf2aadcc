// What a stage asks of its player, and how far he is.
#pragma once
#include "canvas/names.h"
#include <array>
#include <cstddef>
#include <cstdint>

namespace puzzle {

enum class Goal : int8_t { None, Blocks, Garbage, Documents, OffWork, Approvals, Buried, Turf, Cats, Coffee };
inline constexpr int goalCount = canvas::namesOf<Goal>(); // with None

// Whom the player takes along, named by what each can do.
enum class Character : int8_t { Rush, Cross, Ice, Hit, Catch, Fight };
inline constexpr int characterCount = 6;
constexpr Character characterOf(int number) { return Character(number >= 0 && number < characterCount ? number : 0); }
constexpr bool waitsForTap(Character c) { return c == Character::Rush || c == Character::Catch; }
inline constexpr int fullGauge = 1000;

// Goals, moves and what generators may still feed in.
struct Progress {
    std::array<int, goalCount> done{}, required{};
    int movesLeft = 0, movesUsed = 0, moveLimit = 0;
    int offWorkToFeed = 0, garbageToFeed = 0;
    int goalsAsked = 0; // kinds with a requirement at the start

    void start(); // when the requirements and the limit are set
    int missing(Goal goal) const { return required[size_t(goal)] - done[size_t(goal)]; }
    Goal shownGoal(int number) const; // 1 the first one; None: there are fewer
    bool isShown(Goal goal) const { return shownGoal(1) == goal || shownGoal(2) == goal; }
    bool isClear() const;
    float shareLeft() const;  // of all that was asked
    void incRequiredCoffee(); // for a new spill; a stage without that goal does not get one
    void useMove();
};

// What a stage brings along besides its map.
struct Stage {
    int index = 0;
    int colours = 5; // in play, 2 to 5
    Progress progress;

    bool hasHints = true;         // also the shuffle when no move is left
    bool isChallenge = false;     // points are told
    bool hasWideRockets = false;  // an item chosen before the stage
    bool hasCatBonus = false;     // more cups
    bool hasStrongHammer = false; // it hits twice

    Character character = Character::Rush; // whose skill is charged
    bool hasSkills = false;                // gains fly to the gauge, and a full one goes off
    int gauge = 0;                         // its charge at the start
    float gaugeRate = 1;                   // of every gain
    bool helperStays = false;              // the fighter's boost
    std::array<int, 5> skillBoost{};       // those of the others

    bool isBoosted(Character c) const { return c == Character::Fight ? helperStays : skillBoost[size_t(c)] > 0; }
};
}
