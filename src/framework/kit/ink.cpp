#include "framework/kit/ink.h"
#include "engine/language.h"

using namespace canvas;

namespace framework {
namespace {
// 20 pixels of a phone for letters; signs of many strokes fill their size, and find less room.
float smallestPrint() { return engine::traitsOf().isDense ? 27 : 30; }
constexpr vqColorF values(Rgb c) { return {float(c.r), float(c.g), float(c.b), 1}; }
}

Ptr<vqLabelShadow> makeLabel(std::string_view text, float size, Ink ink, Align h, Align v, Vec2 box) {
    Ptr<vqLabelShadow> label =
        build<vqLabelShadow>(text, int(std::max(size, smallestPrint())), h, v, values(ink.stroke), values(ink.text),
                             false, box, true, int(ink.width));
    if (ink.isHeavy)
        label->makeHeavy();
    return label;
}

void fit(Node& node, float width, float height, float scale) {
    const Vec2 size = node.size() * scale;
    float share = 1;
    if (width > 0 && size.x > width)
        share = width / size.x;
    if (height > 0 && size.y > height)
        share = std::min(share, height / size.y);
    node.setScale(scale * share);
}
}
