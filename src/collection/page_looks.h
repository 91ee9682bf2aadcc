// What the pages of the book and the choice of a person have in common.
#pragma once
#include "framework/kit/widgets.h"

struct vqGameDataCollection;

namespace collection {

constexpr framework::Ink onHead{{15, 120, 155}}; // what a row is about
constexpr framework::Widget photoFrame = framework::picture("ui/Board_collection_200.png").anchor(0, 0);

// A dotted rule from its lower left corner on.
template<size_t count> constexpr auto rule(float x, float y, int in = framework::noId) {
    auto dashes = framework::dots<count>(x, y, in);
    for (framework::Widget& dash : dashes)
        dash = dash.anchor(0, 0);
    return dashes;
}

framework::Widget inJapanese(framework::Widget label, float fontSize); // the size that it has in that language
std::string inOneLine(std::string text);                               // with spaces for its "|"
std::string hintOf(const vqGameDataCollection&);                       // how the player comes by it
}
