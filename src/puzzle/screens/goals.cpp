#include "puzzle/screens/goals.h"
#include "gamedata/stages.h"

namespace puzzle {
std::array<int, goalCount> goalsOf(const vqGameDataStagePuzzle& row) {
    return {
        0,           row.reqBlock, row.reqGarbage, row.reqBriefcase, row.reqOffWork, row.reqApproval, row.reqBuriedChar,
        row.reqTurf, row.reqCat,   row.reqCoffee};
}

const GoalLook& lookOf(Goal goal) {
    static constexpr GoalLook looks[goalCount] = {
        {},
        {"msg_58", "ui/Icn_goal_blocks.png", 0.9f},
        {"msg_59", "ui/Icn_stageitem_paper_dd.png", 1},
        {"msg_60", "ui/Icn_stageitem_box_dd.png", 1},
        {"msg_61", "ui/Icn_stageitem_offwork.png", 0.9f},
        {"msg_62", "ui/P_Signing.png", 0.75f},
        {"msg_63", "ui/Icn_stageitem_buried.png", 1},
        {"msg_64", "ui/Icn_stageitem_turf.png", 1},
        {"msg_65", "ui/Icn_stageitem_cat01.png", 1},
        {"msg_65", "ui/Icn_stageitem_coffee.png", 1},
    };
    return looks[size_t(goal)];
}
}
