// What the board tells the others after each step: pictures, sounds, managers.
#pragma once
#include "puzzle/board/spot.h"

namespace puzzle {

enum class Sound : int16_t {
    BlockLands,
    BlocksMove,
    BlocksBreak1, // a rising scale, one note for each cascade
    BlocksBreak2,
    BlocksBreak3,
    BlocksBreak4,
    BlocksBreak5,
    BlocksBreak6,
    BlocksBreak7,
    BlocksBreak8,
    SwapBack,
    SpecialMade1, // row, column or popcorn
    SpecialMade2, // shooting star
    SpecialMade3, // mirror ball
    Combined,
    RocketFires,
    PopcornFires,
    StarFires,
    BallFires,
    RocketsFire, // both at once
    DocumentsHit,
    PapersHit,
    LockHit,
    BundleHit,
    GoesHome,
    HelperArrives,
    ApprovalMoves,
    Approved,
    CanAttacks,
    CatFound,
    CatRescued,
    Rushes,
    HitExplodes,
    Hammer,
    Buddy,
    SmallBuriedArrives, // at the side panel
    LargeBuriedArrives,
    CatArrives,
    ColleagueArrives,
    FlightStarts,
    ApprovalHit,
    CanHit,
    CupHit,
    CoffeeCleaned,
    CoffeeSpreads,
    BeltsRoll,
    Freezes,
    Count
};

enum class Blast : int16_t {
    Row,
    Column,
    WideRow,
    WideColumn,
    Popcorn,
    IcePopcorn,
    PopcornLands,
    Star,
    Stars,
    Ball,
    Board
};

struct Event {
    enum Kind : int16_t {
        Sound,             // value: which
        Quest,             // value: daily counter, one more
        Points,            // value: challenge points won at the place; nowhere: at the gauge
        SwapStarts,        // at, to; value: Combo
        SwapBack,          // at, to
        MoveSpent,         // value: the Combo that it made
        Burst,             // value: the colour that bursts
        Gathers,           // value: the colour that slides to `to` and bursts there
        Hit,               // the small flash on a cell
        IceBreaks,         //
        LockHit,           // value: strength left
        BundleHit,         // value: layers before the hit
        DocumentsHit,      // value: layers before the hit
        CoffeeCleaned,     //
        CupHit,            // value: level left
        TrashCanHit,       // value: hits so far
        ApprovalHit,       // value: steps that it will walk
        ApprovalSteps,     // value: Side
        ApprovalDelivered, // value: Side on which it leaves
        BeltsStart,        //
        BeltsStop,         //
        CanAttacks,        // it winds up
        CanThrows,         // the garbage follows when it is through
        CoffeeSpreads,     //
        TurfGrows,         //
        Outline,           // value: Side on which the shape of a new special ends
        SpecialMade,       // value: Block
        Readied,           // value: Combo; the special swells and fires soon
        Blast,             // value: which; a line beside the blast's own cell starts later, the farther from `to`
        BallMarks,         // a mirror ball's lightning runs from `to` to the cell
        BallExplodes,      // the marked cells burst
        PieceStarts,       // value: slot in Board::flying
        PieceLands,        // value: slot
        FlightStarts,      // value: slot in Board::flights
        FlightLands,       // value: slot
        SkillTriggered,    // the full gauge was spent
        SkillFired,        // the one that waited for a tap
        HelperActs,        //
        HitAgain,          // the hit skill's later blasts
        RushPasses,        // the cell may be none of the board's
        Freezes,           //
        IceBursts,         // its time was up
        Enchanted,         // value: the special that a block has become
        ItemAimed,         // value: Item::Kind
        ItemUsed,          // value: Item::Kind
        ItemSpent,         // value: Item::Kind; that use was not free
        HintShown,         // Board::hint
        NoMoves,           // the notice; the board is shuffled soon
        Shuffled,          //
        LessonDone,        // the tutorial goes on
        TurnEnds,          // value: colour breaks of the turn
    };
    Kind kind = Sound;
    int16_t value = 0;
    Spot at, to;
};

// In order; the caller empties it after each step. The fullest steps of play tell about 130 things.
struct Events {
    std::array<Event, 512> list;
    int count = 0;

    void tell(Event::Kind kind, int value = 0, Spot at = {}, Spot to = {}) {
        if (count < int(list.size()))
            list[size_t(count++)] = {kind, int16_t(value), at, to};
    }
    void hear(enum Sound sound) { tell(Event::Sound, int(sound)); }
    const Event* begin() const { return list.data(); }
    const Event* end() const { return list.data() + count; }
};
}
