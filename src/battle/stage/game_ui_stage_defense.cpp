#include "battle/stage/game_ui_stage_defense.h"
#include "battle/object/field.h"
#include "battle/stage/layer_stage_time.h"
#include "battle/stage/layer_unit_spawn.h"
#include "battle/stage/ribbon.h"
#include "battle/stage/stage_progress_defense.h"
#include "battle/stage/window_select_spawn_unit.h"
#include "battle/stage/work_left.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "engine/logger.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "framework/kit/card_list.h"
#include "framework/kit/node_helpers.h"
#include "framework/kit/questions.h"
#include "framework/scenes/state_game.h"
#include "gamedata/string_table.h"
#include "maps/game_map_stage.h"
#include "progress/save.h"
#include "story/window_show_stage_prologue_webtoon.h"

using namespace battle;
using namespace canvas;

namespace {
constexpr int choiceHeight = framework::stageControlsHeight + 1, comicHeight = choiceHeight + 1;
}

void vqGameUiStageDefense::initGameUiStage() {
    setReceiveEvent();
    vqGame::the().addKeyboardListenerForBackButton(this);
    initStageUi();
    initStageUiForDebug();
    initUnitSpawnInventory();
}

void vqGameUiStageDefense::initStageUi() {
    const float margin = 10 * g_defaultScale.x;
    vqLayerStageTime* clock = add(build<vqLayerStageTime>());
    clock->setScale(getGameUiScale());
    clock->initLayer();
    clock->setPosition({margin, app::window().y - margin - 95 * getGameUiScale()});
    m_clock = clock;
    m_workLeft = add(build<WorkLeft>()); // right of the cards, where nobody stands
    m_workLeft->setScale(getGameUiScale());
    m_workLeft->setPosition(Vec2{1550, 104} * getGameUiScale());
}

void vqGameUiStageDefense::initStageUiForDebug() { // unseen, but they can be touched
    enum { Clear, Fail };
    if (!isSwitchedOn(vqSave::HasVerdictButtons))
        return;
    const auto click = [](Button& button) {
        vqLogger::the().log(vqLogger::Debug, "vqGameUiStageDefense::menuCallback click=%d", button.z());
        button.z() == Clear ? rules().stageClear() : rules().stageFail();
    };
    Menu* menu = add(build<Menu>(), 999);
    addTextButton(menu, Clear, "CLEAR", app::window() - Vec2{240, 3} * g_defaultScale.x, click, 0);
    addTextButton(menu, Fail, "FAIL", app::window() - Vec2{240, 90} * g_defaultScale.x, click, 0);
}

void vqGameUiStageDefense::initUnitSpawnInventory() {
    const Ptr<vqLayerUnitSpawn> bar = build<vqLayerUnitSpawn>();
    bar->initUnitSpawn();
    auto* holder = add(build<vqWindowCommonScrollViewLayer>(), 2);
    holder->initInventory({}, bar->size());
    holder->setPosition(Vec2{156, 35} * getGameUiScale());
    holder->getScrollView()->setContent(bar, bar->size());
    bar->setScrollView(holder->getScrollView());
    m_bar = bar.get();
}

void vqGameUiStageDefense::initShowWebtoon() { vqWindowShowStagePrologueWebtoon::make(this, comicHeight, false); }
void vqGameUiStageDefense::initSelectSpawnUnit() { vqWindowSelectSpawnUnit::make(this, choiceHeight); }

void vqGameUiStageDefense::setVisibleStageUi(bool on) {
    for (Node* part : {m_clock, m_workLeft, m_bar})
        part->setVisible(on);
}

void vqGameUiStageDefense::tell(std::string_view key, Vec2 screenPos) {
    constexpr float fontSize = 44, aboveTheFinger = 150, rise = 24, seconds = 1.6f;
    takeAway(m_told);
    if (key.empty())
        return;
    const float scale = getGameUiScale();
    const Ptr<vqLabelShadow> label = framework::makeLabel(textOf(key), fontSize, onRibbon);
    const float half = label->size().x * scale / 2, width = app::window().x;
    const Vec2 place{std::clamp(screenPos.x, std::min(half, width / 2), std::max(width - half, width / 2)),
                     std::min(screenPos.y + aboveTheFinger * scale, app::window().y - fontSize * scale)};
    label->setScale(scale);
    label->setPosition(place);
    label->start(inOrder({moveTo(place + Vec2{0, rise} * scale, seconds), leaveParent()}));
    m_told = add(label, aboveTheCards + 1);
}

// --- leaving ---

void vqGameUiStageDefense::clickBackbutton() {
    if (rules().isStopStageMode() || rules().isEndStage())
        return;
    holdBattle(true);
    vqGame::the().playSound("sound/UI_General_ExitConfirm", "mp3");
    framework::ask(
        *this, textOf("msg_battle_leave"), [] { vqActionChangeToMainMap::initAction(); },
        {.title = "msg_54", .over = this}, [this] { holdBattle(false); });
}

void vqGameUiStageDefense::holdBattle(bool on) {
    if (on) {
        vqLayerUnitSpawn::the().letGo();
        rules().addStageProgressState(vqStageProgress::Question);
        pauseRecursive(&stageMap());
    } else {
        rules().removeStageProgressState(vqStageProgress::Question);
        resumeRecursive(&stageMap());
    }
}
