/*
 * Reads moves from text, writes them back, finds those a board offers and carries them out. The
 * reading functions eat what they understand from the front of one shared view, so each goes on
 * where the one before stopped. Swipes, taps and items are carried out by the press, drag and
 * release of a finger, so the board's own rules decide what comes of them.
 */
#include "puzzle/board/player/moves.h"
#include "puzzle/board/rules.h"
#include <charconv>

namespace puzzle {
namespace {
// Indexed by Move::Kind, so the order has to follow that enum; a swipe has no word, as it begins
// with its cell.
constexpr std::string_view words[] = {"", "hammer:", "buddy:", "skill", "clear"}; // by kind

bool skip(std::string_view& text, std::string_view start) {
    const bool isThere = text.starts_with(start);
    text.remove_prefix(isThere ? start.size() : 0);
    return isThere;
}

bool read(std::string_view& text, int8_t& number) {
    const auto [next, error] = std::from_chars(text.begin(), text.end(), number);
    text = {next, text.end()};
    // Refuses three digits: 127 would fit into int8_t and still fails here, while 200 already
    // fails in from_chars.
    return error == std::errc{} && std::abs(number) < 100;
}

bool read(std::string_view& text, Spot& spot) { return read(text, spot.x) && skip(text, ",") && read(text, spot.y); }

bool read(std::string_view& text, Move& move) {
    for (const Move::Kind kind : {Move::Hammer, Move::Buddy, Move::Skill, Move::Clear})
        if (skip(text, words[kind])) {
            move.kind = kind;
            return kind >= Move::Skill || read(text, move.from);
        }
    return read(text, move.from) && skip(text, ">") && read(text, move.to);
}

void useFinger(Board& board, Spot from, Spot to) {
    board.finger.lastTap = {};
    if (std::abs(from.x - to.x) + std::abs(from.y - to.y) > 1)
        return;
    // 2,1>2,1 becomes two taps, 2,1>3,1 one press dragged by 1,0. lastTap was emptied above, so
    // that a tap of an earlier move does not pair with the first of these.
    for (int taps = from == to ? 2 : 1; taps > 0; --taps) {
        press(board, from);
        if (from != to)
            drag(board, float(to.x - from.x), float(to.y - from.y));
        release(board, to);
    }
}

void useItem(Board& board, Item::Kind kind, Spot at) {
    if (!takeItem(board, kind))
        return;
    press(board, at);
    release(board, at);
    takeItem(board, Item::None); // if that was no target
}

bool firesWith(Block one, Block other) {
    return isFiring(one) && other != Block::MirrorBall && (one != Block::MirrorBall || isColour(other));
}

bool isMove(const Board& board, Spot at, Spot beside) {
    const Block one = board[at].block, other = board[beside].block;
    // firesWith is not symmetrical, so both orders are asked.
    return isSwappable(board, at, beside) && (comboOf(one, other) != Combo::None || firesWith(one, other) ||
                                              firesWith(other, one) || makesMatch(board, at, beside));
}
}

std::optional<std::vector<Move>> readMoves(std::string_view text) {
    std::vector<Move> moves;
    // Each pass eats a space or a whole move that a space or the end follows: "skill clear" is
    // read, "skillclear" makes the entire text fail. An empty text gives an empty list, not a
    // failure.
    while (!text.empty())
        if (!skip(text, " ") && !(read(text, moves.emplace_back()) && (text.empty() || skip(text, " "))))
            return {};
    return moves;
}

std::string toText(const Move& move) {
    const auto spot = [](Spot at) { return std::to_string(at.x) + "," + std::to_string(at.y); };
    if (move.kind == Move::Finger)
        return spot(move.from) + ">" + spot(move.to);
    return std::string(words[move.kind]) + (move.kind >= Move::Skill ? "" : spot(move.from));
}

void make(Board& board, const Move& move) {
    switch (move.kind) {
    case Move::Finger: return useFinger(board, move.from, move.to);
    case Move::Hammer: return useItem(board, Item::Hammer, move.from);
    case Move::Buddy: return useItem(board, Item::Buddy, move.from);
    case Move::Skill: fireSkill(board); return;
    case Move::Clear: return; // it takes its time: the player sees to it
    }
}

void listMoves(const Board& board, std::vector<Move>& moves) {
    moves.clear();
    // Right and down are enough to list each pair of neighbours once; Player::anyMove picks the
    // direction.
    for (const Spot at : board.spots()) {
        for (const Side side : {Side::Right, Side::Down})
            if (isMove(board, at, next(at, side)))
                moves.push_back({at, next(at, side)});
        if (isFiring(board[at].block) && board[at].isMovable())
            moves.push_back({at, at});
    }
    if (board.armedSkills)
        moves.push_back({.kind = Move::Skill});
}
}
