#include "support/board_maps.h"

using namespace puzzle;
using boards::Drawing;
using boards::Game;

namespace {
// Columns 1 to 11, rows 1 to 9, a generator above each column.
std::string full() {
    std::string text = "/.***********";
    for (int y = 2; y < 10; ++y)
        text += "/.ooooooooooo";
    return text;
}

// How many come in until the board is full again, in a game where nothing matches by chance.
int newBlocks(const Drawing& drawing, const std::vector<Spot>& removed) {
    for (uint64_t seed = 1; seed < 200; ++seed) {
        Game game(drawing, Game::quiet(), seed);
        game.settle();
        const int before = game.board.lastId;
        for (const Spot at : removed)
            game.board[at].clear();
        boardChanged(game.board);
        game.settle();
        EXPECT_EQ(game.board.count(Block::None), 0) << game.text();
        if (!game.board.tally.rounds)
            return game.board.lastId - before;
    }
    return -1;
}
}

TEST(BoardFalling, onlyTheFirstCellBelowAnObstacleIsOpenToTheSide) {
    Game game(Drawing(full()).add("wall", 4, 5, 4), Game::quiet());
    for (int y = 5; y < 10; ++y)
        game.board[{5, y}].clear();
    puzzle::step(game.board); // sees that nothing falls yet, then starts what can
    EXPECT_EQ(game.board[Spot(5, 5)].comesFrom, Spot(4, 4));
    EXPECT_EQ(game.board[Spot(4, 4)].dropCount, 0);
    int moving = 0;
    for (const Spot at : game.board.spots()) {
        moving += game.board[at].state == State::Moving;
        EXPECT_EQ(game.board[at].entries, at == Spot(5, 5) ? RightDown : 0) << int(at.x) << "," << int(at.y);
    }
    EXPECT_EQ(moving, 1);
    EXPECT_EQ(newBlocks(Drawing(full()).add("wall", 4, 5, 4), {{5, 5}, {5, 6}, {5, 7}, {5, 8}, {5, 9}}), 5);
}

TEST(BoardFalling, aClosedRowLetsNothingThrough) {
    Drawing drawing(full());
    for (int x = 1; x < 12; ++x)
        drawing.add("wall", 4, x, 4);
    Game game(drawing, Game::quiet());
    game.board[{5, 7}].clear();
    const int before = game.board.lastId;
    game.settle();
    EXPECT_TRUE(game.board[Spot(5, 5)].isEmpty());
    EXPECT_EQ(game.board.count(Block::None), 1);
    EXPECT_EQ(game.board.lastId, before);
}

TEST(BoardFalling, portalsFillWhatLiesBehindThem) {
    Drawing drawing(full());
    drawing.add("wall2", 3, 3, 9).add("wall2", 19, 9, 5);
    for (tiled::Layer& layer : drawing.map.layers)
        layer.cells[4 * columns + 9] = 0; // nothing comes to the exit from above
    EXPECT_EQ(newBlocks(drawing, {{9, 9}}), 1);
}

TEST(BoardFalling, aDeepFallIsFastAndLandsWithOneSound) {
    Game game("0_1/___/___/___/223");
    game.steps(1);
    EXPECT_EQ(game.board[Spot(0, 0)].dropCount, 3);
    int steps = 1;
    while (!game.board[Spot(0, 0)].isEmpty()) {
        game.steps(1);
        ++steps;
    }
    EXPECT_EQ(steps - 1, 4); // 2.5 times as fast as one cell in 7.8 steps
    EXPECT_EQ(game.board[Spot(0, 1)].dropCount, 1);
    game.settle();
    EXPECT_EQ(game.text(), "___/___/___/0_1/223");
    EXPECT_EQ(game.count(Sound::BlockLands), 1);
}

TEST(BoardFalling, generatorsOnCornersDeliverFromTheirFeeder) {
    for (const int code : {4, 5, 6, 7, 8, 9, 10, 11}) {
        Game game("..+/.+++/..+");
        Cell& corner = game.board[{2, 1}];
        for (const Spot at : game.board.spots())
            game.board[at].isGenerator = at == Spot(2, 1);
        corner.flow.code = int8_t(code);
        const Side ahead = corner.flow.leaves();
        game.board[next({2, 1}, ahead)].flow.code = int8_t(ahead);
        game.settle();
        EXPECT_FALSE(corner.isEmpty()) << code;
        EXPECT_FALSE(game.board[next({2, 1}, ahead)].isEmpty()) << code;
    }
}

TEST(BoardFalling, arrowsThatLeadInACircleDoNotHoldTheGame) {
    Game game("0_/12");
    const int codes[2][2] = {{0, 3}, {1, 2}}; // by column
    for (const Spot at : game.board.spots())
        game.board[at].flow.code = int8_t(codes[at.x][at.y]);
    game.settle();
    EXPECT_EQ(game.board.count(Block::None), 1);
}

TEST(BoardFalling, aPortalBackToTheTopDoesNotHoldTheGame) {
    Game game(Drawing("*/_/2/3").add("wall2", 3, 0, 3).add("wall2", 19, 0, 0), Game::quiet());
    game.settle();
    EXPECT_EQ(game.board.count(Block::None), 0);
    EXPECT_TRUE(std::all_of(game.board.newcomers.begin(), game.board.newcomers.end(),
                            [](const Newcomer& one) { return !one.progress; })); // none lies on top of a piece
}

TEST(BoardFalling, piecesFollowSidewaysWhereAPortalHasLetOneIn) {
    Drawing drawing("5422/1243/4120/4402/0453/3525/2122/0305/0503");
    drawing.add("wall2", 3, 2, 1).add("wall2", 19, 3, 3).add("wall2", 4, 1, 2).add("wall2", 20, 2, 5);
    Game game(drawing, Game::quiet());
    game.settle();
    EXPECT_EQ(game.play({0, 6}, {1, 6}), "5__2/14_3/4220/4402/0424/3513/1525/0305/0503");
}
