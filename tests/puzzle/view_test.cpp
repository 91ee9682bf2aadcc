#include "canvas/files.h"
#include "puzzle/board/rules.h"
#include "puzzle/view/board_view.h"
#include "puzzle/view/layer_puzzle.h"
#include "puzzle/view/obstacles/puddle.h"
#include "support/board_maps.h"
#include "support/game_fixture.h"
#include "tiled/file.h"

using namespace puzzle;
using canvas::Vec2;

namespace {
struct Stand : Game { // a stage of the pack in the window, and the same board without pictures
    vqLayerPuzzle* layer = nullptr;
    std::unique_ptr<Board> plain = std::make_unique<Board>();

    explicit Stand(const std::string& map, Stage stage = {})
        : Game(Vec2{1280, 720}) {
        stage.progress.moveLimit = 99;
        stage.progress.start();
        layer = scene()->add(canvas::build<vqLayerPuzzle>(stage, map, 7));
        const auto file = tiled::File::parse(*canvas::files::read("puz_map/" + map + ".tmx"), {});
        setUp(*plain, file->read(), stage, 7, [](const std::string&) {});
    }
    Vec2 at(Spot spot) { return layer->view().places().at(spot); }
    void step() {
        pilot.steps(1);
        puzzle::step(*plain);
        plain->events.count = 0;
    }
    void swipe(Spot from, Spot to) {
        press(*plain, from);
        pilot.down(at(from));
        step();
        drag(*plain, float(to.x - from.x), float(to.y - from.y));
        pilot.move(at(to));
        step();
        release(*plain, to);
        pilot.up();
        step();
    }
};
}

TEST(PuzzleView, cellsStandWhereTheWindowHasRoom) {
    const Places wide({1920, 1080}, 1), narrow({1440, 1080}, 0.75f);
    EXPECT_FLOAT_EQ(wide.cell, 110.24f);
    EXPECT_EQ(wide.at(Spot(0, 0)), (Vec2{298, 1091}));
    EXPECT_EQ(narrow.at(Spot(0, 0)), (Vec2{223, 953}));
    EXPECT_EQ(wide.cellAt(wide.at(Spot(12, 10))), Spot(12, 10));
    EXPECT_EQ(wide.cellAt({297 - 55, 500}), Spot());
    EXPECT_EQ(wide.cellAt({1900, 500}), Spot());
}

TEST(PuzzleView, picturesChangeNothingInAGame) {
    for (const auto& [map, character] :
         {std::pair{"s1004", Character::Fight}, {"pairs", Character::Cross}, {"crowd", Character::Ice}}) {
        Stand stand(map, {.progress = {}, .character = character, .hasSkills = true, .gauge = fullGauge});
        Chance chance(5);
        for (int move = 0; move < 60; ++move) {
            const Spot from{chance.between(2, 9), chance.between(1, 8)};
            stand.swipe(from, next(from, Side(chance.between(0, 1))));
            for (int i = chance.between(0, 90); i > 0; --i)
                stand.step();
            ASSERT_EQ(toText(stand.layer->board()), toText(*stand.plain)) << map << " after move " << move;
        }
        EXPECT_GT(stand.plain->progress.done[size_t(Goal::Blocks)], 20);
        EXPECT_EQ(stand.plain->progress.movesLeft, stand.layer->board().progress.movesLeft);
        EXPECT_TRUE(stand.errors.empty()) << stand.errors.front();
    }
}

TEST(PuzzleView, piecesNeverJump) { // but for those that fall or burst
    Stand stand("pairs");
    const Board& board = stand.layer->board();
    std::map<uint16_t, Vec2> before;
    const auto step = [&] {
        stand.pilot.steps(1);
        std::map<uint16_t, Vec2> now;
        for (const Spot at : board.spots())
            if (!board[at].isEmpty() && board[at].state == State::AtRest)
                now[board[at].id] = stand.layer->view().lookAt(at).at;
        float farthest = 0;
        for (const auto& [id, at] : now)
            if (const auto last = before.find(id); last != before.end())
                farthest = std::max(farthest, (at - last->second).length());
        EXPECT_LT(farthest, stand.layer->view().places().cell * 0.3f) << toText(board);
        before = std::move(now);
    };
    Chance chance(3);
    for (int move = 0; move < 150; ++move) {
        const Spot from{chance.between(1, 11), chance.between(1, 9)}, to = next(from, Side(chance.between(0, 3)));
        stand.pilot.down(stand.at(from));
        for (int i = 1; i <= 5; ++i) {
            stand.pilot.move(stand.at(from) + (stand.at(to) - stand.at(from)) * (float(i) / 5));
            step();
        }
        stand.pilot.up();
        for (int i = 0; i < 40; ++i)
            step();
        ASSERT_FALSE(HasFailure()) << "move " << move;
    }
}

TEST(PuzzleView, whatFliesStandsStillWithTheBoard) {
    Stand stand("pairs");
    Board& board = stand.layer->board();
    for (const auto kind : {FlyingPiece::Popcorn, FlyingPiece::Star, FlyingPiece::Garbage, FlyingPiece::Spark})
        launch(board, {6, 5}, kind);
    const auto farthestIn = [&](int steps) { // of all pieces, in one step
        float farthest = 0;
        for (int i = 0; i < steps; ++i) {
            std::array<Vec2, 4> before;
            for (int slot = 0; slot < 4; ++slot)
                before[size_t(slot)] = stand.layer->view().flyers().at(slot);
            stand.pilot.steps(1);
            for (int slot = 0; slot < 4; ++slot)
                farthest = std::max(farthest, (stand.layer->view().flyers().at(slot) - before[size_t(slot)]).length());
        }
        return farthest;
    };
    const float cell = stand.layer->view().places().cell;
    EXPECT_GT(farthestIn(20), 1);
    board.ball.phase = Board::Ball::Explodes;
    board.ball.left = seconds(2);
    EXPECT_EQ(farthestIn(119), 0);
    EXPECT_LT(farthestIn(5), cell);
}

TEST(PuzzleView, aRocketPassesEachCellWhenItIsHit) {
    Game game(Vec2{1280, 720});
    const auto rocket = canvas::Skeleton::load("spine_fx/Rocket.json", "spine_fx/Images_FX_2.atlas");
    const canvas::PartName ship[] = {{"Rocket/nose1", "thing:rocket:100"}};
    rocket->showOnlyParts(ship);
    ASSERT_TRUE(rocket->play("Rocket", false));
    for (const int cells : {2, 6, 11}) {
        rocket->track()->setTime(inSeconds(cells * perCell));
        const canvas::Rect box = rocket->partsBox(); // drawn one and a half times as wide
        EXPECT_NEAR((box.x + box.w / 2) * 1.5f / Places({1920, 1080}, 1).cell, cells, 0.2f);
    }
}

TEST(PuzzleView, thePuddleIsJoinedAtEachCornerAndSideOnce) {
    Stand stand("s1001");
    BoardView& view = stand.layer->view();
    Figures figures({&view, &view, &view}, 1);
    Puddle puddle({view, figures, *stand.plain, view.places()});
    const auto joints = [&](std::initializer_list<Spot> wet) {
        for (const Spot at : stand.plain->spots())
            (*stand.plain)[at].hasCoffee = std::ranges::count(wet, at);
        puddle.show();
        std::array<int, Puddle::PictureCount> counts{};
        for (const Puddle::Joint& joint : puddle.joints())
            ++counts[joint.picture];
        return counts;
    };
    // between, across, bend, middle, and the two banks
    EXPECT_EQ(joints({{4, 4}, {5, 4}, {4, 5}, {5, 5}}), (std::array{4, 0, 0, 1, 2, 2}));
    EXPECT_EQ(joints({{4, 4}, {4, 5}, {5, 5}, {6, 6}}), (std::array{2, 1, 1, 0, 1, 1}));
    EXPECT_EQ(joints({{4, 4}}), (std::array{0, 0, 0, 0, 0, 0}));
}

struct PuzzlePieces : testing::Test, Stand {
    BoardView& view = layer->view();
    Figures figures{{&view, &view, &view}, 1};
    LivePieces pieces{figures, view.places()};
    Board& board = *plain;

    PuzzlePieces()
        : Stand("s1001") {}
};

TEST_F(PuzzlePieces, aBallSwellsWhenItFiresAndNotWhileItWaits) {
    board.ball.at = {6, 5};
    board.put(board.ball.at, Block::MirrorBall);
    const auto showsIn = [&](Board::Ball::Phase phase, const std::string& state) {
        board.ball.phase = phase;
        pieces.update(board, [](Spot) { return Look(); });
        return std::ranges::any_of(view.children(), [&](const auto& child) {
            const auto* figure = dynamic_cast<const canvas::Skeleton*>(&*child);
            return figure && figure->track() && figure->track()->animation == state;
        });
    };
    board[board.ball.at].state = State::SetOff;
    pieces.swell(board, board.ball.at);
    EXPECT_TRUE(showsIn(Board::Ball::None, "MBall_Idle"));
    board[board.ball.at].state = State::Breaking;
    EXPECT_TRUE(showsIn(Board::Ball::ClearsBoard, waits.ballsReady.state));
}

TEST_F(PuzzlePieces, aNewSpecialIsSeenBeforeTheBoardHasItAndStaysTheSame) {
    constexpr Spot at{6, 5};
    for (const bool comes : {true, false}) {
        board.newSpecials[0] = {at, Block::Popcorn};
        board.newSpecialCount = 1;
        pieces.bear(board, at, Block::Popcorn);
        const size_t figuresBefore = view.children().size();
        pieces.update(board, [](Spot) { return Look(); });
        EXPECT_TRUE(pieces.isBorn(at));

        board.newSpecialCount = 0;
        board.put(at, comes ? Block::Popcorn : Block::Cup);
        pieces.update(board, [](Spot) { return Look(); });
        EXPECT_FALSE(pieces.isBorn(at));
        EXPECT_EQ(view.children().size(), figuresBefore);
    }
}

TEST(PuzzleView, figuresHaveTheStatesThatTheyShow) {
    Game game;
    for (int show = 0; show < int(Show::Count); ++show) {
        const Figure& figure = figureOf(Show(show));
        const std::string file = std::string(figure.file) + ".json";
        EXPECT_TRUE(canvas::Skeleton::load(file, std::string(figure.atlas ? figure.atlas : figure.file) + ".atlas")
                        ->has(figure.state))
            << file;
    }
}
