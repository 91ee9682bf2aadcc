#pragma once
#include "puzzle/view/places.h"
#include "puzzle/view/stamp.h"

namespace puzzle {
// Darkens the window but for some cells.
class BoardCover : public canvas::Layer {
public:
    bool init(const Places& places);

protected:
    virtual bool isDark(Spot at) const = 0;
    void paint(canvas::Painter& painter) override;

private:
    Places m_places{{}, 1};
    Stamp m_black;
};
}
