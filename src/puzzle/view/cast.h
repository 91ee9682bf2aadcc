// Who appears on and around a board.
#pragma once
#include "canvas/names.h"
#include "puzzle/board/stage.h"

namespace puzzle {
struct Person {
    const char* file; // of his figure
    int employee;     // whose clothes the player chose
};

namespace cast {
constexpr Person milo{"spine_data/Chr_001", 0}, nora{"spine_data/Chr_002", 1}, otto{"spine_data/Chr_004", 7},
    lena{"spine_data/Chr_005", 12}, finn{"spine_data/Chr_006", 15}, ida{"spine_data/Chr_007", 20},
    benno{"spine_data/Chr_011", 6}, can{"spine_data/Chr_021", 13}, ada{"spine_data/Chr_027", 35},
    cat{"spine_data/Chr_032", 49};
}

struct Partner : Person { // one of those whom the player can take along
    Character character;
    const char* texts; // the ending of his skill's keys
    const char* ready; // his state while the gauge is full
};
constexpr Partner partners[] = {
    {cast::milo, Character::Rush, "0", "Ready_Front"},  {cast::ida, Character::Cross, "1", "RIdle_Front"},
    {cast::otto, Character::Ice, "4", "Ready_Front"},   {cast::nora, Character::Hit, "2", "HitIdle_Front"},
    {cast::lena, Character::Catch, "3", "Ready_Front"}, {cast::finn, Character::Fight, "5", "Fighting_Front"}};
static_assert(canvas::rowsInPlace(partners, &Partner::character) == canvas::namesOf<Character>());
static_assert(std::size(partners) == characterCount);
constexpr const Partner& partnerOf(Character character) { return partners[size_t(character)]; }
}
