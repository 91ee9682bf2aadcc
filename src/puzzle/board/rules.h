// What the rules' source files call of each other. Callers of the board need board.h only.
#pragma once
#include "gamedata/quest_count.h"
#include "puzzle/board/candidates.h"

namespace puzzle {

inline bool runsOut(Time& left) { return !(left = std::max(0, left - oneStep)); } // by one step

inline Block anyRocket(Chance& chance) { return chance.between(0, 1) ? Block::ColumnRocket : Block::RowRocket; }

// --- swap.cpp, touch.cpp ---
void spendMove(Board& board, Combo combo = Combo::None);
void exchangePlainly(Board& board, Spot from, Spot to); // what can fire gets ready to; two specials do not merge
void lightSpecial(Board& board, Spot at);               // or a helper: the next match test fires it
Block anyColour(Board& board);                          // that lies there

// --- falling.cpp, routes.cpp, refill.cpp ---
void findRoutes(Board& board);          // which cells may be filled past their feeder
void startFalls(Board& board);          // every piece that can move, and new ones
bool startFall(Board& board, Spot at);  // at rest, straight or aside
void land(Board& board, Spot at);       // or move on at once
void passCountsUp(Board& board);        // what follows a fast piece is fast
void forgetMove(Board& board, Spot at); // gives the reserved cell free
void stopWobble(Board& board, Spot at);
void refill(Board& board);
void moveNewcomers(Board& board);
int inPlay(const Board& board, Block block); // also under documents, and on its way in

// --- matches.cpp, shapes.cpp ---
bool breakMatches(Board& board); // the match test; true when it broke or readied something new
void findShapes(Board& board);   // what the matches of this test leave behind
bool makesMatch(const Board& board, Spot one, Spot other); // if the two changed places
bool isSwappable(const Board& board, Spot one, Spot other);

// --- breaking.cpp, break_phase.cpp ---
enum class Cause { Match, Blast }; // a match also hits the obstacles beside it
struct Leave {                     // how the piece leaves
    Aim aim = Aim::FlyOff;
    Spot to;
};
bool breakCell(Board& board, Spot at, Leave leave, Cause cause); // true when it was not breaking yet
void hitObstacle(Board& board, Spot at, Cause cause);
void startBreakPhase(Board& board);
void keepBreaking(Board& board); // as long as from its start, without another round for the player
void settle(Board& board);       // after the breaks: fall, or match again
void fallOrMatch(Board& board);  // after pieces were put elsewhere
void moveObjects(Board& board);  // belts and documents that had to wait
void growTurf(Board& board, Spot at);
void bringTurf(Board& board, Spot at, Time in);
void putSpecial(Board& board, Spot at, Block special); // or a colour when there are too many
void score(Board& board, Goal goal, QuestCount quest);
inline constexpr int documentPoints = 15; // for each layer
void givePoints(Board& board, Spot at, int points);
void count(Board& board, QuestCount quest);
void countColour(Board& board, Spot at); // the block in the cell is gone
void countGarbage(Board& board, Spot at);
void countSweep(Board& board, int cells);

// --- set_off.cpp ---
void setOff(Board& board, Spot at); // the ball or the helper there: it begins when the board is whole
bool isWhole(const Board& board);   // no block falls, none hangs over a burst one

// --- obstacles/ ---
bool hitLock(Board& board, Spot at);
void hitFloor(Board& board, Spot at); // paper bundle and coffee
bool isBuriedUnder(const Board& board, Spot at);
void freeBuried(Board& board);
void openCatBox(Board& board, Spot at);
void creditGarbage(Board& board); // one that can't come any more
void cleanCoffee(Board& board, Spot at);
void spreadCoffee(Board& board);
void linkBelts(Board& board);
void startBelts(Board& board);
void chargeApproval(Board& board, Spot at);
bool canApprovalGo(const Board& board, Spot at);
bool hasChargedApproval(const Board& board);
void startApprovals(Board& board);
void creditApproval(Board& board); // one that can't come any more

// --- skills/ ---
inline constexpr int skillPoints = 25;
void fireHelper(Board& board, Spot at);
void startHit(Board& board, Spot at);
void startArmedSkill(Board& board);
void openParachute(Board& board, Spot at);
void landFighter(Board& board, Spot at);
void enchant(Board& board, Spot at, Block special);
void breakWhatWasStruck(Board& board);
void chargeByColour(Board& board, Spot at, Block colour);
struct Charge { // that a special brings the two whom it charges
    int cross, ice;
};
inline constexpr Charge usualCharge{100, 70}, starCharge{250, 170}, crossCharge{200, 140};
void chargeBySpecial(Board& board, Spot at, Charge amounts);
void chargeByGarbage(Board& board, Spot at);
void chargeByDocuments(Board& board, Spot at);
void chargeByBundle(Board& board, Spot at);

// --- blasts.cpp, ball.cpp ---
void fire(Board& board, Spot at, Combo combo); // the special in the cell
void blastRow(Board& board, Spot at);
void blastColumn(Board& board, Spot at);
void blastCross(Board& board, Spot at);
void blastPopcorn(Board& board, Spot at, Combo combo = Combo::None);
void blastNeighbours(Board& board, Spot at);
void blastStar(Board& board, Spot at, Combo combo = Combo::None);
void blastStarArea(Board& board, Spot at);
void blastSquare(Board& board, Spot at);
void blastLines(Board& board, Spot at, Combo combo);
void blastStars(Board& board, Spot at);
void blastBoard(Board& board, Spot at);
class BlastCentre { // the cell where something fires; when it has turf, all that is struck until the end of this gets
                    // some
public:
    BlastCentre(Board& board, Spot at);
    BlastCentre(const BlastCentre&) = delete;
    ~BlastCentre() { m_board.isTurfBlast = false; }

private:
    Board& m_board;
};
void strike(Board& board, Spot at, Time in); // a hit that lands later
void strikeForPoints(Board& board, Spot at, Time in);
void strikeBeside(Board& board, Spot at, Side along); // the lines next to a wide rocket's
void startBall(Board& board, Spot at);

// --- flying.cpp, targets.cpp ---
void launch(Board& board, Spot from, FlyingPiece::Kind kind);
void become(Board& board, Spot at, Block block, Sound sound); // what lands takes the place of the piece
void releaseFlight(Board& board, Flight::Kind kind, Spot at);
void flyToTarget(Board& board, Flight::Kind kind); // the parachute or the fighter, if there is one
bool chooseTarget(Board& board, FlyingPiece& piece);

// --- hints.cpp ---
void showHint(Board& board);
void clearHint(Board& board);
void shuffle(Board& board);
std::span<const Block> paletteOf(const Board& board, Spot at); // neighbours never draw from the same
Block anyOf(Board& board, std::span<const Block> palette);

// --- The steps, in turn.cpp's order ---
enum class Frame { GoesOn, Ends }; // Ends: nothing behind it runs in this step
Frame waitForShuffle(Board& board);
Frame countGaps(Board& board);
Frame runHit(Board& board);
Frame dropParachutes(Board& board);
Frame runArmedSkill(Board& board);
Frame runIceSkill(Board& board);
Frame runItem(Board& board);
Frame moveCats(Board& board);
Frame triggerSkill(Board& board);
Frame startDelayedBreak(Board& board);
Frame checkHint(Board& board);
Frame swapPieces(Board& board);
Frame beginWhatWasSetOff(Board& board);
Frame runBall(Board& board);
Frame countTime(Board& board);
Frame flyPieces(Board& board);
Frame flyCharacters(Board& board);
Frame breakPieces(Board& board);
Frame dropPieces(Board& board);
Frame wobblePieces(Board& board);
Frame runApprovals(Board& board);
Frame runBelts(Board& board);
Frame throwGarbage(Board& board);
Frame meltIce(Board& board);
Frame endTurn(Board& board);
}
