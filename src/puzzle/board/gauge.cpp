// Breaking things charges the skill of the stage's character, each his own way.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
// Each charge function asks which character the stage has, adds to board.gauge if that one gains
// by the event, and may send a spark on its way. Characters 1, 2, 3 and 5 stop gaining at `full`,
// while 0 and 4 stop once armedSkills is set.
constexpr int full = 1000;

void charge(Board& board, Spot at, int amount) {
    // The fraction is cut off: at a rate of 1.5, an amount of 15 adds 22.
    board.gauge += int(board.stage.gaugeRate * float(amount));
    if (board.stage.showsSparks)
        launch(board, at, FlyingPiece::Spark);
}
}

void chargeByColour(Board& board, Spot at, Block colour) {
    const int character = board.stage.character;
    const bool isOpen = board.gauge < full;
    if (character == 0 && (colour == Block::Clock || colour == Block::Cup) && !board.armedSkills)
        charge(board, at, 15);
    if (character == 4 && colour == Block::FlowerPot && !board.armedSkills)
        charge(board, at, 10);
    if (character == 3 && colour == Block::Mouse && isOpen)
        charge(board, at, 10);
    if (character != 5 || !isOpen || board.isHelperLanded)
        return;
    // Later break steps bring less, down to a floor: a diary gives 12 at step 3 and 10 from step 5
    // on, another colour 12 at step 1 and 6 from step 7 on.
    if (colour == Block::Diary)
        charge(board, at, std::max(15 - board.breakSteps, 10));
    else if (colour <= Block::Mouse && board.breakSteps > 0)
        charge(board, at, std::max(13 - board.breakSteps, 6));
}

void chargeBySpecial(Board& board, Spot at, int first, int second) {
    const int character = board.stage.character;
    if ((character == 1 || character == 2) && board.gauge < full)
        charge(board, at, character == 1 ? first : second);
}

void chargeByGarbage(Board& board, Spot at) {
    if (board.stage.character == 4 && !board.armedSkills)
        charge(board, at, 30);
}

void chargeByDocuments(Board& board, Spot at) {
    if (board.stage.character == 3 && board.gauge < full)
        charge(board, at, 60);
    if (board.stage.character == 4 && !board.armedSkills)
        charge(board, at, 40);
}

void chargeByBundle(Board& board, Spot at) {
    if (board.stage.character == 2 && board.gauge < full) {
        // A fixed 13, past charge(), so gaugeRate has no say here.
        board.gauge += 13;
        if (board.stage.showsSparks)
            launch(board, at, FlyingPiece::Spark);
    }
}
}
