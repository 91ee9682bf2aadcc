#pragma once
#include "puzzle/board/events.h"

namespace puzzle {
void hear(Sound sound);
}
