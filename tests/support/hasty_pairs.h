// Somebody in a hurry on boards full of specials: pair after pair, also while blocks fall.
#pragma once
#include "puzzle/board/rules.h"
#include "random_maps.h"

namespace boards {
struct Haste {
    int pairs = 0;     // begun while blocks fell or burst
    std::string fault; // empty: each board came to rest, and nothing that was set off was disturbed
};

class HastyPairs {
public:
    explicit HastyPairs(uint64_t seed)
        : m_chance(seed) {
        const bool isOpen = seed % 4;
        puzzle::setUp(m_board, isOpen ? openMap() : randomMap(m_chance), anyStage(seed, m_chance), seed, [](auto&) {});
    }

    Haste play() {
        constexpr int rounds = 4, gestures = 15, longestGap = 50; // steps
        for (int round = 0; round < rounds && comesToRest(); ++round) {
            sowSpecials();
            for (int i = 0; i < gestures; ++i) {
                gesture();
                for (int steps = m_chance.between(1, longestGap); steps > 0; --steps)
                    step();
            }
        }
        if (m_haste.fault.empty() && !comesToRest())
            m_haste.fault = "stands still: " + puzzle::findFault(m_board) + " board=" + toText(m_board);
        return m_haste;
    }

private:
    void step() {
        puzzle::step(m_board);
        m_board.events.count = 0;
        if (m_haste.fault.empty())
            m_haste.fault = m_watch.look(m_board);
    }
    bool comesToRest() {
        for (int longest = 300 * 60; longest > 0 && !m_board.isTurnOver(); --longest)
            step();
        return m_board.isTurnOver();
    }

    void sowSpecials() {
        using enum puzzle::Block;
        constexpr std::array kinds = {RowRocket, ColumnRocket, Popcorn, ShootingStar, MirrorBall, MirrorBall, Helper};
        m_board.progress.movesLeft = 1000;
        for (const puzzle::Spot at : m_board.spots())
            if (isColour(m_board[at].block) && m_chance.between(0, 9) < 4)
                m_board.put(at, kinds[size_t(m_chance.between(0, int(kinds.size()) - 1))]);
    }

    // Mostly a pair. Else a tap, a swipe, the companion, or an item.
    void gesture() {
        using puzzle::Move;
        const auto spots = m_board.spots();
        const puzzle::Spot at = spots[size_t(m_chance.between(0, int(spots.size()) - 1))];
        const int drawn = m_chance.between(0, 99);
        if (drawn < 70)
            swapPair();
        else if (drawn < 95)
            make(m_board, {at, drawn < 85 ? at : next(at, puzzle::Side(drawn % 4))});
        else
            make(m_board, {.from = at,
                           .to = {},
                           .kind = drawn < 97   ? Move::Skill
                                   : drawn < 99 ? Move::Hammer
                                                : Move::Buddy});
    }

    void swapPair() {
        m_pairs.clear();
        for (const puzzle::Spot at : m_board.spots())
            for (const puzzle::Side side : puzzle::allSides)
                if (const puzzle::Spot to = next(at, side);
                    isSwappable(m_board, at, to) &&
                    comboOf(m_board[at].block, m_board[to].block) != puzzle::Combo::None)
                    m_pairs.push_back({at, to});
        if (m_pairs.empty())
            return;
        make(m_board, m_pairs[size_t(m_chance.between(0, int(m_pairs.size()) - 1))]);
        const bool isInTheAir = m_board.turn.isFalling || m_board.turn.isBreaking;
        m_haste.pairs += isInTheAir && m_board.swap.phase == puzzle::Swap::There;
    }

    puzzle::Chance m_chance;
    puzzle::Board m_board;
    puzzle::SafetyWatch m_watch;
    std::vector<puzzle::Move> m_pairs;
    Haste m_haste;
};
}
