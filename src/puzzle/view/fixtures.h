// What stays where it is for the whole stage: portals, belts, the lines that documents follow, and the arrows where
// pieces don't fall down.
#pragma once
#include "puzzle/view/figures.h"
#include "puzzle/view/look.h"

namespace puzzle {

class Fixtures {
public:
    Fixtures(canvas::Node& board, Figures& figures, const Board& state, const Places& places);
    void play(const Event& event);
    void update(); // each step

private:
    void addPortal(Spot at);
    void addArrow(canvas::Node& board, Spot at);
    void markPairs(canvas::Node& board);
    void addLine(canvas::Node& board, Spot at);
    void addLineEnd(canvas::Node& board, Spot at, const char* name, Side side);
    void pass(Spot portal, const char* state);

    Figures& m_figures;
    const Board& m_board;
    const Places& m_places;
    struct Gate {
        Spot at;
        canvas::Skeleton* figure;
        canvas::Vec2 place;
        bool isPassed = false; // shows a piece that goes through
    };
    std::vector<Gate> m_gates;
    std::vector<canvas::Skeleton*> m_belts;
    std::vector<std::pair<Spot, canvas::Skeleton*>> m_lines; // their straight pieces and corners
};
}
