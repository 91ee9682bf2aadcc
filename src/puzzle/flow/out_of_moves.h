#pragma once

class vqLayerPuzzle;

namespace puzzle {
class Verdict;

// The moves are used up, but not all goals are met.
class OutOfMoves {
public:
    void open(vqLayerPuzzle& layer, std::function<void()> leave);
    void update(vqLayerPuzzle& layer, Verdict& verdict); // who bought moves plays on, who gave up may start again

private:
    bool m_isGivenUp = false;
};
}
