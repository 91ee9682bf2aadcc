#pragma once
#include "canvas/menu.h"

// For buttons whose faces are figures of bones: those draw around the button's corner, so that is where they are hit.
class vqMenuForSpine : public canvas::Menu {
public:
    static canvas::Ptr<vqMenuForSpine> make() { return canvas::build<vqMenuForSpine>(); }
    canvas::Button* hit(canvas::Vec2 world) override; // the first that was added
};
