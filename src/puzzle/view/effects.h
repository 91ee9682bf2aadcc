// What happens on a board, as it is seen: bursts, blasts and signs.
#pragma once
#include "puzzle/view/live_pieces.h"

namespace puzzle {

class Effects {
public:
    Effects(Figures& figures, LivePieces& live, const Board& board, const Places& places);
    void play(const Event& event);
    void update();                                  // each step
    std::function<void(canvas::Vec2 centre)> shake; // the whole board

    struct Slide { // a block on its way into a new special
        Block block;
        Spot from, to;
        Time start; // by the board's clock
    };
    const std::vector<Slide>& slides() const { return m_slides; }

private:
    void burst(Block colour, Spot at);
    void bearSpecial(Spot at); // where blocks have gathered
    void playBlast(const Event& event);
    void playPopcorn(Show show, Spot at);
    void playRocket(const Event& event, bool isRow, float breadth);
    void playSwap(const Event& event);
    void playReady(Combo combo, Spot at);
    void playLightning(Spot ball, Spot at);
    void playRow(Show show, Spot at); // in front of the pieces of its row
    void markByBall(Block block, Spot at);
    void unmark(Spot at);
    void outline(Spot at, Side side);

    Figures& m_figures;
    LivePieces& m_live;
    const Board& m_board;
    const Places& m_places;
    std::vector<Slide> m_slides;
    struct Lasting { // until something ends it
        Show show;
        canvas::Skeleton* figure;
        Spot at;
        float left; // seconds, of outlines
    };
    std::vector<Lasting> m_lasting;
};
}
