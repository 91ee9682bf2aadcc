#include "puzzle/board/player.h"
#include "puzzle/board/rules.h"
#include <charconv>
#include <chrono>

namespace puzzle {
namespace {
constexpr int longestPause = 15 * 60, longest = 300 * 60; // steps without an event, and until the board settles

bool readSpot(const char*& at, const char* end, Spot& spot) {
    int x = -1, y = -1;
    auto read = [&](int& number) {
        const auto [next, error] = std::from_chars(at, end, number);
        at = next;
        return error == std::errc{} && std::abs(number) < 100;
    };
    if (!read(x) || at == end || *at++ != ',' || !read(y))
        return false;
    spot = {x, y};
    return true;
}
}

std::optional<std::vector<Move>> readMoves(std::string_view text) {
    std::vector<Move> moves;
    const char* at = text.data();
    const char* const end = at + text.size();
    while (true) {
        while (at != end && *at == ' ')
            ++at;
        if (at == end)
            return moves;
        Move move;
        if (!readSpot(at, end, move.from) || at == end || *at++ != '>' || !readSpot(at, end, move.to) ||
            (at != end && *at != ' '))
            return {};
        moves.push_back(move);
    }
}

std::string findFault(const Board& board) {
    auto isColoured = [&](Spot at, Spot other) {
        return board[other].isPresent && isColour(board[at].block) && board[at].block == board[other].block;
    };
    for (const Spot at : board.spots()) {
        const Cell& cell = board[at];
        const std::string place = " at " + std::to_string(at.x) + "," + std::to_string(at.y);
        if (cell.state != State::AtRest)
            return (cell.state == State::Moving ? "a moving cell" : "a breaking cell") + place;
        if (cell.goesTo || cell.comesFrom)
            return "a reserved cell" + place;
        if (cell.fuse.kind != Fuse::None || cell.sweepsIn || cell.turnsIn || cell.isTargeted)
            return "a cell that still waits for something" + place;
        const Spot right = next(at, Side::Right), down = next(at, Side::Down);
        if (isColoured(at, right) && isColoured(at, down) && isColoured(at, next(right, Side::Down)))
            return "a square" + place;
        if ((isColoured(at, right) && isColoured(at, next(right, Side::Right))) ||
            (isColoured(at, down) && isColoured(at, next(down, Side::Down))))
            return "a line" + place;
    }
    return {};
}

Player::Player(const tiled::Map& map, const Stage& stage, uint64_t seed, bool isChecked, const Complain& complain)
    : m_board(std::make_unique<Board>())
    , m_seed(seed)
    , m_isChecked(isChecked)
    , m_complain(complain)
    , m_chance(~seed) {
    setUp(*m_board, map, stage, seed, complain);
    m_board->progress.start();
}

bool Player::settle() {
    int pause = 0;
    for (int i = 0; i < longest && pause < longestPause; ++i) {
        step(*m_board);
        pause = m_board->events.count ? 0 : pause + 1;
        m_board->events.count = 0;
        if (m_board->isTurnOver())
            return true;
    }
    m_complain("seed " + std::to_string(m_seed) + " turn " + std::to_string(m_turns) +
               ": the board does not come to rest, " + findFault(*m_board) + " board=" + toText(*m_board));
    return false;
}

bool Player::turn(Move move) {
    Board& board = *m_board;
    const Progress before = board.progress;
    const int taps = move.from == move.to ? 2 : 1;
    board.finger.lastTap = {};
    const bool isMove = std::abs(move.from.x - move.to.x) + std::abs(move.from.y - move.to.y) <= 1;
    for (int i = 0; i < taps && isMove; ++i) {
        press(board, move.from);
        if (move.from != move.to)
            drag(board, float(move.to.x - move.from.x), float(move.to.y - move.from.y));
        release(board, move.to);
    }
    ++m_turns;
    return settle() && (!m_isChecked || check(before));
}

bool Player::check(const Progress& before) {
    const Progress& now = m_board->progress;
    std::string fault = findFault(*m_board);
    const int spent = before.movesLeft - now.movesLeft;
    if (spent < 0 || spent > 1)
        fault = "a turn cost " + std::to_string(spent) + " moves";
    for (size_t i = 0; i < now.done.size(); ++i)
        if (now.done[i] < before.done[i])
            fault = "a goal counter fell";
    if (fault.empty())
        return true;
    m_complain("seed " + std::to_string(m_seed) + " turn " + std::to_string(m_turns) + ": " + fault +
               " board=" + toText(*m_board));
    return false;
}

bool Player::play(const std::vector<Move>& moves) {
    const Board& board = *m_board;
    if (!settle())
        return false;
    std::printf("start board=%s\n", toText(board).c_str());
    for (const Move move : moves) {
        const Progress before = board.progress;
        const int rounds = board.tally.rounds;
        const bool isSound = turn(move);
        const Progress& now = board.progress;
        std::string goals;
        for (size_t i = 1; i < now.done.size(); ++i)
            goals += (i > 1 ? "," : "") + std::to_string(now.done[i]);
        std::printf("%d,%d>%d,%d spent=%d rounds=%d blocks=%d goals=%s board=%s\n", move.from.x, move.from.y, move.to.x,
                    move.to.y, now.movesUsed - before.movesUsed, board.tally.rounds - rounds,
                    now.done[1] - before.done[1], goals.c_str(), toText(board).c_str());
        if (!isSound)
            return false;
    }
    return true;
}

std::optional<Move> Player::anyMove() {
    const Board& board = *m_board;
    std::array<Move, size_t(columns) * rows * 2> moves;
    int count = 0;
    for (const Spot at : board.spots())
        for (const Side side : {Side::Right, Side::Down}) {
            const Spot other = next(at, side);
            if (!isSwappable(board, at, other))
                continue;
            const Block one = board[at].block, two = board[other].block;
            const bool fires = (isSpecial(one) && (one != Block::MirrorBall || isColour(two) || isSpecial(two))) ||
                               (isSpecial(two) && (two != Block::MirrorBall || isColour(one)));
            if (fires || makesMatch(board, at, other))
                moves[size_t(count++)] = m_chance.between(0, 1) ? Move{at, other} : Move{other, at};
        }
    return count ? std::optional(moves[size_t(m_chance.between(0, count - 1))]) : std::nullopt;
}

bool Player::countTurns(int turns) {
    Board& board = *m_board;
    if (!settle())
        return false;
    const auto start = std::chrono::steady_clock::now();
    int played = 0;
    for (int tries = 0; played < turns && tries < 100; ++tries) {
        board.progress.movesLeft = std::numeric_limits<int>::max();
        if (const std::optional<Move> move = anyMove()) {
            if (!turn(*move))
                return false;
            ++played;
            tries = 0;
        } else
            shuffle(board);
    }
    const std::chrono::duration<double> took = std::chrono::steady_clock::now() - start;
    std::printf("%.0f turns a second\n", played / std::max(took.count(), 1e-9));
    return true;
}
}
