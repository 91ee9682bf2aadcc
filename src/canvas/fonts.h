// Inside of the layer: signs of one font in one size. Measuring needs no renderer; pictures are made when first drawn.
#pragma once
#include "canvas/picture.h"

struct FT_GlyphSlotRec_; // FreeType's

namespace canvas {

struct Glyph {
    float advance = 0;
    struct Image {
        Ptr<Texture> texture; // null: nothing to see
        Vec2 offset;          // from the pen to the lower left corner
        void paint(Painter&, Vec2 pen, Rgba, Shade) const;
    };
    std::optional<Image> plain;
    std::vector<std::pair<float, Image>> edges; // by their width
};

bool mayBreak(char32_t before, char32_t next);   // whether a line may end between these signs
bool endsPhrase(char32_t before, char32_t next); // whether it reads well there: not inside a Japanese word either

// Notes, sign by sign, where a line that turns out too long should end.
class LineEnd {
public:
    void note(size_t place, char32_t before, char32_t next, float filled); // `filled`: the share of the line before it
    size_t best(size_t otherwise) const { return m_phrase ? m_phrase : m_any ? m_any : otherwise; }

private:
    size_t m_phrase = 0, m_any = 0;
};

class Font {
public:
    // By the name of its file. Where the pack has no such file, and for an empty name, a font of the system stands in.
    static Font& of(const std::string& name, float size, bool bold);

    Glyph& glyph(char32_t sign); // stays where it is
    const Glyph::Image& plain(char32_t sign);
    const Glyph::Image& edge(char32_t sign, float width);
    float ascent = 0, descent = 0, lineHeight = 0;

    struct Face;

private:
    FT_GlyphSlotRec_* load(char32_t sign) const;
    Glyph::Image draw(char32_t sign, float edge) const;
    std::vector<Face*> m_faces; // the font itself, then those that help out with missing signs
    float m_size = 0;
    bool m_bold = false;
    std::unordered_map<char32_t, Glyph> m_glyphs;
};
}
