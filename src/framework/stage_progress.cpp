#include "framework/stage_progress.h"

void vqStageProgress::initStage() {
    m_firstPlay = true;
    m_playTime = 0;
    updateEachStep();
}

bool vqStageProgress::end(bool cleared) {
    if (m_ended)
        return false;
    m_ended = true;
    m_cleared = cleared;
    m_endDelay = 1;
    return true;
}

void vqStageProgress::stageClear() {
    if (end(true))
        stageClearAction();
}

void vqStageProgress::stageFail() {
    if (end(false))
        stageFailAction();
}

void vqStageProgress::updateStageProgressMain(float dt) {
    if (isStageEventMode() || isStopStageMode())
        return;
    if (m_ended)
        updateEndStage(dt);
    else
        updateTimeStop(dt);
}

void vqStageProgress::updateEndStage(float dt) {
    if (m_endDelay < 0 || (m_endDelay -= dt) > 0)
        return;
    m_endDelay = -1;
    endStageAction();
}

void vqStageProgress::updateTimeStop(float dt) {
    if (m_timeStop < 0 || (m_timeStop -= dt) > 0)
        return;
    m_timeStop = -1; // before the call, which may stop the time anew
    doEndTimeStop();
}
