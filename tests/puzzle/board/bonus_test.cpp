// Specials that come for nothing: before the first move, and after the last.
#include "puzzle/board/clear_bonus.h"
#include "puzzle/board/start_specials.h"
#include "support/board_maps.h"

using namespace puzzle;
using boards::Game;

namespace {
int rockets(const Board& board) { return board.count(Block::RowRocket) + board.count(Block::ColumnRocket); }

int specials(const Board& board) {
    return int(std::ranges::count_if(board.spots(), [&](Spot at) { return isSpecial(board[at].block); }));
}
}

TEST(StartSpecials, takeColoursAsFarAsThereAreAny) {
    struct Case {
        const char* board;
        StartSpecials brought;
        int all, stars, balls; // -1: as the dice fall
    };
    for (const Case& c : {Case{"01234", {.hiscoring = true}, 2, 1, 0},
                          {"01234", {.hiscoring = true, .isStronger = true}, 3, -1, 0},
                          {"01D", {.hiscoring = true, .isStronger = true}, 0, 0, 0},
                          {"01234/23401", {.hasOneRocket = true, .outfit = readAbilities("A3C1D2")}, 7, 1, 2},
                          {"01D", {.outfit = readAbilities("A3C1D1")}, 2, 1, 1},
                          {"DDD", {.hiscoring = true, .hasOneRocket = true}, 0, 0, 0}}) {
        Game game(c.board);
        placeStartSpecials(game.board, c.brought);
        EXPECT_EQ(specials(game.board), c.all) << game.text();
        EXPECT_EQ(game.board.count(Block::MirrorBall), c.balls) << game.text();
        EXPECT_TRUE(c.stars < 0 || rockets(game.board) == c.all - c.stars - c.balls) << game.text();
    }
}

TEST(ClearBonus, paysTheBlastsOrTheMovesLeft) {
    struct Case {
        const char* board;
        int moves, turned, coins;
    };
    for (const Case& c : {Case{"01234/23401/01234", 7, 7, 7},
                          {"rr234/23401/01234", 7, 7, 9},
                          {"01D/D2D", 7, 2, 5},
                          {"m1234/23401", 0, 0, 0},
                          {"DDD", 4, 0, 4}}) {
        Game game(c.board);
        Board& board = game.board;
        board.progress.movesLeft = c.moves;
        board.isOver = true;
        ClearBonus bonus;
        bonus.mark(board);
        int steps = 1;
        for (; !bonus.turn(board); ++steps)
            game.steps(1);
        EXPECT_EQ(steps, std::max(1, c.turned * 9)) << "0.15 s for each, " << c.board;
        EXPECT_EQ(board.progress.movesLeft, c.moves - c.turned) << c.board;
        for (Candidates paying; !bonus.fire(board, paying);)
            game.steps(1);
        EXPECT_EQ(bonus.coins(board), c.coins) << c.board;
        EXPECT_EQ(board.progress.movesUsed, 0);
    }
}
