#include "framework/scenes/layer_start_stage.h"
#include "canvas/app.h"
#include "canvas/picture.h"
#include "engine/bgm.h"
#include "engine/measuring.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/scenes/layer_loading.h"
#include "framework/scenes/state_stage.h"

using namespace canvas;

void vqLayerStartStage::startStage() {
    listen(everyFinger());
    m_loading = add(build<vqLayerLoading>());
    updateEachStep();
}

void vqLayerStartStage::update(float) {
    if (++m_frame == 1) {
        checkMemory("vqLayerStartStage 1");
        textures::dropUnused();
        checkMemory("vqLayerStartStage 3");
    }
    if (m_frame != 3)
        return;
    Ptr<Scene> stage = vqStateStage::createScene();
    if (m_loading) { // it fades over the stage
        m_loading->setEndLoading();
        stage->add(Ptr<vqLayerLoading>(m_loading.get()), framework::loadingHeight);
    }
    app::show(std::move(stage));
    vqBGM::the().stop();
    vqBGM::the().play(vqGame::the().challenge().run.isOn() ? "sound/BGM_KingOfPuzzle.mp3"
                                                           : "sound/BGM_WorkLifeBallance.mp3");
}
