// The lessons: rows of tutorial.csv, of which at most one runs. It says what is shown, and which buttons may answer.
#pragma once
#include "canvas/node.h"
#include "engine/singleton.h"
#include "framework/talk_window_listener.h"

struct vqGameDataTurorial;

namespace lesson {
enum Place { Town = 1, Board };
enum DebugSwitch : int64_t { NoneInTown = 0x8000000, NoneOnBoards = 0x10000000, NoneAtAll = NoneInTown | NoneOnBoards };

// The rows that the code knows.
enum Row {
    None = -1,
    OpeningStory = 1000,
    FirstStage = 1001,
    StoryButton = 1003,
};
}

inline bool g_isStoryOpenning = false; // spare; a lesson has started a story

class vqLayerTutorialPopupWindowListener {
public:
    virtual void touchPopupWindow(bool touchPass) = 0;

protected:
    virtual ~vqLayerTutorialPopupWindowListener() = default;
};

class vqTutorial : public vqSingleton<vqTutorial>,
                   public vqLayerTalkWindowListener,
                   public vqLayerTutorialPopupWindowListener {
public:
    using Row = vqGameDataTurorial;
    using Params = std::vector<std::string>;

    // The target is the town's map or the board's layer. A step ends unrecorded when that leaves the screen.
    bool checkAndShowTutorial(canvas::Node* target, int place); // true: one has started
    bool isMatchTutorial(const Row* row, int place) const;
    void startTutorial(const Row* row, canvas::Node* target);
    bool completeCurrentTutorial(const std::string& event, const Params& params); // true: one follows
    void abandon();                                                               // it ends, and is not recorded
    void abandonFaulty(std::string_view fault);                                   // the same, with a line in the log

    static bool isRunning() { // false where there is no game, as in tools
        const vqTutorial* tutorial = ifAny();
        return tutorial && tutorial->isTutorialMode();
    }
    bool isTutorialMode() const { return m_step >= 0; }
    void setTutorialMode(bool on) { m_step = on ? 0 : lesson::None; } // a step without a row
    int getCurrentTutorialIndex() const { return m_step; }
    const Row* getCurrentGameDataTutorial() const;
    void forceSetCurrentTutorial(int step) { m_step = step; } // spare

    // The buttons that the running step lets answer; with none named, all may.
    bool isOpenedButton(const std::string& name, bool exclusive) const;
    bool isOnlyOpenedButton(const std::string& name) const { return isTutorialMode() && m_openButtons == Params{name}; }
    bool isExistCurrentOpenButton() const { return !m_openButtons.empty(); }
    void addCurrentOpenButton(std::string name);
    void clearCurrentButtonList();

    bool isForceTutorialStory() const; // the first chapter leads the player by the hand
    bool isForceTutorialStoryNeedShowFinger() const { return false; }
    bool isTutorialStory(int story, bool onlyUncompleted) const; // a lesson belongs to it; -1: to any open one
    bool isTutorialStage(int stage) const;
    void setForceClearPuzzleTutorial(int stage, bool done);
    void rewindPuzzleTutorial(int stage); // one that was left half done begins anew, as its board does

    canvas::Ptr<canvas::Node> makeArrowSprite() const;  // it points down
    canvas::Ptr<canvas::Node> makeFingerSprite() const; // spare
    void removeTutorialLayer();                         // dim, arrow and the copy of the story's card
    void hideWords();                                   // for the rest of the step; Ada stays

    void endTalk(int) override { completeCurrentTutorial("end_talk_window", {}); }
    void touchPopupWindow(bool) override { completeCurrentTutorial("touch_npc_popup", {}); }
    void touchLiftedButton(); // one that a step only shows: it is a touch like any other

private:
    class Watch;
    bool isCompleteTutotial(const Row& row, const std::string& event, const Params& params);
    bool isClickComplete(const Row& row, const Params& params);
    std::string_view findFault(const Row& row) const; // why nothing could end it
    bool pointsAtMainScreen(const Row& row) const;
    void record(const Row& row);
    bool startNext(int step);
    void endStep();
    void goToStage(const Row& row);

    // What a step puts on the screen, in tutorial_screen.cpp
    canvas::Node* screen() const;
    void waitForClick(const std::string& button);
    void waitForTouch(const Row& row);
    void createTalkWindow(const Row& row);
    void createPopupWindow(const Row& row);
    void closeMessage();

    int m_step = lesson::None;
    int m_place = lesson::Town;
    bool m_hasStartedAny = false; // in this run
    std::vector<int> m_chain;     // the steps since the last check
    Params m_openButtons;
    canvas::Weak<canvas::Node> m_target, m_watch, m_message, m_veil, m_arrow, m_card;
};
