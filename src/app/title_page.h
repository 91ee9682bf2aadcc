#pragma once
#include "canvas/node.h"

namespace app {
canvas::Ptr<canvas::Scene> titlePage(); // until the game's own start
}
