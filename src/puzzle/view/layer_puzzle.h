// A stage's board in the window: fingers go in; pictures, sounds and news come out.
#pragma once
#include "canvas/node.h"
#include "engine/singleton.h"

namespace puzzle {
class BoardView;
struct Board;
struct Event;
struct Stage;
class SkillCorner;
class StageFlow;
}

class vqLayerPuzzle : public canvas::Layer, public vqSingleton<vqLayerPuzzle> {
public:
    vqLayerPuzzle();
    ~vqLayerPuzzle() override;
    // The map is a file of "puz_map/", without its ending. False: it can't be read.
    bool init(const puzzle::Stage& stage, const std::string& map, uint64_t seed);
    void startFlow(); // intro, goals, verdict and the way back, see stage_flow.h; without it there is only the board
    void addCorner(); // the character and his gauge; the flow adds them itself
    void update(float dt) override;
    void stepBoard();
    void showBoard(); // as it is now, with all that it has told

    puzzle::Board& board() { return *m_board; }
    puzzle::BoardView& view() { return *m_view; }
    puzzle::SkillCorner& corner() { return *m_corner; }
    puzzle::StageFlow* flow() { return m_flow.get(); }
    std::function<void(const puzzle::Event&)> told; // all that the board tells, in order, after its pictures heard it

private:
    bool touchBegan(const canvas::Touch& touch);
    void touchMoved(const canvas::Touch& touch);
    void touchEnded(const canvas::Touch& touch);

    std::unique_ptr<puzzle::Board> m_board;
    puzzle::BoardView* m_view = nullptr;
    int m_finger = -1; // that plays
    std::unique_ptr<puzzle::SkillCorner> m_corner;
    std::unique_ptr<puzzle::StageFlow> m_flow;
};
