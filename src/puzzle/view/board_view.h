// The pictures of a board. They read it and hear what happens; they never change it.
#pragma once
#include "puzzle/view/act.h"
#include "puzzle/view/breeze.h"
#include "puzzle/view/effects.h"
#include "puzzle/view/fixtures.h"
#include "puzzle/view/flyers.h"
#include "puzzle/view/stamp.h"

namespace puzzle {
class CutIn;

class BoardView : public canvas::Node {
public:
    bool init(const Board& board, const Places& places, canvas::Node& over); // see Grounds
    const Places& places() const { return m_places; }

    void play(const Event& event); // all that a step told, in order
    void show();                   // then once, after each step

    const Flyers& flyers() const { return *m_flyers; } // spare
    Look lookAt(Spot at) const { return lookOf(*m_board, m_places, at, m_acting); }

    void hold(const Grip& grip); // the finger leans a piece to a side
    void touch() { m_isTouched = true; }
    void letGo() { m_isHeld = m_isTouched = false; }
    void pulse(Spot at) { m_live->pulse(*m_board, at); } // a new special calls attention to itself
    bool liftShade();                                    // of an item at work; false: there is none

private:
    using Paint = std::function<void(canvas::Painter&)>;
    class Sheet; // a part of the board with its own depth
    void addSheet(int z, Paint paint);
    template<class Kind> Kind* addAct(std::optional<int> paintsAt = {});
    void paintGround(canvas::Painter& painter) const;
    void paintBuried(canvas::Painter& painter) const;
    void paintCovers(canvas::Painter& painter) const;
    void paintWalls(canvas::Painter& painter) const;
    void paintNewcomers(canvas::Painter& painter) const;
    void paintRow(canvas::Painter& painter, int row) const;
    void paintAbove(canvas::Painter& painter, Look::Order order) const;
    void paintSlides(canvas::Painter& painter) const;
    void paintLocks(canvas::Painter& painter) const;
    void findWays();
    void paintWays(canvas::Painter& painter) const;
    void paintFlyers(canvas::Painter& painter) const { m_flyers->paint(painter); }
    void loadPictures();
    void prepareFigures();
    struct Swapped { // a piece of the last swap, and how far from its cell it is
        Grip lean;
        uint16_t id = 0;
    };
    Swapped swapped(Spot at) const;
    void relaxGrip();
    void showNotice();
    void placeCursor();

    const Board* m_board = nullptr;
    Places m_places{{}, 1};
    Grounds m_grounds;
    std::optional<Figures> m_figures;
    std::optional<LivePieces> m_live;
    std::optional<Effects> m_effects;
    std::optional<Flyers> m_flyers;
    std::optional<Fixtures> m_fixtures;
    std::optional<Breeze> m_breeze;
    std::vector<std::unique_ptr<Act>> m_acts;
    CutIn* m_cutIn = nullptr;
    canvas::Skeleton* m_cursor = nullptr;
    canvas::Weak<canvas::Node> m_notice; // no move is left
    canvas::RippleNode* m_pieces = nullptr;
    Acting m_acting;
    bool m_isHeld = false, m_isTouched = false;
    Swapped m_dragged, m_partner;

    std::array<Stamp, blockCount> m_blocks; // those without a picture move
    std::array<Stamp, 4> m_ground;
    std::vector<Spot> m_rim;       // cells whose lower layers can be seen
    std::array<Stamp, 2> m_buried; // small and large
    std::array<Stamp, 3> m_bundles;
    std::array<Stamp, 2> m_locks;
    Stamp m_turf, m_wallRight, m_wallDown, m_way;
    std::vector<std::pair<Spot, Side>> m_ways; // of belts, and of pieces that don't just fall
};
}
