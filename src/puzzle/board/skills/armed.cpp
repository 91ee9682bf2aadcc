// The two skills that wait for a tap on their character: the rush and the catch.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
// --- the rush: he runs along a row and a column, then both break outwards from where they cross ---

Spot drawCrossing(Board& board, Spot taken) {
    Candidates found;
    for (const Spot at : board.spots())
        if (at.x > 0 && at.y > 0 && at.x != taken.x && at.y != taken.y && !board[at].isEmpty())
            found.add(at);
    if (!found.count)
        found.addAll(board, [](const Cell& cell) { return !cell.isEmpty(); });
    return found.count ? found.any(board.chance) : Spot{columns / 2, rows / 2};
}

void startRush(Board& board) {
    const Spot first = drawCrossing(board, {});
    board.skill.phase = Skill::SetOff;
    board.turn.isAnySetOff = true;
    board.skill.cells = {first, drawCrossing(board, first)};
    board.events.hear(Sound::Rushes);
    count(board, QUEST_COUNT_SKILL_RUSH);
}

void breakLines(Board& board, Spot crossing) {
    for (const Spot at : board.spots())
        if ((at.x == crossing.x || at.y == crossing.y) && board[at].fuse.kind == Fuse::None)
            strike(board, at, (std::abs(at.x - crossing.x) + std::abs(at.y - crossing.y)) * perCell);
}

void rush(Board& board) {
    Skill& skill = board.skill;
    if (skill.age * skill.passLength() >= skill.cellsPassed * rushPassTime) {
        const Spot through = skill.crossing();
        const int cell = skill.cellsPassed++;
        board.events.tell(Event::RushPasses, 0, skill.isRowPass() ? Spot{cell, through.y} : Spot{through.x, cell});
        board.events.hear(Sound::Rushes);
    }
    if (skill.age < rushPassTime)
        return;
    skill.age = skill.cellsPassed = 0;
    if (++skill.step < skill.steps)
        return;
    for (int i = 0; i < skill.steps / 2; ++i)
        breakLines(board, skill.cells[size_t(i)]);
    skill = {};
    breakWhatWasStruck(board);
}

// --- the catch: she flies to what the stage asks for, and comes down on it ---

void catchOne(Board& board) {
    flyToTarget(board, Flight::Parachute);
    board.skill.age = 0;
    if (++board.skill.step == board.skill.steps)
        board.skill = {};
}

void startCatch(Board& board) {
    board.skill.phase = Skill::Catch;
    catchOne(board);
    board.events.hear(Sound::RocketFires);
    count(board, QUEST_COUNT_SKILL_FLIGHT);
}
}

void startArmedSkill(Board& board) {
    const Character character = board.stage.character;
    board.skill = {.steps = board.stage.isBoosted(character) ? 4 : 2};
    character == Character::Rush ? startRush(board) : startCatch(board);
    --board.armedSkills;
    ++board.tally.skillBlasts;
    count(board, QUEST_COUNT_SKILL_OR_CROSS_BLAST);
    board.events.tell(Event::SkillFired);
    givePoints(board, character == Character::Rush ? Spot{0, board.skill.cells[0].y} : Spot{}, skillPoints);
}

Frame runArmedSkill(Board& board) {
    Skill& skill = board.skill;
    if (skill.phase == Skill::Rush) {
        skill.age += oneStep;
        rush(board);
        return Frame::Ends;
    }
    if (skill.phase == Skill::Catch && (skill.age += oneStep) >= (skill.steps > 2 ? quickCatchTime : catchTime))
        catchOne(board);
    return Frame::GoesOn;
}

void openParachute(Board& board, Spot at) {
    const auto free = std::ranges::find(board.parachutes, 0, &Parachute::left);
    if (free == board.parachutes.end())
        return;
    *free = {at, parachuteTime};
    ++board.parachuteCount;
}

Frame dropParachutes(Board& board) {
    if (!board.parachuteCount)
        return Frame::GoesOn;
    for (Parachute& one : board.parachutes)
        if (one.left && runsOut(one.left)) {
            blastNeighbours(board, one.at);
            --board.parachuteCount;
        }
    if (!board.parachuteCount)
        breakWhatWasStruck(board);
    return Frame::GoesOn;
}
}
