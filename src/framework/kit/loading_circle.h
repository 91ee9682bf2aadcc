#pragma once

namespace canvas {
class Node;
}

// The one sign that the game waits for a server: nothing below it can be touched. At most one; calls don't add up.
void showGlobalLoadingCircle(canvas::Node* parent = nullptr); // null: the running scene
void hideGlobalLoadingCircle();
bool isExistLoadingCircle();
