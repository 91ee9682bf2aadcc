// What can lie in a cell.
#pragma once
#include "gamedata/quest_count.h"
#include <array>
#include <cstddef>
#include <cstdint>

namespace puzzle {
struct Board;
struct Spot;

enum class Block : int8_t {
    None = -1,
    Clock, // the six colours
    FlowerPot,
    Cup,
    Mouse,
    Diary,
    Tablet,
    RowRocket, // the specials
    ColumnRocket,
    Popcorn,
    ShootingStar,
    MirrorBall,
    Documents3, // the obstacles; a stack of documents, by layers left
    Documents2,
    Documents1,
    OffWork, // a colleague on the way home
    Parcel,
    TrashCan,
    Garbage,
    Approval, // a document that walks along a guide line
    CoffeeCup,
    Helper,
    Count
};
inline constexpr size_t blockCount = size_t(Block::Count);
inline constexpr std::array colourBlocks = {Block::Clock, Block::FlowerPot, Block::Cup,
                                            Block::Mouse, Block::Diary,     Block::Tablet};

// What a hit does to an obstacle that withstands it: a layer less, and with the last one it is gone.
void wearDocuments(Board& board, Spot at);
void wearTrashCan(Board& board, Spot at);
void wearCup(Board& board, Spot at);

// What a block is to the rules.
struct Traits {
    enum Hits : int8_t { Nothing, Blasts, BlastsAndMatches }; // those beside it
    Block block = Block::None;
    char sign = ' ';                      // in toText()
    bool moves = false;                   // it falls and can be swapped
    Hits isHitBy = Nothing;               // besides a match of its own
    int8_t layers = 0;                    // of documents
    void (*wear)(Board&, Spot) = nullptr; // null: the first hit is enough
    bool keepsDry = false;                // no coffee runs under it
    bool stopsApproval = false;           // a document that walks waits before it
    QuestCount quest = QUEST_COUNT_NONE;  // of colours that burst, and of specials that are made
    int8_t points = 20;                   // in the challenge, when it is made or blasts
};
constexpr Traits plain(Block block, char sign, QuestCount quest, int8_t points = 20) {
    return {.block = block, .sign = sign, .moves = true, .isHitBy = Traits::Blasts, .quest = quest, .points = points};
}
constexpr Traits documents(Block block, char sign, int8_t layers) {
    return {block, sign, false, Traits::BlastsAndMatches, layers, wearDocuments, true, true};
}
inline constexpr std::array<Traits, blockCount + 1> traits = {{
    {.block = Block::None, .sign = '_'},
    plain(Block::Clock, '0', QUEST_COUNT_BREAK_COLOR_1),
    plain(Block::FlowerPot, '1', QUEST_COUNT_BREAK_COLOR_2),
    plain(Block::Cup, '2', QUEST_COUNT_BREAK_COLOR_3),
    plain(Block::Mouse, '3', QUEST_COUNT_BREAK_COLOR_4),
    plain(Block::Diary, '4', QUEST_COUNT_BREAK_COLOR_5),
    plain(Block::Tablet, '5', QUEST_COUNT_NONE),
    plain(Block::RowRocket, 'r', QUEST_COUNT_MAKE_ROCKET),
    plain(Block::ColumnRocket, 'c', QUEST_COUNT_MAKE_ROCKET),
    plain(Block::Popcorn, 'p', QUEST_COUNT_MAKE_POPCORN),
    plain(Block::ShootingStar, 's', QUEST_COUNT_MAKE_SHOOTING_STAR, 35),
    {.block = Block::MirrorBall, .sign = 'm', .moves = true, .quest = QUEST_COUNT_MAKE_MIRROR_BALL, .points = 50},
    documents(Block::Documents3, 'D', 3),
    documents(Block::Documents2, 'd', 2),
    documents(Block::Documents1, 'e', 1),
    {.block = Block::OffWork, .sign = 'O', .moves = true},
    {.block = Block::Parcel, .sign = 'P'},
    {.block = Block::TrashCan,
     .sign = 'T',
     .isHitBy = Traits::BlastsAndMatches,
     .wear = wearTrashCan,
     .keepsDry = true},
    {.block = Block::Garbage, .sign = 'G', .moves = true, .isHitBy = Traits::BlastsAndMatches},
    {.block = Block::Approval, .sign = 'A', .isHitBy = Traits::BlastsAndMatches, .keepsDry = true},
    {.block = Block::CoffeeCup, .sign = 'C', .isHitBy = Traits::Blasts, .wear = wearCup, .stopsApproval = true},
    {.block = Block::Helper, .sign = 'H', .moves = true},
}};
constexpr const Traits& traitsOf(Block b) { return traits[size_t(int(b) + 1)]; }
static_assert(
    [] {
        for (int i = -1; i < int(blockCount); ++i)
            if (traitsOf(Block(i)).block != Block(i))
                return false;
        return true;
    }(),
    "a row for each block, in their order");

constexpr bool isColour(Block b) { return b >= Block::Clock && b <= Block::Tablet; }
constexpr bool isRocket(Block b) { return b == Block::RowRocket || b == Block::ColumnRocket; }
constexpr bool isSpecial(Block b) { return b >= Block::RowRocket && b <= Block::MirrorBall; }
constexpr bool isObstacle(Block b) { return b >= Block::Documents3; }
constexpr bool isDocuments(Block b) { return b >= Block::Documents3 && b <= Block::Documents1; }
constexpr Block documentsWith(int layers) { // 0: nothing is left
    constexpr std::array stacks = {Block::None, Block::Documents1, Block::Documents2, Block::Documents3};
    return stacks[size_t(layers)];
}
constexpr bool isFiring(Block b) { return isSpecial(b) || b == Block::Helper; } // when it is swapped or tapped twice

// Two specials swapped with each other.
enum class Combo : int8_t {
    None,
    Rockets,
    RowRocketPopcorn,
    ColumnRocketPopcorn,
    RowRocketStar,
    ColumnRocketStar,
    RocketBall,
    Popcorns,
    PopcornStar,
    PopcornBall,
    Stars,
    StarBall,
    Balls,
};
constexpr bool hasBall(Combo c) {
    return c == Combo::RocketBall || c == Combo::PopcornBall || c == Combo::StarBall || c == Combo::Balls;
}
Combo comboOf(Block one, Block other); // whichever of the two was dragged
}
