// What the rules of every stage have in common: it is cleared or failed once, and its end comes a second later. The
// clock stands while a window covers the stage.
#pragma once
#include "canvas/node.h"

class vqStageProgress : public canvas::Node {
public:
    enum Pause { DeployWindow = 1, OpeningMove = 2, Webtoon = 4, Question = 8 };

    virtual void initStage();
    virtual void timeStop(float seconds) { m_timeStop = seconds; }
    virtual void updateStageProgressMain(float dt); // each step
    virtual void stageClear();
    virtual void stageFail();
    void update(float dt) override { updateStageProgressMain(dt); }

    // What the result tells beside the verdict, in the player's language.
    virtual std::string getVerdict() const { return ""; }

    bool isEndStage() const { return m_ended; }
    bool isCleared() const { return m_cleared; }
    bool isFirstPlay() const { return m_firstPlay; }
    void setFirstPlay(bool on) { m_firstPlay = on; }
    bool isCinemaScene() const { return m_cinema; }
    void setCinemaScene(bool on) { m_cinema = on; } // spare
    bool isTutorialMode() const { return m_tutorial; }
    void setTutorialMode(bool on) { m_tutorial = on; }
    bool isStageEventMode() const { return m_tutorial || m_cinema; }
    bool isStopStageMode() const { return isStateProgressStage(DeployWindow | OpeningMove | Webtoon | Question); }
    bool isStateProgressStage(int pauses) const { return m_pauses & pauses; }
    void addStageProgressState(int pauses) { m_pauses |= pauses; }
    void removeStageProgressState(int pauses) { m_pauses &= ~pauses; }
    int getStateProgressState() const { return m_pauses; } // spare
    float getPlayTime() const { return m_playTime; }

protected:
    virtual void stageClearAction() = 0; // at once
    virtual void stageFailAction() = 0;
    virtual void endStageAction() = 0; // a second later, once
    virtual void doEndTimeStop() = 0;
    virtual void updateStageProgress(float dt) { m_playTime += dt; } // called by rules that count their time
    virtual void updateTimeStop(float dt);
    void updateEndStage(float dt);

private:
    bool end(bool cleared); // false: it had ended before

    bool m_cinema = false, m_tutorial = false, m_cleared = false, m_ended = false, m_firstPlay = true;
    int m_pauses = 0;
    float m_endDelay = -1, m_timeStop = -1, m_playTime = 0; // in seconds; below 0: not running
};
