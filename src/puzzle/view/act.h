// One subject of a board's pictures, such as the cats. It hears what the board tells, and looks at it after each step.
#pragma once
#include "puzzle/view/figures.h"
#include "puzzle/view/look.h"

namespace puzzle {
class BoardView;

class Act {
public:
    struct Set { // what all of them play with
        BoardView& view;
        Figures& figures;
        const Board& board;
        const Places& places;
    };
    explicit Act(const Set& set)
        : m_view(set.view)
        , m_figures(set.figures)
        , m_board(set.board)
        , m_places(set.places) {}
    virtual ~Act() = default;

    virtual void prepare() = 0; // what it will need, so that nothing is read while the game runs
    virtual void play(const Event&) {}
    virtual void show() = 0;
    virtual void paint(canvas::Painter&) const {}

protected:
    BoardView& m_view;
    Figures& m_figures;
    const Board& m_board;
    const Places& m_places;
};
}
