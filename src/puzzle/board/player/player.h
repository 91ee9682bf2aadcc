// Plays a board without anybody who looks at it.
#pragma once
#include "puzzle/board/player/inspection.h"
#include "puzzle/board/player/moves.h"
#include "puzzle/board/start_specials.h"
#include <limits>
#include <memory>

namespace puzzle {
double remoteness(const Board& board); // from its goals; less is nearer

// The best of the moves that somebody sees, looking one move ahead. People see some 4 to 10, and tap a full companion.
inline constexpr int everyMove = std::numeric_limits<int>::max();
std::optional<Move> bestMove(const Board& board, Chance& guesses, int sight = everyMove);

class Player {
public:
    Player(const tiled::Map& map, const Stage& stage, uint64_t seed, bool isChecked, const Complain& complain);

    // All answer false when a check failed.
    bool play(const std::vector<Move>& moves, bool printsState); // prints a line for each
    bool playRandomly(int turns); // when it is checked, some of them with a finger that does not wait
    bool playToVerdict(int sight = everyMove);
    int playBonus(); // of a clear, until the last special has fired; answers its coins
    void start(const StartSpecials& specials) { placeStartSpecials(*m_board, specials); }
    void addMoves(int moves) { m_board->progress.movesLeft += moves; }
    bool turn(Move move); // until the board has settled

    std::optional<Move> anyMove();
    const Board& board() const { return *m_board; }
    int turns() const { return m_turns; }
    int timesCompanionActed() const { return m_timesCompanionActed; }
    int stepsWaited() const { return m_stepsWaited; }             // until the board had settled, in all turns
    const std::vector<int>& counted() const { return m_counted; } // for the quests: what, once for each time

private:
    bool hastyTurn(Move move);
    Move anyGesture();
    bool playWhile(const std::function<bool()>& goesOn, const std::function<std::optional<bool>()>& oneTurn);
    void look(); // after each step
    bool settle();
    bool finish(const Progress& before, int coffeeBefore, int gestures);
    bool fail(const std::string& fault);

    std::unique_ptr<Board> m_board;
    uint64_t m_seed;
    bool m_isChecked;
    Complain m_complain;
    Chance m_chance; // chooses moves
    std::vector<Move> m_moves;
    std::string m_drawnMatch; // one that the map brings stays until something breaks
    int m_turns = 0, m_timesCompanionActed = 0, m_stepsWaited = 0;
    std::vector<int> m_counted;
    SafetyWatch m_watch;
    std::string m_disturbed; // of what was set off
};
}
