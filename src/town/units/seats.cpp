/*
 * Answers two questions about a sitter from two tables: how far his figure is shifted, and how
 * high the seat is drawn and whether it hides his legs. Both functions go through their table from
 * the top and ask the map for each category, so the order of rows decides where several fit.
 */
#include "town/units/seats.h"
#include "maps/map_data.h"
#include "town/units/direction.h"

namespace town {
namespace {

struct When { // of the sitter's direction
    int bits = 0, mask = 0;
    // looking() compares one bit and ignores the others, exactly() compares them all. An empty
    // mask leaves 0 to compare: equal to the 0 of always, not to the 1 of never.
    constexpr bool holds(int direction) const { return (direction & mask) == bits; }
};
constexpr When looking(int bit) { return {bit, bit}; }
constexpr When exactly(int bits) { return {bits, ~0}; }
constexpr When always{}, never{1, 0};
constexpr When toLeft = looking(CINEMA_SEE_DIR_LEFT), toRight = looking(CINEMA_SEE_DIR_RIGHT),
               toBack = looking(CINEMA_SEE_DIR_BACK);

// In both tables the first row that fits counts.
constexpr struct {
    std::string_view category;
    CVector2<float> offset;
    // A row without a condition takes every direction, so it belongs below the special ones of its
    // category. Chair_Black_Front gives (18, 20) to the right and (-23, 16) otherwise.
    When when = always;
} offsets[] = {
    {"Chair_Pocha", {-40, 16}},
    {"Chair_White", {8, 22}},
    {"Chair_Pink", {-10, 24}},
    {"Chair_Green_01_Front", {-43, 7}},
    {"Chair_Green_01_Back", {29, 38}},
    {"Chair_Black_Front", {18, 20}, toRight},
    {"Chair_Black_Front", {-23, 16}},
    {"Chair_Black_Back", {25, 35}},
    {"Chair_Orange_Left", {23, 17}},
    {"Chair_Orange_Right", {-25, 34}},
    {"Chair_Front", {4, 36}, toRight},
    {"Chair_Front", {-7, 28}},
    {"Chair_Back", {8, 40}},
    {"desk02_5", {10, -11}},
    {"desk02_6", {3, -11}},
    {"Chair_Gogi", {13, 41}, exactly(frontRight)},
    {"Chair_Gogi", {-13, 55}, exactly(backLeft)},
    {"Chair_Gogi", {16, 58}, toBack},
    {"Chair_Gogi", {-8, 43}},
    {"desk01_8", {-50, 26}},
    {"BED_3", {35, 27}, toBack},
    {"BED_3", {-38, 8}},
    {"Street01_2", {-25, 8}},
    {"cafe_chair_front", {8, 14}},
    {"cafe_chair_back", {-21, 26}},
    {"Chair03_0", {22, 15}, toRight},
    {"Chair03_0", {-28, 18}, toLeft},
    {"Chair03_0", {0, 0}},
    {"Chair03_2", {13, 44}, toRight},
    {"Chair03_2", {-20, 45}, toLeft},
    {"Chair03_2", {0, 0}},
    {"Chair03_7", {-50, -20}},
    {"Chair03_3", {-28, -10}},
    {"Chair03_6", {-24, 19}},
    {"Chair03_8", {0, 0}},
    {"Chair03_9", {22, 9}},
};

// A category may be missing here and still have an offset, such as desk02_5. The figure is then
// shifted, but seatAt() reports no seat.
constexpr struct {
    std::string_view category;
    When seenFromBehind = never;
} seats[] = {
    {"Chair_Front"},
    {"Chair_Back", always},
    {"Chair_Pocha"},
    {"Chair_Gogi", toBack},
    {"Chair_White"},
    {"Chair_Pink"},
    {"Chair_Green_01_Front"},
    {"Chair_Green_01_Back", always},
    {"Chair_Black_Front"},
    {"Chair_Black_Back", always},
    {"Chair_Orange_Left"},
    {"Chair_Orange_Right", always},
    {"desk01_8"},
    {"BED_3", toBack},
    {"cafe_chair_front"},
    {"cafe_chair_back", always},
    {"Chair03_0"},
    {"Chair03_2", always},
    {"Chair03_7"},
    {"Chair03_3"},
    {"Street01_2"},
};
}

CVector2<float> seatOffset(const vqMapData& map, CVector2<int> tile, int direction) {
    for (const auto& row : offsets)
        if (row.when.holds(direction) && map.isExistTileObjectCategory(tile.x, tile.y, row.category))
            return row.offset;
    return {};
}

std::optional<Seat> seatAt(const vqMapData& map, CVector2<int> tile, int direction) {
    // The row decides, not the height: the first category found on the tile gives the z order,
    // even if another seat there is higher.
    for (const auto& row : seats)
        if (const maps::Standing* seat = map.getTopLayerHasObjectCategory(tile.x, tile.y, row.category))
            return Seat{seat->zOrder, row.seenFromBehind.holds(direction)};
    return std::nullopt;
}
}
