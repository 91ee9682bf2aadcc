#pragma once
#include "framework/kit/widgets.h"
#include "puzzle/board/stage.h"

// What frames a board: the backdrop; level, moves and goals on the left; the two items on the right. It only shows.
class vqLayerPuzzleLeftUi : public canvas::Layer {
public:
    struct Setting {
        int stage = 0;
        std::string name;
        const char* difficulty = ""; // a text's key; an ordinary stage has none
        bool isChallenge = false;
        int chapter = 0;
    };
    void initUi(const puzzle::Progress& progress, const Setting& setting); // the progress outlives it
    void update(float dt) override;

    enum Pulse { OffWorkIcon, MovesCounter };
    void iconzoomeffect(Pulse target); // it does so by itself when their numbers change

    enum Side { Goals, Items };
    void lift(Side side, bool on); // above a lesson's cover

    enum Anchor { FirstItem = 7, SecondItem = 8, LeftPanel = 20 }; // of the items: their slots among the assets
    static canvas::Vec2 getUIPos(int anchor);
    static float getLeftAdjX(); // what wide windows leave free at their edges
    static float getRightAdjX() { return getLeftAdjX(); }
    static bool isItemOpen(int anchor, int stage);

private:
    struct GoalRow {
        puzzle::Goal goal = puzzle::Goal::None;
        int shown = -1;
    };
    void addBackdrop(const char* file);
    void addItems(int stage);
    void addGoalWithIcon(int row);
    void addGoalWithName(int row);
    void updateProgressInfo();
    void showMoves();
    void showGoal(int row);
    void swell(int row);
    float iconSize(int row) const;
    void endPulse();

    const puzzle::Progress* m_progress = nullptr;
    framework::Widgets m_left;
    canvas::Node* m_right = nullptr;
    std::array<GoalRow, 3> m_goals;
    int m_shownMoves = -1, m_shownScore = -1;
    canvas::Node* m_pulsing = nullptr;
    bool m_warns = false; // the moves are few
    float m_pulseTime = 0, m_pulseRate = 0, m_restingSize = 1;
};
