// How the book, the profile and their relatives show a person.
#pragma once
#include "engine/spine_sprite.h"

struct vqGameDataUnit;

namespace collection {

const vqGameDataUnit* unitOf(int character); // null: employee.csv has no such row
std::string playersName();                   // that of his character, while he has none of his own, as offline

bool ownsSkin(const vqGameDataUnit&, std::string_view skin); // the default one, or one that was bought

// In the row's "demo_skin_state". A skin that the figure lacks leaves it in its own.
canvas::Ptr<vqSpineSprite> makeFigure(const vqGameDataUnit&, std::string_view skin);
// The whole figure on its shadow, placed for a tall photo frame.
canvas::Ptr<vqSpineSprite> makeFigureForFrame(const vqGameDataUnit&, std::string_view skin);
// What of the figure lies inside the region.
canvas::Ptr<canvas::ClipBox> cutOut(canvas::Ptr<canvas::Node> figure, canvas::Rect region);
}
