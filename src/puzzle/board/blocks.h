// What can lie in a cell.
#pragma once
#include <cstdint>

namespace puzzle {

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
    Documents3, // a stack of documents, by layers left
    Documents2,
    Documents1,
    OffWork, // a colleague on the way home
    Parcel,
    TrashCan,
    Garbage,
    Approval, // a document that walks along a guide line
    CoffeeCup,
    Helper,
};

constexpr bool isColour(Block b) { return b >= Block::Clock && b <= Block::Tablet; }
constexpr bool isRocket(Block b) { return b == Block::RowRocket || b == Block::ColumnRocket; }
constexpr bool isSpecial(Block b) { return b >= Block::RowRocket && b <= Block::MirrorBall; }
constexpr bool isDocuments(Block b) { return b >= Block::Documents3 && b <= Block::Documents1; }
constexpr bool isFiring(Block b) { return isSpecial(b) || b == Block::Helper; } // when it is swapped or tapped twice
constexpr bool canMove(Block b) {
    return isColour(b) || isSpecial(b) || b == Block::OffWork || b == Block::Garbage || b == Block::Helper;
}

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
