#pragma once
#include "framework/kit/widgets.h"

namespace framework {
// For a table that will be laid in the middle of play: its figures are read now, their pictures on other threads.
void preloadFigures(std::span<const Widget> table);
}
