/*
 * Plays turns on a board it owns and, if asked, checks each. A turn copies the progress, makes the
 * move and goes to finish, which steps the board until it rests and then compares it with that
 * copy. look sees the board after each of these steps and gathers what happened on the way. play
 * takes its moves from a list; playRandomly and playToVerdict choose them and share playWhile, the
 * latter by trying moves on copies of the board.
 */
#include "puzzle/board/player/player.h"
#include "puzzle/board/clear_bonus.h"
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
bool isCompanionActing(Character character, const Event& event) {
    const bool comesToTheBoard = character == Character::Cross || character == Character::Hit;
    return event.kind == (waitsForTap(character) ? Event::SkillFired
                          : comesToTheBoard      ? Event::HelperActs
                                                 : Event::SkillTriggered);
}

std::optional<int> stepsToRest(Board& board, const auto& look) { // none if it never comes
    constexpr int longestPause = 15 * 60, longest = 300 * 60;    // steps without an event, and until the board settles
    // Gives up after 900 steps in a row without an event, or after 18000 in all. look has to come
    // before the exchange, which empties the events.
    for (int i = 1, pause = 0; i <= longest && pause < longestPause; ++i) {
        step(board);
        look();
        pause = std::exchange(board.events.count, 0) ? 0 : pause + 1;
        if (board.isTurnOver())
            return i;
    }
    return {};
}
}

Player::Player(const tiled::Map& map, const Stage& stage, uint64_t seed, bool isChecked, const Complain& complain)
    : m_board(std::make_unique<Board>())
    , m_seed(seed)
    , m_isChecked(isChecked)
    , m_complain(complain)
    , m_chance(~seed) {
    setUp(*m_board, map, stage, seed, complain);
    m_board->progress.start();
    if (isChecked)
        m_drawnMatch = findFault(*m_board);
}

// --- one turn ---

bool Player::fail(const std::string& fault) {
    // Answers false so that a check can return it. finish counts the turn before it checks, so a
    // fault in the first turn is told as turn 1 and one before it as turn 0.
    m_complain("seed " + std::to_string(m_seed) + " turn " + std::to_string(m_turns) + ": " + fault +
               " board=" + toText(*m_board));
    return false;
}

void Player::look() {
    for (const Event& event : m_board->events) {
        m_timesCompanionActed += isCompanionActing(m_board->stage.character, event);
        if (event.kind == Event::Quest)
            m_counted.push_back(event.value);
    }
    // The first disturbance is kept and the watch then rests; as nothing empties m_disturbed,
    // settle fails from there on.
    if (m_isChecked && m_disturbed.empty())
        m_disturbed = m_watch.look(*m_board);
}

bool Player::settle() {
    const std::optional<int> steps = stepsToRest(*m_board, [this] { look(); });
    if (!steps)
        return fail("the board does not come to rest, " + findFault(*m_board));
    m_stepsWaited += *steps;
    return m_disturbed.empty() || fail(m_disturbed);
}

bool Player::finish(const Progress& before, int coffeeBefore, int gestures) {
    ++m_turns;
    if (!settle())
        return false;
    if (!m_isChecked)
        return true;
    const Progress& now = m_board->progress;
    // A turn may cost from nothing up to one move for each gesture: going from 20 to 18 passes for
    // a hasty turn of 6 gestures and fails for a plain one.
    if (const int spent = before.movesLeft - now.movesLeft; spent < 0 || spent > gestures)
        return fail("a turn cost " + std::to_string(spent) + " moves");
    if (!std::ranges::equal(now.done, before.done, std::greater_equal()))
        return fail("a goal counter fell");
    // With 2 to spare before, one new spill and a goal grown by 2 leave 1, which fails; having
    // more to spare than before passes.
    if (spareCoffee(*m_board) < coffeeBefore)
        return fail("the coffee goal grew by more than the coffee");
    const std::string fault = findFault(*m_board);
    // The match that the map brought is let through only at the same cell and while no round has
    // been counted.
    return fault.empty() || (!m_board->tally.rounds && fault == m_drawnMatch) || fail(fault);
}

bool Player::turn(Move move) {
    const Progress before = m_board->progress;
    const int coffee = m_isChecked ? spareCoffee(*m_board) : 0;
    make(*m_board, move);
    return finish(before, coffee, 1);
}

int Player::playBonus() {
    Board& board = *m_board;
    // The events are emptied unread, so nothing in the bonus counts for the quests or the
    // companion.
    const auto goOn = [&] {
        step(board);
        board.events.count = 0;
    };
    ClearBonus bonus;
    board.isOver = true;
    bonus.mark(board);
    while (!bonus.turn(board))
        goOn();
    for (Candidates paying; !bonus.fire(board, paying);)
        goOn();
    board.isOver = false;
    return bonus.coins(board);
}

bool Player::hastyTurn(Move move) {
    constexpr int gestures = 6, longestGap = 40; // steps
    const Progress before = m_board->progress;
    const int coffee = spareCoffee(*m_board);
    for (int i = 0; i < gestures; ++i) {
        // Only the first gesture is the chosen move; the others come while the board may still be
        // moving, and finish lets each of the 6 cost a move.
        make(*m_board, i ? anyGesture() : move);
        for (int steps = m_chance.between(1, longestGap); steps > 0; --steps) {
            step(*m_board);
            look();
            m_board->events.count = 0;
        }
    }
    return finish(before, coffee, gestures);
}

// --- which move ---

std::optional<Move> Player::anyMove() {
    constexpr int itemEvery = 25; // turns
    const std::span<const Spot> spots = m_board->spots();
    listMoves(*m_board, m_moves);
    if (m_moves.empty())
        return {};
    if (!m_chance.between(0, itemEvery - 1))
        return Move{.from = spots[size_t(m_chance.between(0, int(spots.size()) - 1))],
                    .kind = m_chance.between(0, 1) ? Move::Hammer : Move::Buddy};
    Move move = m_moves[size_t(m_chance.between(0, int(m_moves.size()) - 1))];
    // listMoves gives each pair in one direction; this makes both equally likely. A double tap
    // stays the same.
    if (m_chance.between(0, 1))
        std::swap(move.from, move.to);
    return move;
}

Move Player::anyGesture() { // every second one a blind swipe
    if (const std::optional<Move> move = anyMove(); move && m_chance.between(0, 1))
        return *move;
    const std::span<const Spot> spots = m_board->spots();
    const Spot from = spots[size_t(m_chance.between(0, int(spots.size()) - 1))];
    return {from, next(from, Side(m_chance.between(0, 3)))};
}

namespace {
std::vector<Move> movesSeen(const Board& board, Chance& guesses, int sight) {
    std::vector<Move> moves;
    listMoves(board, moves);
    const int count = int(moves.size());
    if (sight >= count)
        return moves;
    if (board.armedSkills)
        return {{.kind = Move::Skill}};
    // A partial shuffle: with sight 4 of 12 moves the first four become a random choice, and of
    // the other eight only those that start on a helper stay. So the result can be longer than
    // sight.
    for (int i = 0; i < sight; ++i)
        std::swap(moves[size_t(i)], moves[size_t(guesses.between(i, count - 1))]);
    const auto isHidden = [&](Move move) { return board[move.from].block != Block::Helper; };
    moves.erase(std::remove_if(moves.begin() + sight, moves.end(), isHidden), moves.end());
    return moves;
}
}

std::optional<Move> bestMove(const Board& board, Chance& guesses, int sight) {
    const auto trial = std::make_unique<Board>();
    std::optional<Move> best;
    double nearest = 0;
    for (const Move move : movesSeen(board, guesses, sight)) {
        *trial = board;
        trial->chance = Chance(uint64_t(guesses.between(0, 1 << 30))); // nobody knows what will fall
        make(*trial, move);
        stepsToRest(*trial, [] {});
        // The strict comparison keeps the earlier of two equal moves. A trial that did not come to
        // rest is rated as it stands.
        if (const double far = remoteness(*trial); !best || far < nearest) {
            best = move;
            nearest = far;
        }
    }
    return best;
}

// --- many turns ---

bool Player::play(const std::vector<Move>& moves, bool printsState) {
    const Board& board = *m_board;
    const auto look = [&] { return toText(board) + (printsState ? " " + stateOf(board) : ""); };
    if (!settle())
        return false;
    std::printf("start board=%s\n", look().c_str());
    return std::ranges::all_of(moves, [&](Move move) {
        // Copied before playBonus, so that the line for a clear includes what the bonus changed;
        // the turn after it only lets the board settle.
        const Progress before = board.progress;
        const int rounds = board.tally.rounds;
        const std::string bonus = move.kind == Move::Clear ? " bonus=" + std::to_string(playBonus()) : "";
        const bool isSound = turn(move);
        const Progress& now = board.progress;
        std::printf("%s spent=%d rounds=%d blocks=%d goals=%s board=%s\n", toText(move).c_str(),
                    now.movesUsed - before.movesUsed, board.tally.rounds - rounds,
                    now.done[size_t(Goal::Blocks)] - before.done[size_t(Goal::Blocks)], toText(now.done).c_str(),
                    (look() + bonus).c_str());
        return isSound;
    });
}

// A turn that finds no move answers nothing: then the colours are dealt anew.
bool Player::playWhile(const std::function<bool()>& goesOn, const std::function<std::optional<bool>()>& oneTurn) {
    constexpr int mostShuffles = 100;
    if (!settle())
        return false;
    for (int shuffles = 0; shuffles < mostShuffles && goesOn();) {
        const std::optional<bool> isSound = oneTurn();
        // An empty answer is not equal to false, so it passes here and leads to a shuffle. After
        // 100 shuffles in a row without a move the loop ends, and that does not count as a
        // failure.
        if (isSound == false)
            return false;
        shuffles = isSound ? 0 : shuffles + 1;
        if (!isSound)
            shuffle(*m_board);
    }
    return true;
}

bool Player::playRandomly(int turns) {
    return playWhile([&] { return m_turns < turns; },
                     [&]() -> std::optional<bool> {
                         // Filled up before turn takes its copy of the progress, so that the
                         // refill does not show as a turn of negative cost.
                         m_board->progress.movesLeft = std::numeric_limits<int>::max();
                         const std::optional<Move> move = anyMove();
                         if (!move)
                             return {};
                         return m_isChecked && !m_chance.between(0, 2) ? hastyTurn(*move) : turn(*move);
                     });
}

bool Player::playToVerdict(int sight) {
    const Progress& progress = m_board->progress;
    // True says only that no check failed; whether the game was won has to be read from the
    // progress.
    return playWhile([&] { return progress.movesLeft > 0 && !progress.isClear(); },
                     [&]() -> std::optional<bool> {
                         const std::optional<Move> move = bestMove(*m_board, m_chance, sight);
                         return move ? std::optional(turn(*move)) : std::nullopt;
                     });
}
}
