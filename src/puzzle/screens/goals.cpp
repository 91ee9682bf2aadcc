#include "puzzle/screens/goals.h"
#include "canvas/names.h"
#include "gamedata/stages.h"

namespace puzzle {
namespace {
struct Row {
    Goal goal;
    int vqGameDataStagePuzzle::*asked;
    GoalLook look;
};
using Stage = vqGameDataStagePuzzle;
constexpr Row rows[] = {
    {Goal::None, nullptr, {}},
    {Goal::Blocks, &Stage::reqBlock, {"msg_58", "ui/Icn_goal_blocks.png", 0.9f}},
    {Goal::Garbage, &Stage::reqGarbage, {"msg_59", "ui/Icn_stageitem_paper_dd.png", 1}},
    {Goal::Documents, &Stage::reqBriefcase, {"msg_60", "ui/Icn_stageitem_box_dd.png", 1}},
    {Goal::OffWork, &Stage::reqOffWork, {"msg_61", "ui/Icn_stageitem_offwork.png", 0.9f}},
    {Goal::Approvals, &Stage::reqApproval, {"msg_62", "ui/P_Signing.png", 0.75f}},
    {Goal::Buried, &Stage::reqBuriedChar, {"msg_63", "ui/Icn_stageitem_buried.png", 1}},
    {Goal::Turf, &Stage::reqTurf, {"msg_64", "ui/Icn_stageitem_turf.png", 1}},
    {Goal::Cats, &Stage::reqCat, {"msg_65", "ui/Icn_stageitem_cat01.png", 1}},
    {Goal::Coffee, &Stage::reqCoffee, {"goal_coffee", "ui/Icn_stageitem_coffee.png", 1}},
};
static_assert(canvas::rowsInPlace(rows, &Row::goal) == goalCount);
}

std::array<int, goalCount> goalsOf(const vqGameDataStagePuzzle& stage) {
    std::array<int, goalCount> asked{};
    for (const Row& row : rows)
        if (row.asked)
            asked[size_t(row.goal)] = stage.*row.asked;
    return asked;
}

const GoalLook& lookOf(Goal goal) { return rows[size_t(goal)].look; }

const char* nameOfDifficulty(const vqGameDataStagePuzzle& stage) {
    constexpr const char* names[] = {"", "msg_194", "msg_195"};
    return stage.refDif > 0 && stage.refDif < std::ssize(names) ? names[stage.refDif] : names[0];
}
}
