// The steps of tutorial.csv.
#include "framework/kit/layer_tutorial_popup_window.h"
#include "gamedata/milestones.h"
#include "gamedata/stories.h"

namespace {
using gamedata::into, gamedata::Column;
using Step = vqGameDataTurorial;

void talkPlace(Step& step, std::string_view cell) {
    step.talkPlace = cell == "bottom" ? vqLayerTutorialPopupWindow::Bottom : vqLayerTutorialPopupWindow::Top;
}

void speaksOf(Step& step, std::string_view cell) {
    constexpr std::pair<std::string_view, Step::About> words[] = {
        {"goals", Step::Goals},         {"gauge", Step::Gauge},     {"helper", Step::Helper},
        {"companion", Step::Companion}, {"stories", Step::Stories}, {"server", Step::Server}};
    for (const auto& [word, about] : words)
        if (word == cell)
            step.speaksOf = about;
}

constexpr char litCells[] = "lit_cells";
constexpr Column<Step> columns[] = {
    {"next_tutorial", into<&Step::nextTutorial>},
    {"is_save", into<&Step::isSave>},
    {"dont_complete", into<&Step::dontComplete>},
    {"condition", into<&Step::condition>},
    {"condition_index", into<&Step::conditionIndex>},
    {"condition_param", into<&Step::conditionParam>},
    {"operation", into<&Step::operation>},
    {"action", into<&Step::action>},
    {"action_param_1", into<&Step::actionParam1>},
    {"action_param_2", into<&Step::actionParam2>},
    {"msg_type", into<&Step::msgType>},
    {"msg_talk_pos", talkPlace},
    {"msg_id", into<&Step::msgId>},
    {"msg_npc_id", into<&Step::msgNpcId>},
    {"hide_puzzle_layer", into<&Step::hidePuzzleLayer>},
    {litCells, into<&Step::litCells>},
    {"speaks_of", speaksOf},
    {"as_drawn", into<&Step::isAsDrawn>},
};

// --- Sheets from before the last three columns: a server may still bring one. New lessons need nothing here. ---

struct OldStage {
    int index;
    bool isAsDrawn;
    std::string_view litCells;
};
constexpr OldStage oldStages[] = {
    {1001, true, "53 4464 5577"}, // the cells also of every stage that is not listed
    {1002, true, "35 55a8"},
    {1003, true, "1223 14 5577"},
    {1004, true, "6061 5476 4989"},
    {1005, true, "6566"},
    {1006, true, "62 5373 6465"},
    {1007, false, "6465"},
    {1010, true, "4387"},
    {1012, true, "6263"},
    {1016, true, "64 4585 66"},
    {1026, true, "65"},
    {1027, true, "65"},
    {1035, true, "2248 82a8"},
    {1037, true, "6465"},
    {1059, true, "4547 3656 8587 7696"},
    {1063, true, "6465"},
    {1075, true, "4558 7588"},
    {1105, true, "3898 9297"},
    {1136, true, "24a5 62 6373"},
    {1168, true, "5575 64"},
    {1261, true, "15 4585"},
    {1366, true, "6263 5477 4686"},
};

const OldStage* oldStage(int index) {
    const OldStage* found = std::ranges::find(oldStages, index, &OldStage::index);
    return found == std::end(oldStages) ? nullptr : found;
}

void completeOldStep(Step& step) {
    constexpr std::pair<int, Step::About> subjects[] = {{10029, Step::Gauge},     {10030, Step::Helper},
                                                        {30003, Step::Companion}, {30004, Step::Companion},
                                                        {100001, Step::Stories},  {100002, Step::Stories}};
    const auto subject = std::ranges::find(subjects, step.index, &std::pair<int, Step::About>::first);
    const OldStage* stage = oldStage(step.conditionIndex);
    step.speaksOf = subject == std::end(subjects) ? Step::Cells : subject->second;
    step.litCells = stage ? stage->litCells : oldStages[0].litCells;
    step.isAsDrawn = stage && stage->isAsDrawn;
    if (step.action.empty() && step.speaksOf == Step::Companion)
        step.action = "skill_click";
    if (step.action == "puzzle_item_click")
        step.actionParam1 = step.conditionIndex < stages::secondItem ? "hammer" : "buddy";
}
}

vqGameDataTurorialManager::vqGameDataTurorialManager()
    : Table("tutorial", columns) {}

void vqGameDataTurorialManager::rowRead(Step& step, int row) {
    step.npcSide = (getSheetData(row, "msg_npc_pos") == "right") + (step.msgType != "talk_window");
    if (!isExistFieldname(litCells))
        completeOldStep(step);
}

bool vqGameDataTurorialManager::isAsDrawn(int stage) const {
    const auto lessons =
        all([=](const Step& step) { return step.condition == "puzzle" && step.conditionIndex == stage; });
    if (lessons.empty())
        return oldStage(stage) && oldStage(stage)->isAsDrawn;
    return std::ranges::any_of(lessons, &Step::isAsDrawn);
}
