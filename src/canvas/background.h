// Inside of the layer: work on other threads, so that no frame has to wait for it.
#pragma once
#include "canvas/geometry.h"

namespace canvas::background {

enum class Turn { Next, Last };
void run(Task, Turn); // it may touch no node, and nothing that ends with the program
}
