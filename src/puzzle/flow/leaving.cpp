#include "puzzle/flow/leaving.h"
#include "engine/measuring.h"
#include "framework/game.h"
#include "framework/scenes/state_game.h"
#include "framework/tutorial.h"
#include "puzzle/board/stage.h"

namespace puzzle {
void Leaving::goMain() {
    if (m_step == No)
        m_step = Asked;
}

void Leaving::quit(const Stage& lost, Advice advice) {
    if (m_step == Gone)
        return;
    if (!lost.isChallenge) {
        vqTutorial::the().setForceClearPuzzleTutorial(lost.index, false);
        vqTutorial::the().abandon();
        if (advice == Advice::WhereDue)
            vqGame::the().checkAndSetShowRecommendPuzzlePopup(lost.index);
    }
    checkMemory("vqLayerPuzzle::doQuit() -> vqActionChangeToMainMap");
    m_step = Gone;
    vqActionChangeToMainMap::initAction();
}

bool Leaving::update() {
    if (m_step == Asked)
        m_step = Due;
    else if (m_step == Due) {
        checkMemory("vqLayerPuzzle::update() m_isNextGoMain");
        m_step = Gone;
        vqActionChangeToMainMap::initAction();
    }
    return m_step != No;
}
}
