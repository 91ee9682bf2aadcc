// Breaking things charges the skill of the stage's character, each his own way.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
void gain(Board& board, Character whose, Spot at, int amount) {
    const bool isOpen = waitsForTap(whose) ? !board.armedSkills : board.gauge < fullGauge;
    if (board.stage.character != whose || !isOpen)
        return;
    board.gauge += amount;
    if (board.stage.hasSkills)
        launch(board, at, FlyingPiece::Spark);
}

void charge(Board& board, Character whose, Spot at, int amount) {
    gain(board, whose, at, int(board.stage.gaugeRate * float(amount)));
}
}

void chargeByColour(Board& board, Spot at, Block colour) {
    if (colour == Block::Clock || colour == Block::Cup)
        charge(board, Character::Rush, at, 15);
    if (colour == Block::FlowerPot)
        charge(board, Character::Catch, at, 10);
    if (colour == Block::Mouse)
        charge(board, Character::Hit, at, 10);
    if (board.turn.isHelperLanded)
        return;
    if (colour == Block::Diary)
        charge(board, Character::Fight, at, std::max(15 - board.turn.breakSteps, 10));
    else if (colour <= Block::Mouse && board.turn.breakSteps > 0)
        charge(board, Character::Fight, at, std::max(13 - board.turn.breakSteps, 6));
}

void chargeBySpecial(Board& board, Spot at, Charge amounts) {
    charge(board, Character::Cross, at, amounts.cross);
    charge(board, Character::Ice, at, amounts.ice);
}

void chargeByGarbage(Board& board, Spot at) { charge(board, Character::Catch, at, 30); }

void chargeByDocuments(Board& board, Spot at) {
    charge(board, Character::Hit, at, 60);
    charge(board, Character::Catch, at, 40);
}

void chargeByBundle(Board& board, Spot at) { gain(board, Character::Ice, at, 13); }
}
