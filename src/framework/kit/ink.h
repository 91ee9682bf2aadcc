// How texts of the game look, and how they are made to fit.
#pragma once
#include "engine/label.h"

namespace framework {

struct Ink {
    canvas::Rgb text;
    canvas::Rgb stroke{};
    uint8_t width = 0;    // of the stroke
    bool isHeavy = false; // also without one
};
constexpr Ink heavy(Ink ink) { // for titles and names that lie on a board
    ink.isHeavy = true;
    return ink;
}
constexpr Ink white{{255, 255, 255}}, black{{0, 0, 0}};
constexpr Ink tooDear = heavy({{196, 16, 30}}); // a price that the player can't pay, on a light ground
constexpr Ink onBoard{{84, 40, 40}};            // texts of windows
constexpr Ink onPaper = heavy({{86, 27, 9}});   // on light buttons
constexpr Ink onTitle{{255, 255, 255}, {0, 87, 154}, 3};

// A label whose anchor follows from its alignment. What asks for smaller print than can be read gets larger one.
canvas::Ptr<vqLabelShadow> makeLabel(std::string_view text, float size, Ink ink,
                                     canvas::Align h = canvas::Align::Centre, canvas::Align v = canvas::Align::Centre,
                                     canvas::Vec2 box = {-1, -1});
// Shrinks what is larger than the room; 0: no limit there.
void fit(canvas::Node& node, float width, float height = 0, float scale = 1);
}
