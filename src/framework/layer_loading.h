#pragma once
#include "canvas/node.h"

// Covers the screen while a scene builds itself: a comic page out of those that the player has opened.
class vqLayerLoading : public canvas::ColorLayer {
public:
    bool init();
    void setEndLoading(); // what lies below can be touched at once, and shows through within a moment

private:
    void showPage(int number);
    void add(canvas::Ptr<canvas::Node> node, canvas::Vec2 place, float scale, int z);
};
