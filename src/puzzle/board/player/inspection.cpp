/*
 * Looks a board over between steps and tells what does not belong there as a text, an empty one
 * when there is nothing to tell. findFault goes through the cells first, then through what
 * concerns the whole board, and stops at the first fault. SafetyWatch compares two looks at the
 * same board, so one object has to see it after each step. stateOf and spareCoffee only read
 * numbers off it.
 */
#include "puzzle/board/player/inspection.h"

namespace puzzle {
namespace {
const char* findLeftover(const Cell& cell) {
    if (cell.state != State::AtRest)
        return cell.state == State::Moving   ? "a moving cell"
               : cell.state == State::SetOff ? "a cell that was set off"
                                             : "a breaking cell";
    if (cell.goesTo || cell.comesFrom)
        return "a reserved cell";
    if (cell.fuse.kind != Fuse::None)
        return "a hit that has not landed";
    if (cell.sweepsIn || cell.turnsIn)
        return "a cell that waits for a mirror ball";
    if (cell.isTargeted)
        return "a target that nothing flies to";
    if (cell.cat.isOut() || cell.isCatComing)
        return "a cat on its way";
    // One hit may stay on a can at rest; a second one or an attackAge other than 0 may not.
    if (cell.trashHits > 1 || cell.attackAge)
        return "a can that has not thrown";
    return cell.approvalCharge ? "a document with steps left" : nullptr;
}

// Looks only right and down, so a match is found from its leftmost or upper cell when findFault
// comes to it: a square at 2,3 shows by 3,3 and 2,4 and 3,4 having the same block. It reads up to
// two cells further, so the board has to answer for spots past its edge too.
const char* findMatch(const Board& board, Spot at) {
    const auto isSame = [&](int x, int y) {
        const Cell& other = board[{at.x + x, at.y + y}];
        return other.isPresent && other.block == board[at].block;
    };
    if (!isColour(board[at].block))
        return nullptr;
    if (isSame(1, 0) && isSame(0, 1) && isSame(1, 1))
        return "a square";
    return (isSame(1, 0) && isSame(2, 0)) || (isSame(0, 1) && isSame(0, 2)) ? "a line" : nullptr;
}

std::string placeOf(Spot at) { return " at " + std::to_string(at.x) + "," + std::to_string(at.y); }

int hitsOf(const Cell& cell) {
    return cell.block == Block::CoffeeCup ? cell.cupLevel : cell.trashHits + cell.approvalCharge;
}
}

std::string findFault(const Board& board) {
    for (const Spot at : board.spots())
        for (const char* fault : {findLeftover(board[at]), findMatch(board, at)})
            if (fault)
                return fault + placeOf(at);
    if (board.isAnythingFlying() || board.isCharacterAway())
        return "something is still in the air";
    if (board.isSkillAtWork() || board.isGaugeDue() || board.item.target)
        return "a skill or an item that is not through";
    return board.turn.beltLeft || board.turn.approvalLeft || board.turn.isPaperThrown
               ? "a step or a throw that is not through"
               : "";
}

std::string SafetyWatch::look(const Board& board) {
    // A waiting cell is undisturbed if the ball or the skill has started on it, or if it is still
    // set off with the same id and combo; a set-off cell with another id in its place does not
    // pass.
    const auto isSafe = [&](const One& one) {
        const Cell& cell = board[one.at];
        const bool hasBegun = (board.ball.phase != Board::Ball::None && board.ball.at == one.at) ||
                              (board.skill.phase == Skill::Hit && board.skill.cells[0] == one.at);
        return hasBegun || (cell.state == State::SetOff && cell.id == one.id && cell.combo == one.combo);
    };
    const auto disturbed = std::ranges::find_if_not(m_waiting, isSafe);
    const std::string fault =
        disturbed == m_waiting.end() ? "" : "what was set off was disturbed" + placeOf(disturbed->at);
    // The list is rebuilt after the comparison, so a disturbance is told once, and the first look
    // of a fresh object finds none.
    m_waiting.clear();
    for (const Spot at : board.spots())
        if (board[at].state == State::SetOff)
            m_waiting.push_back({at, board[at].id, board[at].combo});
    return fault;
}

std::string stateOf(const Board& board) {
    struct Layer {
        const char* name;
        int (*digit)(const Cell&);
    };
    constexpr Layer layers[] = {
        {"locks", [](const Cell& cell) -> int { return cell.lockLevel; }},
        {"bundles", [](const Cell& cell) -> int { return cell.bundleLevel; }},
        {"turf", [](const Cell& cell) -> int { return cell.hasTurf; }},
        {"coffee", [](const Cell& cell) -> int { return cell.hasCoffee; }},
        {"ice", [](const Cell& cell) -> int { return cell.ice; }},
        {"cats", [](const Cell& cell) -> int { return bool(cell.cat); }},
        {"hits", hitsOf},
    };
    std::string text = "moves=" + std::to_string(board.progress.movesLeft) + " gauge=" + std::to_string(board.gauge) +
                       " armed=" + std::to_string(board.armedSkills) + " required=" + toText(board.progress.required);
    // One character for each cell: a level of 12 shows as 9, so that the text keeps its length.
    for (const Layer& layer : layers)
        text += std::string(" ") + layer.name + "=" +
                toText(board, [&](const Cell& cell) { return char('0' + std::min(layer.digit(cell), 9)); });
    return text;
}

int spareCoffee(const Board& board) {
    const auto counts = [&](Spot at) { // a spill on a belt may come to lie under a cup
        const Cell& cell = board[at];
        return cell.block == Block::CoffeeCup || (cell.hasCoffee && cell.ground != Ground::Belt);
    };
    // With 3 cups, 4 spills off the belts and 5 still missing this gives 2. A cup counts once
    // whatever its level. Player::finish holds that a turn may not lower the number.
    return int(std::ranges::count_if(board.spots(), counts)) - board.progress.missing(Goal::Coffee);
}
}
