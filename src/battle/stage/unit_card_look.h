// How a person's card looks, in the bar and in the choice before a stage.
#pragma once
#include "canvas/text.h"
#include "engine/sprite.h"

struct vqGameDataUnit;

namespace battle {

constexpr canvas::Vec2 cardSize{137, 139};

struct UnitCardLook {
    vqVwSprite* box = nullptr;
    vqVwSprite* thumbnail = nullptr; // may be missing
    canvas::Text* name = nullptr;
};
UnitCardLook addUnitCard(canvas::Node& parent, const vqGameDataUnit&, int z);
canvas::Node* addSelectionFrame(canvas::Node& box);
// Centred in its box, unless it hangs from the top of it.
canvas::Text* addCardLabel(canvas::Node& on, std::string_view text, canvas::Rgb, float fontSize, canvas::Vec2 box,
                           canvas::Vec2 pos, canvas::Vec2 anchor, int z);
}
