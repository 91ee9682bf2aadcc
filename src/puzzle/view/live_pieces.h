// Pieces that move while they rest: specials and characters. Each keeps its figure as long as it lives.
#pragma once
#include "puzzle/view/figures.h"
#include "puzzle/view/look.h"

namespace puzzle {
constexpr std::pair<Block, Show> liveBlocks[] = { // all others are painted
    {Block::RowRocket, Show::Rocket},  {Block::ColumnRocket, Show::Rocket},   {Block::Popcorn, Show::Popcorn},
    {Block::ShootingStar, Show::Star}, {Block::MirrorBall, Show::MirrorBall}, {Block::OffWork, Show::Colleague},
    {Block::TrashCan, Show::TrashCan}, {Block::Approval, Show::Approval},     {Block::CoffeeCup, Show::Cup},
    {Block::Helper, Show::Ida}};

class LivePieces {
public:
    LivePieces(Figures& figures, const Places& places)
        : m_figures(figures)
        , m_places(places) {}
    static constexpr bool shows(Block block) {
        return std::ranges::count(liveBlocks, block, &std::pair<Block, Show>::first);
    }

    template<class LookOf> void update(const Board& board, LookOf&& lookAt) { // each step
        for (One& one : m_pieces)
            one.isSeen = false;
        for (const Spot at : board.spots())
            if (shows(board[at].block))
                place(board, at, lookAt(at));
        for (One& one : m_pieces)
            if (one.bornAt)
                placeNewborn(board, one);
        dropUnseen();
    }
    // A new special jumps out of the blocks that have gathered, a moment before the board has it.
    void bear(const Board& board, Spot at, Block special);
    bool isBorn(Spot at) const { return std::ranges::count(m_pieces, at, &One::bornAt); }
    void swell(const Board& board, Spot at); // it fires in a moment
    void pulse(const Board& board, Spot at); // a special calls attention to itself

private:
    struct One {
        uint16_t id;
        Show show;
        canvas::Skeleton* figure;
        bool isSeen = true, isReady = false;
        float age = 0, pulse = 1;     // seconds since it came, and since it was pulsed
        std::array<Role, 2> arrows{}; // of a helper
        Spot bornAt{};                // until the board has it
    };
    void place(const Board& board, Spot at, const Look& look);
    void placeArrows(One& helper, const Look& look);
    void placeNewborn(const Board& board, One& one);
    float sizeOf(const One& one) const;
    One& find(const Board& board, Spot at);
    One& take(const Cell& cell, Show show, Spot at);
    void dropUnseen();

    Figures& m_figures;
    const Places& m_places;
    std::vector<One> m_pieces;
};
}
