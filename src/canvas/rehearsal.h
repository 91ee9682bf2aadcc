// Pictures that will be needed soon are decoded on other threads meanwhile. Nothing happens without a renderer.
#pragma once
#include "canvas/node.h"

namespace canvas {
void rehearse(Node&); // all that it shows, also outside the window, in the sizes of this moment
bool isRehearsal(const Painter&);
void preloadFigure(Name file, Name atlas); // in its full size
}
