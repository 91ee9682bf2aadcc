// Pieces in the air. The board knows when they land and where; their ways are drawn here.
#pragma once
#include "puzzle/view/figures.h"
#include "puzzle/view/look.h"
#include "puzzle/view/stamp.h"

namespace puzzle {

class Flyers {
public:
    Flyers(Figures& figures, const Board& board, const Places& places);
    void start(int slot); // it was launched in this step
    void update();        // each step
    void paint(canvas::Painter& painter) const;
    canvas::Vec2 at(int slot) const { return m_flyers[size_t(slot)].at; }

private:
    struct Flyer {
        canvas::Vec2 at, speed;              // points a step
        float angle = 0, wind = 0, turn = 0; // of a popcorn's spiral, in radians
        float spin = 0;
        Time age = 0;    // as far as it was drawn
        Time homeIn = 0; // from here it flies straight to its target
        canvas::Vec2 turnedAt;
        std::array<canvas::Vec2, 4> trail; // the newest first
        std::array<canvas::Skeleton*, 2> figures{};
        Show show = Show::Spark;
    };
    canvas::Vec2 originOf(const FlyingPiece& piece) const;
    void move(const FlyingPiece& piece, Flyer& flyer, bool bendsUp);
    void circle(const FlyingPiece& piece, Flyer& flyer);
    void land(Flyer& flyer);

    Figures& m_figures;
    const Board& m_board;
    const Places& m_places;
    std::array<Flyer, 32> m_flyers;
    bool m_startsLeft = false; // the next popcorn
    Stamp m_popcorn, m_garbage;
};
}
