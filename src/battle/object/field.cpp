/*
 * Gives battle code short ways to the running stage and answers questions about screen and deck.
 * The map comes from the game, the registry from the map and the deck from the stage rules, looked
 * up anew on each call, so nothing here goes stale when the stage changes.
 */
#include "battle/object/field.h"
#include "battle/object/app_object_manager.h"
#include "battle/stage/stage_progress_defense.h"
#include "canvas/app.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "framework/game.h"
#include "maps/game_map_stage.h"
#include "progress/save.h"

namespace battle {
namespace {
constexpr float margin = 100; // of the map, around the screen

vqRect<float> screenRectOf(const vqObject& object) {
    const Vec2 place = stageMap().getScreenPosByMapPos(object.getPos());
    // Without a sprite the object counts as a single point at its place.
    return object.getSprite() ? object.getSprite()->getCollisionRect(place, object.scale().x) : squareAround(place, 0);
}
}

vqGameMapStage& stageMap() { return *vqGame::the().getCurrentGameMapStage(); }
vqAppObjectManager& registry() { return stageMap().getAppObjectManager(); }
vqStageProgressDefense& rules() { return vqStageProgressDefense::the(); }
const vqGameDataStageDefense& deck() { return rules().getStageData(); }

CVector2<int> getSpawnDeckTilePosByScreenPos(Vec2 screen) {
    return deck().getDeckTilePos(stageMap().getMapPosByScreenPos(screen));
}

bool isBeyondRightEdge(const vqObject& object) {
    return screenRectOf(object).x1 > canvas::app::window().x + margin * stageMap().scale().x;
}

bool isOutOfScreen(const vqObject& object) {
    const vqRect<float> body = screenRectOf(object);
    // The margin is in map units and shrinks with the map: at scale 0.5 a body is out on the left
    // once its right side is below -50.
    const float slack = margin * stageMap().scale().x;
    return body.x2 < -slack || body.y1 > canvas::app::window().y + slack || isBeyondRightEdge(object);
}

// The casts cut towards zero, so -1.5 becomes -1.
float randomBetween(float low, float high) { return float(vqLib::nextRandom(int(low), int(high))); }

bool isSwitchedOn(int64_t debugSwitch) { return vqSave::the().isShowDebug(debugSwitch); }
void playSound(const std::string& name) { vqGame::the().playSound(name, "wav"); }

void complain(const std::string& aboutTheData) {
    // Asks the game directly, since stageMap() needs a map to be there. Without one nothing
    // remembers earlier complaints, and each is logged.
    vqGameMapStage* map = vqGame::the().getCurrentGameMapStage();
    if (!map || map->getAppObjectManager().isNewComplaint(aboutTheData))
        vqLogger::the().log(vqLogger::Error, aboutTheData);
}
}
