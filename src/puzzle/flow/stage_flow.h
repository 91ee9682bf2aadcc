// A puzzle stage from its intro to the way back to the town: all that happens around the board. Each subject is a class
// of its own; this is their order.
#pragma once
#include "canvas/geometry.h"
#include "framework/kit/back_button.h"
#include "puzzle/flow/entry_fee.h"
#include "puzzle/flow/intro.h"
#include "puzzle/flow/leaving.h"
#include "puzzle/flow/lessons/lesson_guide.h"
#include "puzzle/flow/stage_events.h"
#include "puzzle/flow/verdict.h"

class vqLayerPuzzle;

namespace puzzle {
class ClearShow;
class ItemButtons;
class OptionPanel;
class ScoreLabels;
enum class Combo : int8_t;
struct Event;

class StageFlow : public vqBackbuttonAction {
public:
    explicit StageFlow(vqLayerPuzzle& layer);
    void update(float dt); // in place of the board's own step, which it calls while the board may run
    void release(canvas::Vec2 at, Spot cell); // a touch that the board had
    void clickBackbutton() override;
    LessonGuide& guide() { return m_lesson; }
    bool hasBegun() const { return m_intro.isOver(); } // before that the board takes no touch
    const Verdict& verdict() const { return m_verdict; }

private:
    void play(float dt);
    void hear(const Event& event);
    void startPlay();
    void clear();
    void celebrate();
    void goNext(int coins);
    void closeAll(); // that the player has opened
    void clickOption();
    void askToLeave();
    void giveUp();
    void offerMoves();
    std::string whatIsAtStake() const;
    int streakAtStake() const; // 0: none, or one that brings nothing

    // In a challenge.
    void win(int points, canvas::Vec2 at);
    bool hasSeasonEnded() const;
    int pointsOf(Combo combo) const; // shown as the two meet, and won with their move
    void countMove(Combo combo);
    void giveClearBonus();
    void showRanking();

    vqLayerPuzzle& m_layer;
    const Luggage m_luggage;
    Intro m_intro;
    EntryFee m_fee;
    Verdict m_verdict;
    Leaving m_leaving;
    EventReport m_events;
    LessonGuide m_lesson{m_layer};
    ScoreLabels* m_scores;
    ItemButtons* m_items;
    OptionPanel* m_options = nullptr; // after the intro
    ClearShow* m_clearShow = nullptr;
    canvas::Node* m_question; // holds the one whether to leave
    bool m_isHeld = false;    // by the challenge's bonus or ranking
};

// Whoever is killed in a stage keeps what it has brought so far: a challenge's points, and what quests count.
void keepWhatWasPlayed();

// Plays the game's current stage in the parent. One that can't be played is refused, and the player is back in town.
void openStage(canvas::Node& parent);
}
