#include "battle/object/field.h"
#include "battle/object/app_object_manager.h"
#include "battle/stage/stage_progress_defense.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "framework/game.h"
#include "maps/game_map_stage.h"
#include "progress/save.h"

namespace battle {

vqGameMapStage& stageMap() { return *vqGame::the().getCurrentGameMapStage(); }
vqAppObjectManager& registry() { return stageMap().getAppObjectManager(); }
vqStageProgressDefense& rules() { return vqStageProgressDefense::the(); }
const vqGameDataStageDefense& deck() { return rules().getStageData(); }

float randomBetween(float low, float high) { return float(vqLib::nextRandom(int(low), int(high))); }

bool isSwitchedOn(int64_t debugSwitch) { return vqSave::the().isShowDebug(debugSwitch); }
void playSound(const std::string& name) { vqGame::the().playSound(name, "wav"); }

void complain(const std::string& aboutTheData) {
    vqGameMapStage* map = vqGame::the().getCurrentGameMapStage();
    if (!map || map->getAppObjectManager().isNewComplaint(aboutTheData))
        vqLogger::the().log(vqLogger::Error, aboutTheData);
}
}
