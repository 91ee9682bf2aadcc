#include "battle/stage/window_select_spawn_unit.h"
#include "battle/object/effects.h"
#include "battle/object/field.h"
#include "battle/stage/game_ui_stage_defense.h"
#include "battle/stage/layer_unit_list_for_spawn.h"
#include "battle/stage/layer_unit_spawn.h"
#include "battle/stage/ribbon.h"
#include "battle/stage/stage_progress_defense.h"
#include "canvas/app.h"
#include "canvas/rehearsal.h"
#include "engine/logger.h"
#include "engine/menu_item.h"
#include "engine/resource_manager.h"
#include "engine/screen_metrics.h"
#include "framework/kit/buttons.h"
#include "framework/scenes/state_game.h"
#include "gamedata/string_table.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Counter = 100, Description };
constexpr auto look =
    table(board("ui/Chr_Select_Panel.png"), label("", 44, battle::onRibbon).at(798, 910).fit(560).as(Counter),
          label("msg_battle_rules", 29, {{255, 240, 214}}).left().wrap(1016).fit(0, 120).at(92, 248).as(Description));
constexpr int backButton = 1, startButton = 5; // see makeNormalButton

void fillFreePlaces(int largest) {
    std::multimap<int, int64_t> volunteers; // by their place in line
    for (const int64_t employee :
         player().getGameProgressDataInventoryUniqueListByDataType(vqGameProgressDataCommon::Employee))
        if (const vqGameDataUnit* unit = vqEmployeeCardData{employee}.getGameDataUnit();
            unit && unit->weapon.weaponKind != vqGameObjectSkillData::NoWeapon && !player().isEquippedUnit(employee))
            volunteers.emplace(unit->sortOrder, employee);
    for (const auto& [place, employee] : volunteers)
        if (player().getEquippedUnitSize() < largest)
            player().equipUnit(employee, -1);
}

// Who isn't hired would hold a place that no card could free, and there may be room for fewer than in the last battle.
// Where there is room for more, they come along: who goes straight on to the start must have a fair chance.
void fitTeam(int largest) {
    int places = 0;
    for (const auto team = player().equippedDefenseUnit; const int64_t employee : team) {
        const bool isHired = vqEmployeeCardData{employee}.getGameDataUnit();
        if (employee >= 0 && !isHired)
            battle::complain("the saved team names " + std::to_string(employee) + ", who is not hired");
        if (employee >= 0 && (!isHired || ++places > largest))
            player().unequpeUnit(employee);
    }
    fillFreePlaces(largest);
    if (vqLayerUnitSpawn* bar = vqLayerUnitSpawn::ifAny())
        bar->updateUnitSpawnButtons();
}

void preloadTeam() { // the finger that drags somebody out must not wait for his picture
    for (const int64_t employee : player().equippedDefenseUnit)
        if (const vqGameDataUnit* unit = vqEmployeeCardData{employee}.getGameDataUnit(); unit && unit->isSpine)
            preloadFigure(unit->spriteId + ".json", unit->atlas + ".atlas");
}

const ListedWindow listed("battle team", [](Node* parent) {
    vqResourceManager::the().loadResourceFile("main_res.xml"); // for its buttons
    vqWindowSelectSpawnUnit::make(parent, modalHeight);
});
}

vqWindowSelectSpawnUnit* vqWindowSelectSpawnUnit::make(Node* parent, int z) {
    vqWindowSelectSpawnUnit* window = parent->add(build<vqWindowSelectSpawnUnit>(), z);
    window->initWindowSelectSpawnUnit();
    return window;
}

vqWindowSelectSpawnUnit::~vqWindowSelectSpawnUnit() {
    if (m_rules)
        m_rules->removeStageProgressState(vqStageProgress::DeployWindow);
}

void vqWindowSelectSpawnUnit::initWindowSelectSpawnUnit() {
    if ((m_rules = vqStageProgressDefense::ifAny())) {
        m_rules->addStageProgressState(vqStageProgress::DeployWindow);
        m_largestTeam = m_rules->getStageData().maxJoinEmployee;
    }
    battle::loadSprites();
    if (m_rules)
        fitTeam(m_largestTeam);
    lay(look);
    dim(0); // the bosses show their works beside it
    board()->setPosition({761 * getGameUiScale(), app::window().y / 2});
    createCommonFrameScaleAction(board(), getGameUiScale());
    m_list = addCardList<vqLayerUnitListForSpawn>(board(), {96, 334, 1006, 450}, this);
    m_list->initUnitListForSpawn(m_largestTeam);

    Menu* menu = board()->add(build<Menu>(), 1000);
    addButton(*menu, BackToTown, backButton, 404);
    m_start = addButton(*menu, Start, startButton, 734);
    update(0);
    updateEachStep();
}

Button* vqWindowSelectSpawnUnit::addButton(Menu& menu, int number, int type, float x) {
    Button* button = makeMenu(&menu, makeNormalButton(type), nullptr, makeNormalButton(type, true), number, {x, 105},
                              [this, number](Button&) { clicked(number); });
    button->setAnchor({0.5f, 0.5f});
    return button;
}

bool vqWindowSelectSpawnUnit::isCanStartStage() const {
    const int team = player().getEquippedUnitSize();
    return team >= 1 && team <= m_largestTeam;
}

void vqWindowSelectSpawnUnit::update(float) {
    const int team = player().getEquippedUnitSize();
    if (std::exchange(m_shownTeam, team) == team)
        return;
    widgets.setText(Counter, formatText("%s (%d/%d)", {textOf("msg_15"), team, m_largestTeam}));
    m_start->setEnabled(isCanStartStage());
}

void vqWindowSelectSpawnUnit::selectInventory(vqCommonScrollViewCardList*, int index, bool byTouch, Vec2) {
    const vqGameDataUnit* unit = vqEmployeeCardData{m_list->getUniqueIndexByInventoryIndex(index)}.getGameDataUnit();
    if (!byTouch || !unit)
        return;
    tabSound();
    widgets.setText(Description, unit->getDescForDefense());
}

void vqWindowSelectSpawnUnit::clicked(int number) {
    vqLogger::the().log(vqLogger::Debug, "vqWindowSelectSpawnUnit::menuCallback click=%d", number);
    tabSound();
    if (!m_rules)
        return leave();
    if (number == BackToTown)
        return vqActionChangeToMainMap::initAction(parent());
    vqGameUiStageDefense::the().setVisibleStageUi(true);
    m_rules->removeWorkListForStartStart();
    preloadTeam();
    leave();
}
