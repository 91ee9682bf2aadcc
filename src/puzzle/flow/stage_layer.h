#pragma once

namespace canvas {
class Node;
}

namespace puzzle {
void addStageLayer(canvas::Node& stage); // the board of the current stage. It is over when one of two buttons says so
}
