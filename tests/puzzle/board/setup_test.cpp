#include "support/board_maps.h"

using namespace puzzle;
using boards::Drawing;
using boards::Game;

namespace {
constexpr tiled::Gid right = 0xA0000000, half = 0xC0000000, left = 0x60000000; // turns of a tile
}

TEST(BoardSetUp, turnedTilesTurnWhatTheyMean) {
    // A wall on one side; what mirrored tiles and the border would say is dropped.
    struct Case {
        int x, y;
        tiled::Gid turn;
        Spot down, right;
    };
    for (const Case& c : {Case{4, 2, 0, {4, 1}, {}}, Case{4, 2, half, {4, 2}, {}}, Case{4, 2, ::right, {}, {4, 2}},
                          Case{4, 2, ::left, {}, {3, 2}}, Case{4, 0, 0, {}, {}}, Case{4, 2, 0x80000000, {}, {}}}) {
        Game game(Drawing("ooooooo/ooooooo/ooooooo").add("wall2", 0, c.x, c.y, c.turn));
        for (const Spot at : game.board.spots()) {
            EXPECT_EQ(game.board[at].wallDown, at == c.down);
            EXPECT_EQ(game.board[at].wallRight, at == c.right);
        }
    }
    // An arrow that turns left, in its four positions.
    const std::pair<tiled::Gid, int> flows[] = {{0, 4}, {::left, 5}, {half, 6}, {::right, 7}};
    for (const auto& [turn, code] : flows)
        EXPECT_EQ(Game(Drawing("oo").add("wall", 12, 1, 0, turn)).board[Spot(1, 0)].flow.code, code);
}

TEST(BoardSetUp, laterLayersRefineEarlierOnes) {
    const Game under(Drawing().add("block", 8, 1, 1).add("wall", 6, 1, 1));
    const Game over(Drawing().add("wall", 6, 1, 1).add("block", 8, 1, 1));
    for (const Game* game : {&under, &over}) {
        const Cell& cell = game->board[{1, 1}];
        EXPECT_EQ(cell.block, Block::Documents3);
        EXPECT_EQ(cell.kept, Block::FlowerPot);
        EXPECT_FALSE(cell.isMovable());
    }
    Drawing loose;
    loose.add("wall", 11, 1, 1).add("wall2", 0, 1, 1).add("wall2", 14, 1, 1).add("wall2", 3, 1, 1);
    EXPECT_TRUE(Game(loose).board.spots().empty());
}

TEST(BoardSetUp, anyColourNeverStartsAMatch) {
    for (const int colours : {2, 4, 5})
        for (uint64_t seed = 1; seed < 20; ++seed) {
            Stage stage;
            stage.colours = colours;
            const Game game(Drawing("ooooo/ooooo/ooooo"), stage, seed);
            for (const Spot at : game.board.spots())
                for (const Side side : {Side::Right, Side::Down})
                    EXPECT_NE(game.board[at].block, game.board[next(at, side)].block);
        }
    std::set<Block> beside;
    for (uint64_t seed = 1; seed < 40; ++seed)
        beside.insert(Game(Drawing(".1o"), {}, seed).board[{2, 0}].block);
    EXPECT_EQ(beside, (std::set{Block::Clock, Block::Cup})); // a drawn flower pot becomes a cup
}

TEST(BoardSetUp, wallsShutACornerWhenBothWaysRoundAreShut) {
    Game game("oooooo/oooooo/oooooo/oooooo/oooooo/oooooo");
    game.board[{3, 4}].wallRight = true;
    EXPECT_FALSE(game.board.isWalled({3, 4}, {4, 5}));
    game.board[{3, 4}].wallDown = true;
    EXPECT_TRUE(game.board.isWalled({3, 4}, {4, 5}));
    EXPECT_TRUE(game.board.isWalled({4, 5}, {3, 4}));
    EXPECT_TRUE(game.board.isWalled({3, 5}, {3, 4}));
}

TEST(BoardSetUp, guideLinesLeadDocumentsToTheBorder) {
    // Down from the document, round a corner to the left, and out through the hole in the board.
    Drawing line("ooo/oAo/ooo/oooo");
    line.add("block", 37, 1, 1).add("block", 29, 1, 2).add("block", 5, 1, 3, ::right).add("block", 29, 0, 3, ::right);
    const Game game(line);
    EXPECT_EQ(game.board[Spot(1, 1)].guideSide, Side::Down);
    EXPECT_EQ(game.board[Spot(1, 2)].guideSide, Side::Down);
    EXPECT_EQ(game.board[Spot(1, 3)].guideSide, Side::Left);
    EXPECT_TRUE(game.board[Spot(1, 3)].isGuideCorner);
    EXPECT_EQ(game.board[Spot(0, 3)].guideSide, Side::Left);
    EXPECT_TRUE(game.board[Spot(0, 3)].isGuideEnd);
    // One that runs into a plain cell is no line.
    EXPECT_EQ(Game(Drawing("A/o").add("block", 37, 0, 0)).board[Spot(0, 0)].ground, Ground::Plain);
}
