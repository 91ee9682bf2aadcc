// How the desktop's own screens look: flat and round, so that nobody takes them for the game's windows. These pieces
// need no files, since the game asks its first questions before it has read any. Sizes are pixels of 1920 x 1080.
#pragma once
#include "canvas/menu.h"
#include "canvas/picture.h"
#include "canvas/text.h"

namespace platform::look {

using canvas::Node;
using canvas::Ptr;
using canvas::Rgb;
using canvas::Vec2;

constexpr Rgb white{255, 255, 255}, paper{255, 250, 240}, tray{245, 234, 214}, dusk{40, 30, 28};
constexpr Rgb brown{88, 60, 44}, softBrown{128, 100, 82};

struct Colors {
    Rgb face, edge, words;
};
constexpr Colors orange{{255, 153, 51}, {214, 106, 22}, white}, green{{88, 184, 72}, {56, 138, 48}, white},
    blue{{47, 164, 220}, {26, 120, 172}, white}, purple{{141, 108, 232}, {101, 70, 190}, white},
    plain{{238, 224, 204}, {209, 188, 160}, {120, 92, 72}};

float scaleOfWindow();
template<class T> T* put(Node& on, Ptr<T> part, Vec2 at, Vec2 anchor = {0.5f, 0.5f}) {
    part->setAnchor(anchor);
    part->setPosition(at);
    return on.add(std::move(part));
}
constexpr Vec2 leftEnd{0, 0.5f}, rightEnd{1, 0.5f}; // anchors

Ptr<Node> board(Vec2 size, Rgb color, uint8_t opacity = 255); // with round corners; a low one has round ends
Ptr<Node> card(Vec2 size);                                    // of paper; it pops up in the middle of the window
Ptr<canvas::Text> line(const std::string& words, float size, float room, Rgb color); // bold; shrinks into its room
Ptr<canvas::Text> paragraph(const std::string& words, float size, float width, Rgb color,
                            canvas::Align = canvas::Align::Centre);
Ptr<Node> pill(const std::string& words, Rgb color, uint8_t opacity); // white words on a tag

// One or two buttons in the middle of a card's foot. The first stands at the right and has the number 1, the second 0.
struct Choice {
    std::string words; // empty: left out
    Colors colors;
};
constexpr float edge = 56, buttonHeight = 104;
void addButtons(Node& card, const Choice& first, const Choice& second, std::function<void(int number)> chosen);
}
