#pragma once
#include "canvas/node.h"

// The two logos at the very start, 1.5 s each. No touch shortens them.
class vqLayerLogo : public canvas::ColorLayer {
public:
    bool init();
    bool isEndLogo() const { return m_logo == logos; }
    void update(float) override;

private:
    static constexpr int logos = 2;
    void show(int logo);
    int m_logo = 0;
    int64_t m_since = 0; // the first one stands, in ms
    canvas::Weak<canvas::Node> m_picture;
};
