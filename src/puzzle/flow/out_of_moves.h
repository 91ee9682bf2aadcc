#pragma once

class vqLayerPuzzle;

namespace puzzle {
class Verdict;

int priceOfMoves(int boughtBefore); // of five more, in coins; it rises with each purchase in a stage

// The moves are used up, but not all goals are met.
class OutOfMoves {
public:
    void open(vqLayerPuzzle& layer);
    // Who bought moves plays on, who gave up may start again, or leaves with a bonus.
    void update(vqLayerPuzzle& layer, Verdict& verdict, const std::function<void()>& leave);

private:
    bool m_isGivenUp = false, m_isBonusSettled = false;
};
}
