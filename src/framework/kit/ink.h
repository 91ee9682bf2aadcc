// How texts of the game look, and how they are made to fit.
#pragma once
#include "engine/label.h"

namespace framework {

struct Ink {
    canvas::Rgb text;
    canvas::Rgb stroke{};
    uint8_t width = 0; // of the stroke
};
constexpr Ink white{{255, 255, 255}}, black{{0, 0, 0}}, red{{255, 0, 0}};
constexpr Ink onBoard{{84, 40, 40}}; // texts of windows
constexpr Ink onPaper{{86, 27, 9}};  // on light buttons
constexpr Ink onTitle{{255, 255, 255}, {0, 87, 154}, 3};

// A label whose anchor follows from its alignment.
canvas::Ptr<vqLabelShadow> makeLabel(std::string_view text, float size, Ink ink,
                                     canvas::Align h = canvas::Align::Centre, canvas::Align v = canvas::Align::Centre,
                                     canvas::Vec2 box = {-1, -1});
// Shrinks what is larger than the room; 0: no limit there.
void fit(canvas::Node& node, float width, float height = 0, float scale = 1);
}
