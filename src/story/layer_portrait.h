#pragma once
#include "canvas/node.h"

struct vqGameDataUnit;

// Somebody's head, cut out.
class vqLayerPortrait : public canvas::Node {
public:
    void initPortrait(const vqGameDataUnit& row, std::string_view sprite, std::string_view atlas, std::string_view skin,
                      bool isSpine, canvas::Vec2 clipSize);
    void initPortrait(const vqGameDataUnit& row, canvas::Vec2 clipSize); // as the row shows him
};
