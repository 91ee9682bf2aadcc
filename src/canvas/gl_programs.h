// Inside of the layer: the renderer's program for each shade.
#pragma once
#include "canvas/node.h"

namespace canvas {

// Cheaper than Shade::None, where they give the same picture.
Shade untintedShade(); // the texture as it is
Shade flatShade();     // the colour alone
Shade holeShade();     // the colour where the texture is clear

class GlPrograms {
public:
    enum Attribute { Corner, Tint };
    ~GlPrograms();
    void use(Shade, const Rect& viewport);
    std::optional<Shade> unused() const; // a shade that is known, but not compiled yet

private:
    struct Program {
        unsigned id = 0;
        Rect viewport;
    };
    std::vector<Program> m_programs; // by shade
};
}
