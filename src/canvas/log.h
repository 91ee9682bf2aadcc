// Where the layer reports bad files and wrong calls. The game hands in its own logger at the start.
#pragma once
#include "canvas/geometry.h"

namespace canvas {

void reportError(std::string_view line);                      // any thread
void onError(std::function<void(std::string_view)> receiver); // none: standard error output
}
