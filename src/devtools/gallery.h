// Shows what the game can draw, one page for each ability. A page registers itself in its own source file:
//   static const devtools::GalleryPage bubbles{"Bubbles", [](canvas::Node& page) { page.add(…); }};
#pragma once
#include "canvas/menu.h"
#include "canvas/text.h"

namespace devtools {

struct GalleryPage {
    std::string name;
    std::function<void(canvas::Node& page)> fill; // as large as the window, less a bar at the top
    GalleryPage(std::string name, std::function<void(canvas::Node& page)> fill);
};

inline constexpr canvas::Rgb ink{92, 64, 51};
canvas::Text* write(canvas::Node& page, std::string_view text, canvas::Vec2 at, float size = 22);
canvas::Ptr<canvas::Button> wordButton(std::string_view word, std::function<void()> clicked);

void startGame(); // makes the game's managers, for a page that shows more than the 2D layer
canvas::Ptr<canvas::Scene>
galleryPage(const std::string& name); // the list of all pages when there is none of this name
}
