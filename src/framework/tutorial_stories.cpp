#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "engine/string_helper.h"
#include "framework/kit/figures.h"
#include "framework/tutorial.h"
#include "gamedata/stories.h"
#include "progress/game_progress.h"
#include "progress/save.h"

bool vqTutorial::isForceTutorialStory() const { return !player().isClearedChapter(firstChapter); }

bool vqTutorial::isTutorialStory(int story, bool onlyUncompleted) const {
    return std::ranges::any_of(vqGameDataTurorialManager::the(), [=](const vqGameDataTurorial& row) {
        if (onlyUncompleted && player().isCompletedTutorial(row.index))
            return false;
        if (story == -1)
            return player().isOpenedStory(row.conditionIndex);
        return (row.condition == "open_story" && row.conditionIndex == story) ||
               (row.action == "start_story" && vqStringHelper::parseInt(row.actionParam1) == story);
    });
}

canvas::Ptr<canvas::Node> vqTutorial::makeArrowSprite() const {
    canvas::Ptr<canvas::Node> arrow = framework::makeFigure("Icn_Arrow", "Icn_Arrow", "Move");
    arrow->setScale(0.44f * getGameUiScale());
    return arrow;
}
