// One cell of the board: numbers only. What is drawn follows from them.
#pragma once
#include "puzzle/board/blocks.h"
#include "puzzle/board/spot.h"

namespace puzzle {

enum class State : int8_t {
    AtRest,
    Breaking,
    Moving,
    // What holds the board was set off here while blocks fell, and waits until it may begin (set_off.cpp). It is safe:
    // nothing hits it, swaps, moves or covers it, or lays it to rest. A checked player tells who does it all the same.
    SetOff,
};
enum class Ground : int8_t { Plain, Belt, Guide };
enum class Portal : int8_t { None, Entrance, Exit };
enum class Aim : int8_t { FlyOff, Stay, Gather, Explode }; // how a breaking piece leaves

// What lies in a cell and goes along when it moves.
struct Piece {
    Block block = Block::None;
    int8_t ice = 0;            // spent moves until its ice bursts; 0: no ice
    int8_t approvalCharge = 0; // steps that an approval document still has to walk
    int8_t trashHits = 0;      // since a trash can threw last
    int8_t cellsRun = 0;       // in this turn
    int16_t attackAge = 0;     // time since the can began to throw; 0: it has not
    uint16_t id = 0;           // the same as long as the piece lives; its picture is found by it
};

inline constexpr int mostHits = 100; // that a piece counts

// It hides under a stack of documents.
struct Cat {
    enum State : int8_t { None, Hidden, Startled, Choosing, Hopping };
    State state = None;
    Side side = Side::Left; // of its hop
    int8_t hops = 0;
    int16_t age = 0; // time since it was startled, or jumped

    explicit operator bool() const { return state != None; }
    bool isOut() const { return state > Hidden; }
};

// What rides a belt: the piece, and what holds it or hides with it.
struct Load : Piece {
    int8_t lockLevel = 0;
    int8_t cupLevel = 0;
    Block kept = Block::None; // under a stack of documents
    Cat cat;
};

// What is about to happen to a cell.
struct Fuse {
    enum Kind : int8_t { None, Hit, Ready }; // Ready: a special fires when its "ready" picture has ended
    Kind kind = None;
    Time left = 0;
};

// The ways into a cell past its feeder, as bits: by the direction of the move.
enum Entry : uint8_t { RightUp = 1, LeftUp = 2, LeftDown = 4, RightDown = 8 };
constexpr uint8_t entryOf(Spot from, Spot to) { // 0: the move is straight
    if (from.x == to.x || from.y == to.y)
        return 0;
    return from.x < to.x ? (to.y < from.y ? RightUp : RightDown) : (to.y < from.y ? LeftUp : LeftDown);
}

struct Cell : Load {
    bool isPresent = false; // part of the board
    State state = State::AtRest;

    // Falling
    Spot goesTo;            // while moving
    Spot comesFrom;         // the cell whose piece is on its way here
    int16_t dx = 0, dy = 0; // the moving piece's distance from its cell's centre, right and down, in cellLength
    int16_t dropCount = 0;  // each adds half the base speed
    int16_t wobble = 0;     // time left of the wobble after a landing
    Flow flow;
    uint8_t entries = 0; // bits of Entry
    bool wallRight = false, wallDown = false;
    bool isGenerator = false;
    bool isLinked = false; // new pieces can reach the cell
    Portal portal = Portal::None;
    Spot partner; // the portal's other end

    // Breaking
    bool isNewlyBroken = false; // the break phase has not seen it yet
    bool isMatched = false;     // broke in the running match test
    bool isTargeted = false;    // a flying piece is coming
    Aim aim = Aim::FlyOff;
    Spot gathersAt;
    Fuse fuse;
    Combo combo = Combo::None; // what a breaking special fires together with its partner
    Time sweepsIn = 0;         // a mirror ball's sweep takes the cell; 0: it does not
    Time turnsIn = 0;          // the cell turns into the special that was swapped with a mirror ball

    // Features and obstacles
    Ground ground = Ground::Plain;
    Side beltSide = Side::Down;
    Spot beltTo;                 // the next cell of the belt; for its last one the first
    Side guideSide = Side::Down; // where the guide line leaves the cell
    Side guideFrom = Side::Down; // and the side where it enters
    bool isGuideStart = false, isGuideEnd = false, isGuideCorner = false;
    bool isLockHit = false;    // the lock took the hit of this break: the piece stays
    int8_t bundleLevel = 0;    // layers of a paper bundle on the floor
    bool isBundleGone = false; // cleared in this turn: no turf yet
    bool hasTurf = false;
    bool isTurfComing = false;
    Time turfIn = 0;
    bool isExit = false;      // where colleagues go home
    bool isCatComing = false; // no other cat may choose this stack
    bool hasCoffee = false;   // spilled

    bool isEmpty() const { return block == Block::None; }
    bool isLocked() const { return lockLevel > 0; }
    bool stays() const { return state == State::AtRest || state == State::SetOff; } // for now
    bool isMovable() const { return traitsOf(block).moves && !isLocked(); }
    bool isPassable() const { return isPresent && (isEmpty() || isMovable()); } // pieces can run through it
    static constexpr int8_t longestRun = 120; // arrows or portals lead back: it stays until the next move
    bool runsInCircles() const { return cellsRun >= longestRun; }
    void clear() { static_cast<Piece&>(*this) = {}; }
};
}
