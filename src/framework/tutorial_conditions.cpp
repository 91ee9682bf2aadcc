// What the rows say: when one is due, and to which story or stage it belongs.
#include "engine/settings.h"
#include "engine/string_helper.h"
#include "framework/game.h"
#include "framework/tutorial.h"
#include "gamedata/milestones.h"
#include "gamedata/stages.h"
#include "gamedata/stories.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include <ranges>

namespace {
using Row = vqTutorial::Row;

std::optional<std::pair<int, int>> twoNumbers(std::string_view text) { // "1001;1002"
    const size_t mark = text.find(';');
    if (std::ranges::count(text, ';') != 1 || mark == 0 || mark + 1 == text.size())
        return {};
    return std::pair{vqStringHelper::parseInt(text.substr(0, mark)), vqStringHelper::parseInt(text.substr(mark + 1))};
}

auto rowsOfStage(int stage) {
    return std::views::filter(vqGameDataTurorialManager::the(), [stage](const Row& row) {
        return row.condition == "puzzle" && row.conditionIndex == stage;
    });
}

bool isDone(const Row& row) { return player().isCompletedTutorial(row.index); }

bool isOnMainScreen(std::string_view button) { return button == "main_story_button" || button == "main_puzzle_button"; }

bool isKnown(std::string_view button) {
    return isOnMainScreen(button) || button == "story_button" || button == "lack_puzzle_start_button" ||
           button == "npc_popup";
}
}

bool vqTutorial::isMatchTutorial(const Row* row, int place) const {
    if (!row || isDone(*row) || (row->speaksOf == Row::Server && IS_SINGLE_MODE))
        return false;
    const vqSave& save = vqSave::the();
    if (row->condition == "puzzle")
        return place == lesson::Board && !save.isShowDebug(lesson::NoneOnBoards) &&
               row->conditionIndex == vqGame::the().getCurrentStageIndex();
    if (save.isShowDebug(lesson::NoneInTown))
        return false;
    if (row->condition == "start_app")
        return true;
    if (place != lesson::Town)
        return false;
    const vqGameProgressData& progress = player();
    if (row->condition == "open_story")
        return progress.isOpenedStory(row->conditionIndex) && !progress.isClearedStory(row->conditionIndex);
    const auto numbers = twoNumbers(row->conditionParam);
    if (!numbers || progress.isClearedStage(numbers->second))
        return false;
    if (row->condition == "check_puzzle_clear")
        return progress.isClearedStage(numbers->first);
    return row->condition == "check_tutorial_puzzle" && !m_hasStartedAny &&
           progress.isCompletedTutorial(numbers->first);
}

std::string_view vqTutorial::findFault(const Row& row) const {
    const int number = vqStringHelper::parseInt(row.actionParam1);
    if (row.action == "click")
        return isKnown(row.actionParam1) ? "" : "names no button";
    if (row.action == "go_puzzle")
        return vqGameDataStageManager::the().getCommonGameDataByIndex(number) ? "" : "names no stage";
    if (row.action == "start_story")
        return vqGameDataStoryManager::the().getCommonGameDataByIndex(number) ? "" : "names no story";
    return row.action == "touch_pass" || m_place == lesson::Board ? "" : "nothing ends it"; // a board judges its own
}

bool vqTutorial::pointsAtMainScreen(const Row& row) const {
    if (row.action == "touch_pass")
        return row.speaksOf != Row::Stories;
    return row.action == "click" && isOnMainScreen(row.actionParam1);
}

bool vqTutorial::isForceTutorialStory() const { return !player().isClearedChapter(firstChapter); }

bool vqTutorial::isTutorialStory(int story, bool onlyUncompleted) const {
    return std::ranges::any_of(vqGameDataTurorialManager::the(), [=](const Row& row) {
        if (onlyUncompleted && isDone(row))
            return false;
        if (story == -1)
            return player().isOpenedStory(row.conditionIndex);
        return (row.condition == "open_story" && row.conditionIndex == story) ||
               (row.action == "start_story" && vqStringHelper::parseInt(row.actionParam1) == story);
    });
}

bool vqTutorial::isTutorialStage(int stage) const { return !rowsOfStage(stage).empty(); }

void vqTutorial::setForceClearPuzzleTutorial(int stage, bool done) {
    for (const Row& row : rowsOfStage(stage))
        if (isDone(row) != done)
            player().setCompleteTutorial(row.index, done);
}

void vqTutorial::rewindPuzzleTutorial(int stage) {
    if (!std::ranges::all_of(rowsOfStage(stage), isDone))
        setForceClearPuzzleTutorial(stage, false);
}
