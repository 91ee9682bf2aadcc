#include "puzzle/flow/leaving.h"
#include "engine/measuring.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/scenes/state_game.h"
#include "framework/stage_requests.h"
#include "framework/tutorial.h"

namespace puzzle {
void Leaving::goMain() {
    if (m_step == No)
        m_step = Asked;
}

void Leaving::quit(bool isClear, bool recommends) {
    if (m_step == Gone)
        return;
    vqGame& game = vqGame::the();
    if (!isClear && !game.challenge().run.isOn()) {
        vqTutorial::the().setForceClearPuzzleTutorial(game.getCurrentStageIndex(), false);
        vqTutorial::the().abandon();
        if (recommends)
            game.checkAndSetShowRecommendPuzzlePopup(game.getCurrentStageIndex());
    }
    checkMemory("vqLayerPuzzle::doQuit() -> vqActionChangeToMainMap");
    m_step = Gone;
    vqActionChangeToMainMap::initAction();
}

bool Leaving::update(bool isClear) {
    using Requests = framework::StageRequests;
    Requests::Quit& request = vqGame::the().stageRequests().quitToMap;
    if (m_step == Asked)
        m_step = Due;
    else if (m_step == Due) {
        checkMemory("vqLayerPuzzle::update() m_isNextGoMain");
        m_step = Gone;
        vqActionChangeToMainMap::initAction();
    } else if (m_step == No && request == Requests::ToTown) {
        checkMemory("vqLayerPuzzle::update() vqGame::getSingletonPtr()->quitToMap");
        request = Requests::Stays;
        quit(isClear, false);
    }
    return m_step != No;
}
}
