// What holds the board waits until it is whole. All kinds of it, and all that may come in between.
#include "puzzle/board/rules.h"
#include "support/board_maps.h"
#include "support/hasty_pairs.h"

using namespace puzzle;
using boards::Drawing;
using boards::Game;

namespace {
constexpr Spot place{3, 3}, beside{4, 3};

struct Kind {
    const char* what;
    Character character;
    Block block, partner; // None: it is tapped
};
constexpr Kind kinds[] = {
    {"a ball on a colour", Character::Cross, Block::MirrorBall, Block::Cup},
    {"a ball where it lies", Character::Cross, Block::MirrorBall, Block::None},
    {"a rocket with a ball", Character::Cross, Block::RowRocket, Block::MirrorBall},
    {"two balls", Character::Cross, Block::MirrorBall, Block::MirrorBall},
    {"a helper", Character::Hit, Block::Helper, Block::None},
    {"two helpers", Character::Hit, Block::Helper, Block::Helper},
    {"the rush", Character::Rush, Block::None, Block::None},
};

struct InTheAir : Game { // a column falls, and something is set off
    SafetyWatch watch;

    explicit InTheAir(const Kind& kind)
        : Game(Drawing{"/.ooooooooo/.ooooooooo/.ooooooooo/.ooooooooo/.ooooooooo/.ooooooooo/.ooooooooo/.ooooooooo"},
               stageOf(kind)) {
        settle();
        if (kind.block != Block::None)
            board.put(place, kind.block);
        if (kind.partner != Block::None)
            board.put(beside, kind.partner);
        begin(kind);
        while (board.swap.left > 2 * oneStep)
            steps(1);
        for (int y = 3; y < 9; ++y)
            board[{9, y}].clear();
        fallOrMatch(board);
        while (board.swap.phase != Swap::None)
            steps(1);
        EXPECT_TRUE(board.turn.isAnySetOff);
        EXPECT_FALSE(isWhole(board));
    }
    void begin(const Kind& kind) {
        if (kind.block == Block::None) {
            board.armedSkills = 1;
            EXPECT_TRUE(fireSkill(board));
        } else if (kind.partner == Block::None) {
            tap(place);
            tap(place);
        } else
            swipe(place, beside);
    }
    static Stage stageOf(const Kind& kind) {
        Stage stage = quiet();
        stage.character = kind.character;
        stage.hasSkills = true;
        return stage;
    }
    Spot setOff() const { // nowhere: it is the rush
        const auto at = std::ranges::find_if(board.spots(), [&](Spot s) { return board[s].state == State::SetOff; });
        return at == board.spots().end() ? Spot{} : *at;
    }
    int stepsHeld() { // until the board has settled
        int held = 0;
        for (int i = 0; i < 1200 && !board.isTurnOver(); ++i) {
            const Time before = board.clock;
            EXPECT_EQ(watch.look(board), "");
            steps(1);
            held += board.clock == before;
            EXPECT_TRUE(board.clock > before || isWhole(board)) << i;
        }
        return held;
    }
};

void land(Board& board, Spot at, FlyingPiece::Kind kind) {
    board.flying[0] = {.isActive = true, .kind = kind, .from = {1, 1}, .to = at, .left = oneStep};
}
}

TEST(SetOff, beginsWhenNoBlockIsInTheAirWhateverComesInBetween) {
    const std::pair<const char*, void (*)(Board&, Spot)> meanwhile[] = {
        {"nothing", [](Board&, Spot) {}},
        {"blasts",
         [](Board& board, Spot at) {
             blastRow(board, at), blastBoard(board, {1, 1});
         }},
        {"a popcorn", [](Board& board, Spot at) { land(board, at, FlyingPiece::Popcorn); }},
        {"a star", [](Board& board, Spot at) { land(board, at, FlyingPiece::Star); }},
        {"garbage", [](Board& board, Spot at) { land(board, at, FlyingPiece::Garbage); }},
        {"a new special",
         [](Board& board, Spot at) {
             board.newSpecials[board.newSpecialCount++] = {at, Block::Popcorn};
             startBreakPhase(board);
         }},
        {"a block that was about to fall in",
         [](Board& board, Spot at) {
             const Spot above = next(at, Side::Up);
             board[above].state = State::Moving;
             board[above].goesTo = at;
             board[at].comesFrom = above;
         }},
        {"the hammer",
         [](Board& board, Spot at) { board.item = {.inHand = Item::Hammer, .target = at, .age = hammerTime}; }},
        {"a belt",
         [](Board& board, Spot at) {
             board[at].beltTo = {1, 1};
             board[{1, 1}].beltTo = at;
             board.turn.beltLeft = oneStep;
         }},
        {"a touch",
         [](Board& board, Spot at) { press(board, at), drag(board, 0, 1), release(board, next(at, Side::Down)); }},
    };
    for (const Kind& kind : kinds)
        for (const auto& [what, happens] : meanwhile) {
            SCOPED_TRACE(std::string(kind.what) + ", then " + what);
            InTheAir game(kind);
            if (const Spot at = game.setOff()) {
                game.watch.look(game.board);
                happens(game.board, at);
            }
            EXPECT_GT(game.stepsHeld(), 40);
            EXPECT_TRUE(game.board.isTurnOver());
            EXPECT_EQ(game.board.progress.movesUsed, 1);
            EXPECT_EQ(game.board.count(Block::MirrorBall) + game.board.count(Block::Helper), 0);
        }
}

TEST(SetOff, aSecondHelperFollowsTheFirst) {
    InTheAir game(kinds[4]);
    game.board.put({7, 7}, Block::Helper);
    game.tap({7, 7});
    game.tap({7, 7});
    game.steps(1);
    EXPECT_EQ(game.board[Spot(7, 7)].state, State::SetOff);
    game.stepsHeld();
    EXPECT_EQ(game.board.progress.movesUsed, 2);
    EXPECT_EQ(game.count(Event::HelperActs), 2);
}

TEST(SetOff, costsAMoveAlsoWhileAnotherIsAtWork) {
    for (const Block other : {Block::Helper, Block::MirrorBall}) {
        InTheAir game(kinds[4]);
        game.board.put({7, 7}, other);
        game.stepsUntil(Event::HelperActs);
        game.tap({7, 7});
        game.tap({7, 7});
        game.stepsHeld();
        EXPECT_EQ(game.board.progress.movesUsed, 2);
        EXPECT_EQ(game.board.count(other), 0);
    }
}

TEST(SetOff, isSafeFromAPlayerInAHurry) { // bench-board plays 100,000 pairs
    int pairs = 0;
    for (uint64_t seed = 0; seed < 30; ++seed) {
        const boards::Haste haste = std::make_unique<boards::HastyPairs>(seed)->play();
        EXPECT_EQ(haste.fault, "") << seed;
        pairs += haste.pairs;
    }
    EXPECT_GT(pairs, 200);
}
