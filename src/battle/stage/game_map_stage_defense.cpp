/*
 * Builds the floor of a battle and moves it: a belt of tiles slides left while the camera pans
 * once from the right part of the map to the middle. The background comes first, since it sets up
 * the map and its scale before the camera is centred. The OpeningMove state is added with the pan
 * and taken away when the pan ends.
 */
#include "battle/stage/game_map_stage_defense.h"
#include "battle/object/effects.h"
#include "battle/object/field.h"
#include "battle/stage/game_ui_stage_defense.h"
#include "battle/stage/stage_progress_defense.h"
#include "engine/screen_metrics.h"
#include "framework/kit/heights.h"
#include "progress/save.h"

using namespace battle;
using namespace canvas;

namespace {
constexpr Vec2 mapSize{2414, 1080}, panStart{1454, 540}, panEnd{960, 540};
}

void vqGameMapStageDefense::initGameMapStage() {
    initStageBg();
    initMoveMapForStart();
    initGameUi();
    initDeck();
}

void vqGameMapStageDefense::initStageBg() {
    constexpr Rgb wall{255, 233, 196}; // for windows that are higher or wider than the room
    parent()->add(build<ColorLayer>(wall, uint8_t(255)), z() - 1);
    Ptr<Node> content = build<Node>();
    content->setSize(mapSize);
    initMap(std::move(content), contentHeight);
    addSprite(*this, "temp/defense_bg", {}, roomHeight);
    addSprite(*this, "battle/ceiling", {0, mapSize.y}, roomHeight);
    // Equal limits leave a single scale.
    setScaleLimits(getGameUiScale(), getGameUiScale());
    applyScale(getGameUiScale());
}

void vqGameMapStageDefense::initMoveMapForStart() {
    rules().addStageProgressState(vqStageProgress::OpeningMove);
    // A skipped pan still lasts a moment, so that updateMoveMap ends it in the usual way and
    // removes the state.
    m_pan = Pan{isSwitchedOn(vqSave::SkipsOpeningPan) ? 0.01f : 3};
    centerMap(panStart);
}

void vqGameMapStageDefense::initGameUi() {
    vqGameUiStageDefense* ui = parent()->add(build<vqGameUiStageDefense>(), framework::stageControlsHeight);
    ui->initGameUiStage();
    ui->initShowWebtoon();
    rules().addWorkListForStartStart();
    ui->setVisibleStageUi(false);
}

void vqGameMapStageDefense::initDeck() {
    m_belt = add(build<Node>(), beltHeight);
    for (int column = 0; column <= deck().deckColumns; ++column) // one more, which slides in from the right
        for (int line = 0; line < deck().deckLines; ++line)
            addSprite(*m_belt, "temp/map_tile", deck().getSpawnLineTilePos(line, column));
}

void vqGameMapStageDefense::update(float dt) {
    // The pan stays outside this check: it must run on while the stage stands, because its end
    // removes OpeningMove.
    if (!rules().isStopStageMode())
        updateMoveContainerBelt(dt);
    if (m_pan)
        updateMoveMap(dt);
}

void vqGameMapStageDefense::updateMoveContainerBelt(float dt) {
    constexpr float speed = 10;
    // After one tile's width the belt jumps back by just that width, which can't be seen because
    // the tiles look alike. The remainder is kept: with tiles 100 wide, 100.5 becomes 0.5.
    m_slid = std::fmod(m_slid + speed * dt, float(DECK_TILE_SIZE.x));
    m_belt->setPosition({-m_slid, 0});
}

void vqGameMapStageDefense::updateMoveMap(float dt) {
    const bool over = hasReached(m_pan->age += dt, m_pan->seconds);
    // Halfway, at 1.5 of 3 seconds, x is 1207. The last step takes panEnd itself, so a long frame
    // can't overshoot.
    centerMap(over ? panEnd : panStart + (panEnd - panStart) * (m_pan->age / m_pan->seconds));
    if (!over)
        return;
    m_pan.reset();
    rules().removeStageProgressState(vqStageProgress::OpeningMove);
}
