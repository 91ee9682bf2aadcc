// What the stage's character can do.
#include "puzzle/board/rules.h"

namespace puzzle {
void fireHelper(Board& board, Spot at) { blastCross(board, at); }
}
