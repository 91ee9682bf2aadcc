#pragma once
#include "canvas/node.h"
#include "puzzle/flow/luggage.h"

class vqLayerPuzzle;

namespace puzzle {
// The board slides in from above, ever faster. Then what the player brought along takes effect before his eyes.
class Intro {
public:
    Intro(vqLayerPuzzle& layer, const Luggage& luggage);
    void update(float dt);
    bool isOver() const { return m_phase == Over; }
    static float raiseAt(float seconds, float windowHeight); // how far above its place the board still is

private:
    void slide(float dt);
    void land();
    void flyWatch(float dt);
    void end();
    void addExitArrows();
    canvas::Node* addNotice(const std::string& text, canvas::Vec2 at, float seconds);
    void addRisingNotice(const std::string& text, canvas::Vec2 at, float seconds);

    vqLayerPuzzle& m_layer;
    const Luggage& m_luggage;
    enum Phase { Sliding, WatchFlying, Over } m_phase = Sliding;
    float m_age = 0; // of the phase
    canvas::Node* m_watch = nullptr;
};
}
