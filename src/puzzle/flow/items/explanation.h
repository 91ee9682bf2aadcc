#pragma once
#include "canvas/node.h"

namespace puzzle {
// A balloon with a text of the table, for three seconds. It takes the place of the one that is `shown`.
void explain(canvas::Weak<canvas::Node>& shown, canvas::Node& on, const char* key, canvas::Vec2 at);
}
