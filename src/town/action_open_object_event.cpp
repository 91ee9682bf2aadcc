#include "town/action_open_object_event.h"
#include "framework/game.h"
#include "framework/tutorial.h"
#include "gamedata/town.h"
#include "maps/map_data.h"
#include "progress/save.h"
#include "town/game_map.h"
#include "town/window_open_object.h"

namespace {
constexpr float revealSeconds = 1.5f;
}

void vqActionOpenObjectEvent::initAction(const vqGameDataDeco* building) {
    vqGameMap* town = vqGame::the().getCurrentGameMap();
    if (!building || !town)
        return;
    m_building = building;
    m_elapsed = 0;
    town->hideGameUi();
    town->updateCloudLayer(false);
    vqGameMap::getMapDataRef().updateCloudLayer(building->buildingSetId, false);
    updateEachStep();
}

void vqActionOpenObjectEvent::update(float dt) {
    vqGameMap* town = vqGame::the().getCurrentGameMap();
    if (!m_started || !town)
        return;
    m_elapsed += dt;
    vqMapData& map = vqGameMap::getMapDataRef();
    if (m_elapsed < revealSeconds)
        return map.showOpening(m_building->buildingSetId, m_elapsed / revealSeconds);

    map.updateCloudLayer(m_building->buildingSetId, true);
    if (!m_building->notOpenWindow)
        town->parent()
            ->add(canvas::build<vqWindowOpenObject>(), framework::modalHeight)
            ->initOpenObject({}, m_building, -1, nullptr);
    town->showGameUi(false);       // else when its window goes
    if (m_building->notOpenWindow) // whose end a lesson would wait for
        vqTutorial::the().completeCurrentTutorial("end_see_story", {});
    vqSave::the().saveGame(true);
    leave();
}
