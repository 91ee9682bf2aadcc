#include "puzzle/board/start_specials.h"
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
Candidates placesForSpecials(const Board& board) {
    Candidates places;
    places.addAll(board, [](const Cell& cell) { return isColour(cell.block) && !cell.isLocked(); });
    if (places.count <= 2) // a board that fills only now
        places.addAll(board, [](const Cell& cell) { return cell.isEmpty() && !cell.isLocked(); });
    return places;
}

void placeHiscoring(Board& board, bool isStronger) {
    Candidates places = placesForSpecials(board);
    if (places.count < (isStronger ? 3 : 2))
        return;
    const auto place = [&](Block special) { enchant(board, places.takeAny(board.chance), special); };
    place(anyRocket(board.chance));
    place(Block::ShootingStar);
    if (isStronger)
        place(board.chance.between(0, 1) ? Block::ShootingStar : anyRocket(board.chance));
}

void placeSome(Board& board, Block special, int count) {
    for (int i = 0; i < count; ++i)
        if (const Spot at = placesForSpecials(board).any(board.chance))
            enchant(board, at, isRocket(special) ? anyRocket(board.chance) : special);
}
}

Abilities readAbilities(std::string_view pairs) {
    Abilities abilities{};
    for (size_t i = 0; i + 1 < pairs.size(); i += 2) {
        const char letter = pairs[i], digit = pairs[i + 1];
        if (letter >= 'A' && letter <= 'K')
            abilities[size_t(letter - 'A')] = digit >= '0' && digit <= '9' ? digit - '0' : 0;
    }
    return abilities;
}

void placeStartSpecials(Board& board, const StartSpecials& specials) {
    if (specials.hiscoring)
        placeHiscoring(board, specials.isStronger);
    placeSome(board, Block::RowRocket, specials.hasOneRocket);
    constexpr std::array byLetter = {Block::RowRocket, Block::Popcorn, Block::ShootingStar, Block::MirrorBall};
    for (size_t letter = byLetter.size(); letter-- > 0;) // the best first, in case there is little room
        placeSome(board, byLetter[letter], specials.outfit[letter]);
}
}
