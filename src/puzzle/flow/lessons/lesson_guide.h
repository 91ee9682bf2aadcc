#pragma once
#include "canvas/geometry.h"
#include "puzzle/board/board.h"

namespace canvas {
class Node;
}
class vqLayerPuzzle;
class vqLayerPuzzleLeftUi;
struct vqGameDataTurorial;

namespace puzzle {
class LessonCover;
class LessonHand;

// A lesson on a board. vqTutorial says which row runs; this shows it, lets only its move through, and says when that
// has been made.
class LessonGuide {
public:
    explicit LessonGuide(vqLayerPuzzle& layer);
    void setPanels(vqLayerPuzzleLeftUi& panels) { m_panels = &panels; }
    void start(canvas::Node& itemBadges, canvas::Node& options); // after the intro, if one is due
    void update(float dt);                                       // after the board's step
    void finish();                                               // the stage is decided: it counts as done
    void completeStep();
    std::optional<canvas::Vec2> handsPlace() const; // nothing while it is hidden

    bool takesTouch(Spot cell, canvas::Vec2 point); // the board may have it
    void release();
    void pressBackKey();
    void tapItem(Item::Kind kind);

private:
    using Row = vqGameDataTurorial;
    void tutorialMapCover(bool on);
    void stepAside(); // cover and words, so that the player sees what his move does
    void coverForRow();
    void liftWhatIsTaught(); // of the things beside the board
    void tutorialFinger(bool show);
    void tutorialFingerAction();
    bool doTutorialByTouch(Spot cell, canvas::Vec2 point);
    std::string_view read(const Row& row); // into the board's lesson; answers what is wrong with it
    bool endsWith(const Row& row, Spot cell, canvas::Vec2 point) const;
    void showGauge(float percent);
    void end();

    vqLayerPuzzle& m_layer;
    Board& m_board;
    vqLayerPuzzleLeftUi* m_panels = nullptr;
    canvas::Node *m_itemBadges = nullptr, *m_options = nullptr;
    LessonCover* m_cover = nullptr;
    LessonHand* m_hand = nullptr;
    const Row* m_shown = nullptr;
    bool m_isAside = false;
    canvas::Vec2 m_button;  // where the hand taps
    float m_touchPause = 0; // seconds
    float m_gaugeDemo = 0;  // percent
};
}
