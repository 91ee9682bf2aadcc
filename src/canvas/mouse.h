// What only a desktop knows: the player is there although he touches nothing.
#pragma once

namespace canvas {
bool isMouseInUse(); // it has moved over the window, or its wheel has turned, since the last picture
}
