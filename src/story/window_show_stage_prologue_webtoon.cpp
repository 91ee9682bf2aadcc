#include "story/window_show_stage_prologue_webtoon.h"
#include "battle/object/effects.h"
#include "battle/stage/game_ui_stage_defense.h"
#include "battle/stage/ribbon.h"
#include "engine/menu_item.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "framework/scenes/game_result.h"
#include "framework/stage_progress.h"
#include "gamedata/stages.h"
#include "gamedata/string_table.h"

using namespace framework;
using Window = vqWindowShowStagePrologueWebtoon;

namespace {
enum { Title = 1 };
constexpr auto look = table(board("ui/Toon_Panel.png"), label("", 44, battle::onRibbon).at(352, 876).fit(440).as(Title),
                            pictureButton(Window::Close, "ui/Btn_Close.png").at(597, 918).anchor(0, 1));

const ListedWindow listed("battle comic", [](canvas::Node* parent) { Window::make(parent, modalHeight, true); });
}

Window* Window::make(canvas::Node* parent, int z, bool isResult) {
    Window* window = parent->add(canvas::build<Window>(), z);
    window->initWebtoonWindow(isResult);
    return window;
}

void Window::initWebtoonWindow(bool isResult) {
    m_isResult = isResult;
    const vqGame& game = vqGame::the();
    if (vqStageProgress* rules = isResult ? nullptr : game.getCurrentStageProgress())
        rules->addStageProgressState(vqStageProgress::Webtoon);
    lay(look);
    dim(113);
    createCommonFrameScaleAction(board(), getGameUiScale());

    const vqGameDataStage& stage = game.getCurrentStageData();
    battle::loadSprites();
    battle::addSprite(*board(), isResult ? stage.webtoonResultId : stage.webtoonStartId, {352, 417}, 1, {0.5f, 0.5f});
    if (!stage.titleId.empty())
        widgets.setText(Title, textOf(stage.titleId));
    update(0);
    updateEachStep();
}

void Window::update(float) {
    const vqStageProgress* rules = vqGame::the().getCurrentStageProgress();
    widgets.show(Close, m_isResult || !rules || !rules->isStateProgressStage(vqStageProgress::OpeningMove));
}

void Window::clicked(int) {
    if (vqGameResult* result = vqGameResult::ifAny(); result && m_isResult)
        result->initClearMenu();
    else if (vqGameUiStageDefense* ui = vqGameUiStageDefense::ifAny(); ui && !m_isResult) {
        vqGame::the().getCurrentStageProgress()->removeStageProgressState(vqStageProgress::Webtoon);
        ui->initSelectSpawnUnit();
    }
    closeSound();
    closeWindow();
}
