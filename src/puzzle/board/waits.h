// Where a rule waits for a picture, it waits for a time that stands here.
#pragma once
#include "puzzle/board/blocks.h"
#include "puzzle/board/spot.h"

namespace puzzle {
inline constexpr Time breakTime = seconds(0.48);
inline constexpr Time slideTime = seconds(0.2); // of blocks that gather in a new special
inline constexpr Time swapTime = seconds(0.22);
inline constexpr Time wobbleTime = seconds(0.6);
inline constexpr Time perCell = seconds(0.084);       // a blast's way from cell to cell
inline constexpr Time flightTime = seconds(1.0);      // of a character between board and side panel
inline constexpr Time objectStepTime = seconds(0.18); // of belts and documents, for one cell
inline constexpr Time paperThrowTime = seconds(0.6);  // into a can's attack
inline constexpr Time rushPassTime = seconds(1.2);
inline constexpr Time catchTime = seconds(0.6), quickCatchTime = seconds(0.4); // from one flight to the next
inline constexpr Time parachuteTime = seconds(1.0);
inline constexpr Time firstHitTime = seconds(0.6), hitTime = seconds(1.0);
inline constexpr Time iceTime = seconds(2.0);
inline constexpr Time cutInSlideTime = seconds(0.3);

struct Wait {
    const char* skeleton;
    const char* state;
    double seconds, speed;

    constexpr Time time() const { return Time(seconds / speed * 3000 + 0.5); }
};

// States of skeletons that rules wait for. A test compares all of them with the pack's figures.
struct Waits {
    Wait rocketReady = {"spine_block/P_Rocket", "Rocket_Ready", 0.5, 1.6};
    Wait wideRocketReady = {"spine_block/P_Rocket_Plus", "Rocket_Plus_Ready", 0.5, 1.6};
    Wait popcornReady = {"spine_block/P_Popcorn", "Pop_Ready", 0.5, 1.6};
    Wait starReady = {"spine_fx/ST_Idle", "ST_Ready", 0.5, 1.6};
    Wait ballsReady = {"spine_fx/MBall_Idle", "MBall_Ready", 1.2, 1.2};
    Wait rocketFlies = {"spine_fx/Rocket", "Rocket", 1.008, 1}; // over twelve cells, evenly
    Wait catStartles = {"spine_data/Chr_032", "Scarejump_Front", 0.5, 1};
    Wait catJumps = {"spine_data/Chr_032", "Jump_Front", 0.5, 1};
    Wait canAttacks = {"spine_data/Chr_021", "Attack_Front", 1.2, 1};
    Wait hammerCutIn = {"spine_fx/ItemCut_Gun", "ItemCut_Gun", 1.0, 1};
    Wait buddyCutIn = {"spine_fx/ItemCut_Na", "ItemCut_Na", 2.5, 5};
};
inline constexpr Waits waits;

constexpr const Wait& readyOf(Block special, bool isWide) { // before it fires
    return special == Block::Popcorn        ? waits.popcornReady
           : special == Block::ShootingStar ? waits.starReady
           : special == Block::MirrorBall   ? waits.ballsReady
           : isWide                         ? waits.wideRocketReady
                                            : waits.rocketReady;
}
static_assert(waits.rocketFlies.time() == 12 * perCell);

// From the tap until the item acts. The hammer's cut-in stands still while it slides in, the buddy's runs at half
// speed.
inline constexpr Time hammerTime = cutInSlideTime + waits.hammerCutIn.time();
inline constexpr Time buddyTime = cutInSlideTime / 2 + waits.buddyCutIn.time();
}
