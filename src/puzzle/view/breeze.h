// Where pieces do not just fall down, a wind shows their ways to a player who waits.
#pragma once
#include "puzzle/view/figures.h"
#include "puzzle/view/look.h"

namespace puzzle {

class Breeze {
public:
    Breeze(Figures& figures, const Board& board, const Places& places)
        : m_figures(figures)
        , m_board(board)
        , m_places(places) {}
    void update(); // each step

private:
    void start();
    void blow();

    Figures& m_figures;
    const Board& m_board;
    const Places& m_places;
    std::vector<Spot> m_gusts; // nowhere: it has died down
    int m_blown = 0;           // cells far
    float m_rest = 0, m_step = 0;
};
}
