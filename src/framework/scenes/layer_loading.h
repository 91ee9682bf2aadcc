#pragma once
#include "canvas/node.h"
#include "engine/singleton.h"

// Covers the screen while a scene builds itself: a comic page out of those that the player has opened.
class vqLayerLoading : public canvas::ColorLayer, public vqSingleton<vqLayerLoading> {
public:
    bool init();
    void setEndLoading(); // as soon as the page was seen, it gives way to what lies below
    bool isCovering() const { return m_isCovering; }

private:
    void giveWay();
    void showPage(int number);
    void add(canvas::Ptr<canvas::Node> node, canvas::Vec2 place, float scale, int z);
    int64_t m_since = 0;
    bool m_isCovering = true;
};
