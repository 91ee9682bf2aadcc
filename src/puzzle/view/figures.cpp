/*
 * Keeps the table of how each Show looks and lends out skeletons built from it, so that a figure
 * can be shown many times without being loaded again. take() fetches one from the free pile of its
 * Show, or makes it, and resets it; giveBack() hides it and returns it to that pile. On these two
 * rest keep() and release(), for a figure held in a Role, and play(), for one that runs once.
 * Played figures wait in m_playing until update(), which has to be called each step, finds them
 * ended. The free functions look up rows and start states.
 */
#include "puzzle/view/figures.h"
#include "canvas/names.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/view/cast.h"
#include "puzzle/view/places.h"

namespace puzzle {
using canvas::Skeleton;
using canvas::Vec2;

namespace {
constexpr float art = Places::cellArt;
// An atlas that several figures share, so a row names it apart from its own file; ownAtlas makes
// make() use the file's name instead.
constexpr const char* sweets = "spine_block/Coffe_Images";
constexpr const char* lines = "spine_block/GLine_Images";
constexpr const char* ownAtlas = nullptr;

constexpr float shards = 1.5f; // speed: the last ones fly until the blocks above fall

using namespace cast;

// File and employee come from the same Person, so that make() puts the skin chosen for that
// employee on the right skeleton. These figures use their own atlas.
constexpr Figure as(Show show, const Person& who, const char* state, float size, float speed, int z,
                    bool looksRight = false) {
    return {show, who.file, state, size, speed, z, ownAtlas, who.employee, looksRight};
}

constexpr auto figures = [] {
    using enum Show;
    using enum depth::Level;
    // A row that stops early gets the defaults of Figure: Tile names neither depth nor atlas, so
    // it lies at OverPieces and uses spine_fx/Images_FX. A figure with an atlas of its own must
    // therefore say ownAtlas.
    return std::to_array<Figure>({
        {Rocket, "spine_block/P_Rocket", "Rocket_Idle", art, 1, InRow},
        {WideRocket, "spine_block/P_Rocket_Plus", "Rocket_Plus_Idle", art, 1, InRow},
        {Popcorn, "spine_block/P_Popcorn", "Pop_Idle", art * 0.85f, 1, InRow},
        {Star, "spine_fx/ST_Idle", "ST_Idle", art, 1, InRow},
        {MirrorBall, "spine_fx/MBall_Idle", "MBall_Idle", art, 1, InRow},
        as(Colleague, milo, "Idle_Front2", 0.17f, 2, InRow),
        as(TrashCan, can, "Idle_Front2", 0.17f, 2, InRow),
        {CupHolder, "spine_block/coffee_holder", "coffee_holder", 1, 1.2f, InRow, sweets},
        {CupCover, "spine_block/coffee_cover", "coffee_cover", 1, 1.2f, InRow, sweets},
        {Cup, "spine_block/coffee_idle", "coffee_idle", 1, 1, InRow, sweets},
        as(Ida, ida, "RIdle_Front", 0.18f, 1.2f, InRow),
        as(Nora, nora, "HitIdle_Front", 0.18f, 1.2f, InRow),
        as(Finn, finn, "Stand2_Front", 0.18f, 1.2f, InRow),
        {Approval, "spine_fx/Approval_Board", "Idle", art, 1, InRow},
        as(Cat, cat, "Idle_Front", 0.3f, 2, OverRows),
        {Frozen, "spine_fx/Chr_004_Ice", "Chr_004_Ice1", 1, 1, InRow, ownAtlas},

        {Entrance, "spine_block/Portal", "Potal_Blue_Idle", 1, 1, OverRows, ownAtlas},
        {Exit, "spine_block/Portal", "Potal_Red_Idle", 1, 1, OverRows, ownAtlas},
        {Belt, "spine_fx/Conbey", "Conbey_Stop", art, 1, Ground},
        {Line, "spine_block/GLine_Default", "Play", art + 0.005f, 1, UnderRows, lines},
        {LineCorner, "spine_block/GLine_Conner", "Play", art + 0.005f, 1, UnderRows, lines},
        {Gust, "spine_fx/Wind", "Wind", 0.7f, 1.4f, Gusts},

        {Move, "spine_fx/1_Move", "1_Move", 1, 1.8f, OverRows},
        {Merge, "spine_fx/Synthesis", "Synthesis", 1, 1.8f, OverRows},
        {Cursor, "spine_fx/2_Select", "2_Select", 1, 1, OverRows},
        {Arrow, "spine_fx/5_Direction", "5_Direction", 1, 1, InRow},
        {Outline, "spine_fx/Range", "Range", 1, 1, OverRows},
        {BreakClock, "spine_fx/P_Basic_1_a_fx", "Break", art, shards, InRow},
        {BreakFlowerPot, "spine_fx/P_Basic_2_a_fx", "Break", art, shards, InRow},
        {BreakCup, "spine_fx/P_Basic_3_a_fx", "Break", art, shards, InRow},
        {BreakMouse, "spine_fx/P_Basic_6_a_fx", "Break", art, shards, InRow},
        {BreakDiary, "spine_fx/P_Basic_5_a_fx", "Break", art, shards, InRow},
        {BreakTablet, "spine_fx/P_Basic_4_a_fx", "Break", art, shards, InRow},
        {Tile, "spine_fx/ST_Tile", "ST_Tile", 1, 1.2f},
        {Papers, "spine_fx/Paper_Stack", "Paper_Stack_Explode", 1, 1.2f},
        {Box3, "spine_fx/Box_3", "Box_3", 1, 1.2f, InRow},
        {Box2, "spine_fx/Box_2", "Box_2", 1, 1.2f, InRow},
        {Box1, "spine_fx/Box_1", "Box_1", 1, 1.2f, InRow},
        {Lock1, "spine_fx/Lock_1", "Lock_1", 1, 1.4f},
        {Lock2, "spine_fx/Lock_2", "Lock_2", 1, 1.4f},
        {Snow, "spine_fx/Ice_Snow", "Ice_Snow", 1, 1.2f},
        {Ice, "spine_fx/Ice_Ice", "Ice_Ice", 1, 1.2f},
        {IceBreaks, "spine_fx/Chr_004_FX", "Chr_004_Ice_Explode", 1, 1, Blasts, ownAtlas},
        {Crown, "spine_block/Coffee_Crown", "Coffee_Crown", 1, 1.2f, OverPieces, sweets},
        {Turf, "spine_fx/Grass", "Grass", 1, 1.8f, UnderRows},

        {RocketFires, "spine_fx/Rocket", "Rocket", 1, 1, OverPieces, "spine_fx/Images_FX_2"},
        {PopcornFires, "spine_fx/Popcorn_Bomb", "Popcorn_Bomb", 1.05f, 1.2f, Blasts},
        {IcePopcornFires, "spine_fx/Chr_004_Bomb", "Chr_004_Bomb", 1.05f, 1.2f, Blasts},
        {PopcornLands, "spine_fx/Popcorn_Explode", "Popcorn_Explode", 1.05f, 1.2f, Blasts},
        {StarFires, "spine_fx/ST_Bomb", "ST_Bomb", 1, 2, Blasts},
        {BallFires, "spine_fx/MBall_Active", "MBall_Active", 1, 1, OverPieces},
        {BallLine, "spine_fx/MBall_Line", "MBall_Line", 1, 1.4f, Blasts},
        {BallMarks, "spine_fx/MB_Active", "MB_Clock_Active", 1, 1, OverPieces},
        {BallBursts, "spine_fx/MB_Block_Explode", "MB_Clock_Explode", art * 1.8f, 1, OverPieces},
        {BoardBursts, "spine_fx/MB_BigBomb", "MB_BigBomb", 0.8f, 1.2f, Blasts},
        {Spark, "spine_fx/Twinkle_3", "Twinkle_3", 1.5f, 1, Blasts},

        {CupEnds, "spine_block/coffee_cup", "coffee_cup", 1, 1, InRow, sweets},
        {Drip, "spine_block/Coffee_Crown", "Coffee_Drip", 1, 1, OverPieces, sweets},
        {PaperThrow, "spine_fx/Paper_Stack", "Paper_Stack_Throw", 0.8f, 1.4f, Gusts},
        {Stamping, "spine_block/GLine_Sign", "Play", 1, 1.5f, AtWork, lines},
        {Approved, "spine_fx/Approval_Board", "Horizontal", art, 1, Documents},
        {GoesHome, "spine_fx/Off_Work", "Off_Work", 2},
        {Rescued, "spine_fx/Particle_01", "Particle_01", 0.6f, 1.2f},
        as(SmallBuriedHops, benno, "Home", 0.3f * art, 1, OverPieces),
        as(LargeBuriedHops, ida, "Home", 0.3f * art, 1, OverPieces),
        as(CatHops, cat, "Catch_Front", 0.3f * art, 1, OverPieces),
        as(ColleagueHops, milo, "Home", 0.18f, 1, OverPieces),

        as(CatcherHops, lena, "Move_Front", 0.3f * art, 1, OverPieces, true),
        as(FighterHops, finn, "Fighting_Front", 0.3f * art, 1, OverPieces, true),
        as(Runner, milo, "Run_Front", 0.19f, 2, OverRows, true),
        {Dust, "spine_fx/Dust", "Dust", 1, 1.2f, OverPieces, ownAtlas},
        as(Parachute, lena, "Parachute_Front", 0.18f, 1.5f, OverPieces, true),
        as(IdaActs, ida, "RBoom_Front", 0.2f, 1.6f, OverPieces),
        as(NoraActs, nora, "Hit_Front", 0.18f, 1.6f, OverPieces),
        as(FinnActs, finn, "Fighting_Front", 0.2f, 1.6f, OverPieces),
        {Frost, "spine_fx/Chr_004_FX", "Chr_004_Frost", 1, 1, Blasts, ownAtlas},
        {Freezes, "spine_fx/Chr_004_FX", "Chr_004_Ice_In", 1, 1, Blasts, ownAtlas},
        {IceBursts, "spine_fx/Chr_004_FX", "Chr_004_Ice_Boom", 1, 1, Blasts, ownAtlas},
        {Enchanted, "spine_fx/Particle_Boom", "Particle_Boom", 1, 1, Blasts},
        {HammerCutIn, "spine_fx/ItemCut_Gun", "ItemCut_Gun", 1, 1, AtWork, ownAtlas},
        {BuddyCutIn, "spine_fx/ItemCut_Na", "ItemCut_Na", 1, 1, AtWork, ownAtlas},
        {HammerFalls, "spine_fx/Item_Target", "Hammer", 1, 1, Target},
        {WandCircles, "spine_fx/Item_Target", "Wand", 1, 1, Target},
    });
}();
// figureOf() uses the number of a Show as an index, so rows must stand in the order of the enum. A
// new Show needs its row at the same place here.
static_assert(canvas::rowsInPlace(figures, &Figure::show) == int(Show::Count));
}

const Figure& figureOf(Show show) { return figures[size_t(show)]; }

Show burstOf(Block colour) {
    // A block that isn't in `bursts` has no shards of its own and gets the plain Tile.
    const auto found = std::ranges::find(bursts, colour, &std::pair<Block, Show>::first);
    return found == std::end(bursts) ? Show::Tile : found->second;
}

Show helperOf(Character character) {
    return character == Character::Hit ? Show::Nora : character == Character::Fight ? Show::Finn : Show::Ida;
}

const char* stepStateOf(Side side) { return stepX(side) ? "Horizontal" : "Vertical"; }

// A figure that is already in this state keeps its track and is only wound back to `from`; another
// state is played anew. Loop and speed are set either way, as the track may come from a use with
// other values. If the state gives no track, nothing more happens, and hasEnded() then counts the
// figure as ended.
void startState(Skeleton& figure, const char* state, bool loop, float speed, float from) {
    canvas::Track* track = figure.track().get();
    if (!track || track->animation != state)
        track = figure.play(state, loop).get();
    if (!track)
        return;
    track->setTime(from);
    track->loop = loop;
    track->speed = speed;
}

// Unlike startState(), it leaves a state that is already on the track alone, even if it has run
// out, and then ignores loop and speed. It can therefore be called each step without holding the
// figure at its first moment.
bool goOnWith(Skeleton& figure, const char* state, bool loop, float speed) {
    if (figure.track() && figure.track()->animation == state)
        return false;
    startState(figure, state, loop, speed);
    return bool(figure.track());
}

Skeleton* Figures::make(Show show) {
    const Figure& figure = figureOf(show);
    const std::string file = figure.file, atlas = figure.atlas ? figure.atlas : file;
    // The depth of the row also chooses the node: Rocket at 50 goes to the pieces, Line at 49 and
    // locks at 99 to the board, Gusts at 122 to the node over both.
    Skeleton* made = m_grounds.at(figure.z).add(Skeleton::load(file + ".json", atlas + ".atlas"), figure.z);
    // The skin is read once, when the figure is made, and stays on it through later uses. A
    // skeleton without that skin keeps the look it was loaded with.
    if (figure.employee >= 0 && vqSave::ifAny())
        if (const std::string skin = player().getCharacterSkin(figure.employee); made->hasSkin(skin))
            made->setSkin(skin);
    made->setVisible(false);
    made->setPaused(true);
    return made;
}

// The count is of free figures, not of those in use: with two free, prepare(show, 5) makes three
// more. The reserve leaves room for as many again, so that the pile can grow during the game
// without moving.
void Figures::prepare(Show show, int count) {
    auto& free = m_free[size_t(show)];
    free.reserve(size_t(count) * 2);
    while (int(free.size()) < count) {
        free.push_back(make(show));
        // With the first state already on the track, take() only has to wind it back; it also sets
        // the loop and speed that the row or caller wants.
        startState(*free.back(), figureOf(show).state, false, 1);
    }
}

// Everything a former user may have changed in state, place, scale, angle and opacity is set again
// here. The depth is not, so a caller that needs a certain one sets it after taking, as Flyers
// does.
Skeleton* Figures::take(Show show, Vec2 at, bool loop) {
    auto& free = m_free[size_t(show)];
    if (free.empty())
        free.push_back(make(show));
    Skeleton* figure = free.back();
    free.pop_back();
    // Children that a former user hung on the figure stay attached, so they are hidden lest they
    // show up in the next use.
    for (const auto& part : figure->children())
        part->setVisible(false);
    const Figure& look = figureOf(show);
    startState(*figure, look.state, loop, look.speed);
    figure->setPosition(at);
    // Art that looks right is mirrored by a negative width: Runner, of size 0.19, gets -0.19 by
    // 0.19, times the game's scale. A caller that sets another scale replaces both the size and
    // the mirroring.
    figure->setScale({(look.looksRight ? -look.size : look.size) * m_scale, look.size * m_scale});
    figure->setAngle(0);
    figure->setOpacity(255);
    figure->setVisible(true);
    figure->setPaused(false);
    return figure;
}

// The show must be the one it was taken with, since it picks the pile. The caller has to forget
// the pointer: a figure given back twice would be lent to two users at once.
void Figures::giveBack(Show show, Skeleton* figure) {
    figure->setVisible(false);
    figure->setPaused(true);
    m_free[size_t(show)].push_back(figure);
}

Skeleton& Figures::keep(Role& role, Show show) {
    // An empty role holds Show::Count, which differs from any real show, so the first call takes a
    // figure. Later calls with the same show return it untouched. It starts at the origin, and the
    // caller places it.
    if (role.show != show) {
        // The old figure goes back before the role is overwritten, or its pointer would be lost.
        release(role);
        role = {show, take(show, {}, true)};
    }
    return *role.figure;
}

void Figures::release(Role& role) {
    if (role.figure)
        giveBack(role.show, role.figure);
    // Emptying the role makes a second release do nothing.
    role = {};
}

// The figure returned is only lent until its state ends; after that, update() may pass it on, so
// callers shouldn't keep the pointer.
Skeleton* Figures::play(Show show, Vec2 at, float turn) {
    Skeleton* figure = take(show, at, false);
    figure->setAngle(turn);
    // Starts a thirtieth of a second into the run, at the row's speed: shards at 1.5 begin at
    // 0.05.
    if (figure->track()) // something shows at once
        figure->track()->setTime(figureOf(show).speed / 30);
    m_playing.push_back({show, figure});
    return figure;
}

void Figures::update() {
    // Giving back changes only the free piles, never m_playing, so it can be done while this list
    // is being sifted. A figure without a track leaves here too.
    std::erase_if(m_playing, [this](const Playing& one) {
        if (!hasEnded(*one.figure))
            return false;
        giveBack(one.show, one.figure);
        return true;
    });
}
}
