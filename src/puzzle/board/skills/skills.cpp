// What a full gauge sets off, and the skills that a helper carries onto the board.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
constexpr int mostHelpers = 5;

// --- the hit: one blast where the helper stands, then some more elsewhere ---

Spot spotApart(Board& board, std::span<const Spot> taken) {
    constexpr int tries = 50;
    Spot at;
    const auto isNear = [&](Spot other) { return std::abs(at.x - other.x) <= 1 && std::abs(at.y - other.y) <= 1; };
    for (int i = 0; i < tries; ++i) {
        const int x = board.chance.between(1, columns - 1);
        at = {x, board.chance.between(1, rows - 1)};
        if (board[at].isPresent && !board[at].isEmpty() && std::ranges::none_of(taken, isNear))
            break;
    }
    return at;
}

void hitElsewhere(Board& board) {
    std::array<Spot, 4> hits = {board.skill.cells[0]};
    const size_t count = board.stage.isBoosted(Character::Hit) ? 4 : 3;
    for (size_t i = 1; i < count; ++i) {
        hits[i] = spotApart(board, std::span(hits).first(i));
        blastSquare(board, hits[i]);
        board.events.tell(Event::HitAgain, 0, hits[i]);
    }
}
}

Frame runHit(Board& board) {
    Skill& skill = board.skill;
    if (skill.phase != Skill::Hit)
        return Frame::GoesOn;
    skill.age += oneStep;
    if (skill.age == firstHitTime) {
        board.events.hear(Sound::HitExplodes);
        blastSquare(board, skill.cells[0]);
        count(board, QUEST_COUNT_SKILL_OR_CROSS_BLAST);
        count(board, QUEST_COUNT_SKILL_3X3);
        givePoints(board, skill.cells[0], skillPoints);
        ++board.tally.skillBlasts;
    }
    if (skill.age >= hitTime) {
        hitElsewhere(board);
        skill = {};
        breakWhatWasStruck(board);
    }
    return Frame::Ends;
}

void fireHelper(Board& board, Spot at) {
    if (board.stage.character == Character::Hit)
        return setOff(board, at);
    board.events.tell(Event::HelperActs, 0, at);
    board.stage.character == Character::Fight ? blastStarArea(board, at) : blastCross(board, at);
}

void startHit(Board& board, Spot at) {
    board.events.tell(Event::HelperActs, 0, at);
    board.skill = {.phase = Skill::Hit, .cells = {at}};
}

void landFighter(Board& board, Spot at) {
    count(board, QUEST_COUNT_SKILL_OR_CROSS_BLAST);
    blastStarArea(board, at);
    startBreakPhase(board);
    board.turn.isHelperLanded = true;
    if (board.stage.helperStays && board[at].isEmpty() && board.count(Block::Helper) < mostHelpers)
        become(board, at, Block::Helper, Sound::HelperArrives);
}

void sendHelper(Board& board) { launch(board, {}, FlyingPiece::SkillShot); }

Frame triggerSkill(Board& board) {
    if (!board.isGaugeDue() || !board.isAtRest())
        return Frame::GoesOn;
    board.gauge -= fullGauge;
    switch (board.stage.character) {
    case Character::Rush:
    case Character::Catch:
        board.gauge = 0;
        board.armedSkills = 1;
        break;
    case Character::Ice: board.skill = {.phase = Skill::Ice}; break;
    case Character::Fight: flyToTarget(board, Flight::Fighter); break;
    case Character::Cross:
    case Character::Hit: sendHelper(board);
    }
    board.events.tell(Event::SkillTriggered);
    givePoints(board, {}, skillPoints);
    return Frame::GoesOn;
}

void breakWhatWasStruck(Board& board) {
    breakMatches(board);
    startBreakPhase(board); // anew: one that is just ending would leave the hits behind
}

bool Board::isCharacterAway() const {
    const auto isShot = [](const FlyingPiece& one) { return one.isActive && one.kind == FlyingPiece::SkillShot; };
    return skill.phase == Skill::Rush || skill.phase == Skill::Catch || parachuteCount ||
           std::ranges::any_of(flying, isShot) || isFlying(Flight::Parachute) || isFlying(Flight::Fighter);
}
}
