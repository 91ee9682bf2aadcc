// Figures of bones in windows.
#pragma once
#include "canvas/node.h"

class vqSpineSprite;

namespace framework {
// By the names of its two files without their endings. It loops in the state, and wears the skin if it has that one.
canvas::Ptr<vqSpineSprite> makeFigure(std::string_view name, std::string_view atlas, std::string_view state,
                                      std::string_view skin = "");
canvas::Ptr<canvas::Node> makeTapMark();     // a hopping arrow: the game waits for a tap, anywhere
bool hasPlayed(const vqSpineSprite* figure); // its state, once. So has one that is missing: nobody waits for ever
}
