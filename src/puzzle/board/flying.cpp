// Pieces in the air. How they fly is drawing; here they have a launch, a target and a time.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
using Kind = FlyingPiece::Kind;

// Keeps two kinds of things in the air, each in a fixed set of slots that count time. A piece
// enters by launch, and flyPieces counts its time down, lets a popcorn choose its target midway,
// and hands it to landPiece when the time is up. Specials stay in their slot after landing until
// fireLanded sets off their blast. Characters enter by releaseFlight, and flyCharacters passes
// them to arrive, which scores them or brings them back onto the board.
constexpr Time curve = seconds(0.5), spark = seconds(0.8);
constexpr Time searching = seconds(1.1); // a popcorn spirals before it chooses
constexpr Time circling = seconds(0.25); // and turns towards its target

Time gliding(Spot from, Spot to) {
    const double x = to.x - from.x, y = to.y - from.y;
    return Time(std::sqrt(x * x + y * y) * 2.5) * oneStep; // two cells in five steps
}

bool isPopcorn(Kind kind) { return kind == FlyingPiece::Popcorn || kind == FlyingPiece::PopcornPair; }

Block blockOf(Kind kind) {
    switch (kind) {
    case FlyingPiece::RowRocket: return Block::RowRocket;
    case FlyingPiece::ColumnRocket: return Block::ColumnRocket;
    case FlyingPiece::Star: return Block::ShootingStar;
    default: return Block::Popcorn;
    }
}

bool takesItsPlace(Kind kind) { return kind == FlyingPiece::Garbage || kind == FlyingPiece::SkillShot; }

bool isBreakable(const Cell& cell) { return cell.isPresent && traitsOf(cell.block).isHitBy != Traits::Nothing; }

// Comes down and fires a moment later.
void landSpecial(Board& board, FlyingPiece& piece) {
    const Cell& cell = board[piece.to];
    piece.isLanded = true;
    // Only a special that meets its own kind waits for the ready time; with 0, flyPieces fires it
    // in the next step. This is read before breakCell, which may change the cell.
    piece.left = cell.block == blockOf(piece.kind) ? readyOf(cell.block, board.stage.hasWideRockets).time() : 0;
    if (isBreakable(cell)) {
        breakCell(board, piece.to, {}, Cause::Blast);
        board.events.tell(piece.kind == FlyingPiece::PopcornPair ? Event::Blast : Event::Hit, int(Blast::PopcornLands),
                          piece.to);
    }
    // Turf is laid only on a cell that is empty or holds a colour, and never on a belt or under a
    // bundle.
    if (piece.carriesTurf && cell.ground != Ground::Belt && !cell.bundleLevel &&
        (cell.isEmpty() || isColour(cell.block)))
        growTurf(board, piece.to);
}

void fireLanded(Board& board, const FlyingPiece& piece) {
    switch (piece.kind) {
    case FlyingPiece::RowRocket: blastRow(board, piece.to); break;
    case FlyingPiece::ColumnRocket: blastColumn(board, piece.to); break;
    case FlyingPiece::Star: blastStarArea(board, piece.to); break;
    default: blastNeighbours(board, piece.to);
    }
    startBreakPhase(board);
}

// True when a special was hit: it has to get ready.
bool landPopcorn(Board& board, const FlyingPiece& piece) {
    Cell& cell = board[piece.to];
    bool hasHitSpecial = false;
    if (cell.isPresent && (isBreakable(cell) || cell.isEmpty())) {
        // A piece on the move is not broken; the break is put off by three steps instead.
        if (cell.state == State::Moving)
            board.turn.delayedBreakSteps = 3;
        else {
            startBreakPhase(board);
            // A lock takes the hit in place of what it holds: when hitLock returns true, nothing
            // behind it breaks.
            if (!cell.isEmpty() && !hitLock(board, piece.to)) {
                if (isDocuments(cell.block))
                    hitObstacle(board, piece.to, Cause::Blast);
                breakCell(board, piece.to, {}, Cause::Blast);
                hasHitSpecial = isSpecial(cell.block);
            }
        }
        if (piece.carriesTurf)
            bringTurf(board, piece.to, 0);
    }
    // Of several popcorns that land within 0.04 s, the first shows the blast and the others just a
    // small flash.
    if (!board.hitGap) {
        board.events.tell(Event::Blast, int(Blast::PopcornLands), piece.to);
        board.hitGap = seconds(0.04);
    } else
        board.events.tell(Event::Hit, 0, piece.to);
    return hasHitSpecial;
}

bool landPiece(Board& board, FlyingPiece& piece) {
    // Given back before anything else, whatever the kind, so that the cell can be chosen again. A
    // spark has no target to give back.
    if (piece.to)
        board[piece.to].isTargeted = false;
    switch (piece.kind) {
    case FlyingPiece::Popcorn: return landPopcorn(board, piece);
    case FlyingPiece::Garbage: become(board, piece.to, Block::Garbage, Sound::PapersHit); break;
    case FlyingPiece::SkillShot: become(board, piece.to, Block::Helper, Sound::HelperArrives); break;
    case FlyingPiece::Spark: break;
    default: landSpecial(board, piece);
    }
    return false;
}
}

void become(Board& board, Spot at, Block block, Sound sound) {
    Cell& cell = board[at];
    if (!cell.isPresent)
        return;
    // What was here may have been on its way. Its target has to be freed before the new block
    // takes over, else that cell would stay held for a piece that is gone.
    forgetMove(board, at);
    board.put(at, block);
    cell.isNewlyBroken = false;
    boardChanged(board);
    board.events.hear(sound);
}

void launch(Board& board, Spot from, Kind kind) {
    const auto slot = std::find_if(board.flying.begin(), board.flying.end(), [](auto& p) { return !p.isActive; });
    // With all slots taken the piece is dropped, without an event or an effect.
    if (slot == board.flying.end())
        return;
    *slot = {};
    slot->isActive = true;
    slot->kind = kind;
    slot->from = from;
    // `from` may be nowhere, and then there is no cell to ask for turf.
    slot->carriesTurf = from && board[from].hasTurf;
    slot->left = isPopcorn(kind) ? searching : kind == FlyingPiece::Spark ? spark : curve;
    // A popcorn chooses later and a spark never does. All others need a target now, or they give
    // the slot back before any event tells of them.
    if (!isPopcorn(kind) && kind != FlyingPiece::Spark && !chooseTarget(board, *slot))
        slot->isActive = false;
    if (!slot->isActive)
        return;
    board.events.tell(Event::PieceStarts, int(slot - board.flying.begin()), from, slot->to);
    if (kind == FlyingPiece::SkillShot)
        board.events.hear(Sound::GoesHome);
}

Frame flyPieces(Board& board) {
    bool needsTest = false;
    for (FlyingPiece& piece : board.flying) {
        if (!piece.isActive)
            continue;
        piece.age += oneStep;
        if ((piece.left -= oneStep) > 0)
            continue;
        // The time left is one step, so the cell is asked again in each step. Landing now would
        // replace a block that is set off but not yet gone.
        if (takesItsPlace(piece.kind) && board[piece.to].state == State::SetOff)
            piece.left = oneStep; // it hovers until the cell is free
        else if (piece.isLanded) {
            // The time was up for the second time: first for the landing, now for the blast. The
            // slot is freed only afterwards, so a launch during the blast cannot overwrite the
            // piece in use.
            fireLanded(board, piece);
            piece.isActive = false;
        } else if (isPopcorn(piece.kind) && !piece.to) {
            // A popcorn that finds no target vanishes here, with no landing. Otherwise it gets new
            // time for the turn and the way: a target two cells off takes circling plus five
            // steps.
            piece.isActive = chooseTarget(board, piece);
            if (piece.isActive)
                piece.left = circling + gliding(piece.from, piece.to);
        } else {
            board.events.tell(Event::PieceLands, int(&piece - board.flying.data()), piece.to);
            needsTest |= landPiece(board, piece);
            // landSpecial alone sets isLanded, so specials keep their slot and everything else is
            // done.
            piece.isActive = piece.isLanded;
        }
    }
    // Tested once after the loop, however many popcorns hit a special in this step.
    if (needsTest)
        breakMatches(board);
    return Frame::GoesOn;
}

namespace {
void arrive(Board& board, Flight::Kind kind, Spot at) {
    const auto comeHome = [&](Goal goal, QuestCount quest, Sound sound) {
        // The goal and the quest count on arrival, not when the character is set free.
        score(board, goal, quest);
        board.events.hear(sound);
    };
    switch (kind) {
    case Flight::SmallBuried: return comeHome(Goal::Buried, QUEST_COUNT_BURIED_CHARACTER, Sound::SmallBuriedArrives);
    case Flight::LargeBuried: return comeHome(Goal::Buried, QUEST_COUNT_BURIED_CHARACTER, Sound::LargeBuriedArrives);
    case Flight::Cat: return comeHome(Goal::Cats, QUEST_COUNT_CAT_FOUND, Sound::CatArrives);
    case Flight::OffWork: return comeHome(Goal::OffWork, QUEST_COUNT_OFF_WORK_HOME, Sound::ColleagueArrives);
    case Flight::Parachute: return openParachute(board, at);
    case Flight::Fighter: return landFighter(board, at);
    }
}
}

void releaseFlight(Board& board, Flight::Kind kind, Spot at) {
    const auto slot = std::find_if(board.flights.begin(), board.flights.end(), [](auto& f) { return !f.isActive; });
    if (slot == board.flights.end()) { // too many in the air to see this one, but it counts
        arrive(board, kind, at);
        return;
    }
    *slot = {true, kind, at, 0};
    board.events.tell(Event::FlightStarts, int(slot - board.flights.begin()), at);
    board.events.hear(Sound::FlightStarts);
}

Frame flyCharacters(Board& board) {
    for (Flight& flight : board.flights) {
        // The age grows only for active flights, as the first test cuts the second off.
        if (!flight.isActive || (flight.age += oneStep) < flightTime)
            continue;
        // Freed before arrive, which gets kind and place as copies, so a flight released from
        // there may take this very slot.
        flight.isActive = false;
        board.events.tell(Event::FlightLands, int(&flight - board.flights.data()), flight.at);
        arrive(board, flight.kind, flight.at);
    }
    return Frame::GoesOn;
}
}
