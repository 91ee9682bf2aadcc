// Figures of bones that the board shows, kept and used again.
#pragma once
#include "canvas/skeleton.h"
#include "puzzle/board/blocks.h"
#include "puzzle/board/spot.h"
#include "puzzle/board/stage.h"

namespace puzzle {

enum class Show : uint8_t {
    // of pieces
    Rocket,
    WideRocket,
    Popcorn,
    Star,
    MirrorBall,
    Colleague,
    TrashCan,
    CupHolder,
    CupCover,
    Cup,
    Ida, // the helpers
    Nora,
    Finn,
    Approval,
    Cat,
    Frozen,
    // of cells
    Entrance,
    Exit,
    Belt,
    Line,
    LineCorner,
    Gust,
    // of moves and breaks
    Move,
    Merge,
    Cursor,
    Arrow,
    Outline,
    BreakClock, // the six colours, see `bursts`
    BreakFlowerPot,
    BreakCup,
    BreakMouse,
    BreakDiary,
    BreakTablet,
    Tile,
    Papers,
    Box3,
    Box2,
    Box1,
    Lock1,
    Lock2,
    Snow,
    Ice,
    IceBreaks,
    Crown,
    Turf,
    // of blasts
    RocketFires,
    PopcornFires,
    IcePopcornFires,
    PopcornLands,
    StarFires,
    BallFires,
    BallLine,
    BallMarks,
    BallBursts,
    BoardBursts,
    Spark,
    // of what is won
    CupEnds,
    Drip,
    PaperThrow,
    Stamping,
    Approved,
    GoesHome,
    Rescued,
    SmallBuriedHops,
    LargeBuriedHops,
    CatHops,
    ColleagueHops,
    // of skills and items
    CatcherHops,
    FighterHops,
    Runner,
    Dust,
    Parachute,
    IdaActs,
    NoraActs,
    FinnActs,
    Frost,
    Freezes,
    IceBursts,
    Enchanted,
    HammerCutIn,
    BuddyCutIn,
    HammerFalls,
    WandCircles,
    Count
};

// What covers what on a board.
namespace depth {
enum Level {
    Ground = 12, // and the belts
    Buried,
    Covers = 15,
    Spills,
    Walls = 20,
    UnderRows = 49,
    InRow, // or higher: see depthOf()
    FlowArrows = 59,
    Flyers = 70,
    PortalBeads,
    OverRows = InRow + 2 * rows,
    Ready = 90, // before it fires
    ReadyBeside,
    Flights = 98,
    OverPieces, // locks, and most effects
    Shade = 105,
    Documents = 119, // on their way
    AtWork,
    Target,
    Gusts,
    Blasts = 199,
};
}

// Each row covers the one above it: its pieces, and one higher what lies or bursts on them.
constexpr int depthOf(int row) { return depth::InRow + 2 * row; }

// A board's pictures lie on three nodes. The pieces sway when the whole board bursts; the highest pictures also cover
// what stands beside the board.
struct Grounds {
    canvas::Node *board = nullptr, *pieces = nullptr, *over = nullptr;
    canvas::Node& at(int z) const {
        return z >= depth::Shade ? *over : z >= depth::InRow && z < depth::OverPieces ? *pieces : *board;
    }
};

struct Figure {
    Show show;
    const char* file;  // of res/
    const char* state; // that it shows first
    float size = 1;    // besides the scale of the whole game
    float speed = 1;
    int z = depth::OverPieces;
    const char* atlas = "spine_fx/Images_FX"; // null: named like the file
    int employee = -1;                        // whose clothes the player chose
    bool looksRight = false;
};
const Figure& figureOf(Show show);
constexpr std::pair<Block, Show> bursts[] = {{Block::Clock, Show::BreakClock}, {Block::FlowerPot, Show::BreakFlowerPot},
                                             {Block::Cup, Show::BreakCup},     {Block::Mouse, Show::BreakMouse},
                                             {Block::Diary, Show::BreakDiary}, {Block::Tablet, Show::BreakTablet}};
Show burstOf(Block colour);
Show helperOf(Character character);
const char* stepStateOf(Side side); // of a document

struct Role { // a figure that somebody keeps for a while
    Show show = Show::Count;
    canvas::Skeleton* figure = nullptr;
};

class Figures {
public:
    Figures(const Grounds& grounds, float scale)
        : m_grounds(grounds)
        , m_scale(scale) {}
    void prepare(Show show, int count); // so that none has to be made while the game runs

    // From its start, at the middle of the place.
    canvas::Skeleton* take(Show show, canvas::Vec2 at, bool loop);
    void giveBack(Show show, canvas::Skeleton* figure);
    canvas::Skeleton& keep(Role& role, Show show); // the one that it has, else a new one in a loop
    void release(Role& role);                      // if it has one

    // Plays once, then it is free again.
    canvas::Skeleton* play(Show show, canvas::Vec2 at, float turn = 0);
    void update(); // each step

private:
    canvas::Skeleton* make(Show show);
    Grounds m_grounds;
    float m_scale;
    std::array<std::vector<canvas::Skeleton*>, size_t(Show::Count)> m_free;
    struct Playing {
        Show show;
        canvas::Skeleton* figure;
    };
    std::vector<Playing> m_playing;
};

void startState(canvas::Skeleton& figure, const char* state, bool loop, float speed, float from = 0); // anew
bool goOnWith(canvas::Skeleton& figure, const char* state, bool loop, float speed = 1); // true: it had to start
inline bool hasEnded(const canvas::Skeleton& figure) { return !figure.track() || figure.track()->complete(); }
}
