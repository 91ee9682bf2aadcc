// Inside of the layer: a picture as the renderer gets it, in its own size or halved some times. Any thread may make
// one.
#pragma once
#include "canvas/geometry.h"

namespace canvas {

// What each square of 8 pixels holds, so that drawing can leave out what is clear and what is covered.
struct InkMap {
    static constexpr int side = 8;
    enum Marks : uint8_t { Inked = 1, Sheer = 2 }; // some pixel is not clear; some pixel is not opaque
    static int squares(int pixels) { return (pixels + side - 1) / side; }

    InkMap() = default;
    InkMap(int w, int h)
        : columns(squares(w))
        , rows(squares(h))
        , marks(size_t(columns) * size_t(rows)) {}
    uint8_t* row(int y) { return marks.data() + y * columns; }
    const uint8_t* row(int y) const { return marks.data() + y * columns; }

    int columns = 0, rows = 0;
    std::vector<uint8_t> marks;
};

enum class ByteOrder { RedFirst, BlueFirst };

class TextureCopy {
public:
    static constexpr int frame = 1; // the edge pixels are repeated around it, so that neighbours don't shine in

    TextureCopy(int w, int h, int halvings, ByteOrder);
    void addRow(std::span<const uint32_t> rgba); // of the whole picture, from the top
    void addRows(std::span<const uint32_t> rgba);

    Vec2 size() const { return Vec2{float(m_fromW), float(m_fromH)} / float(1 << m_halvings); } // of the picture in it
    int w() const { return m_w; }                                                               // with the frame
    int h() const { return m_h; }
    const uint32_t* pixels() const { return m_pixels.get(); }
    const InkMap& ink() const { return m_ink; }

private:
    uint32_t* row(int y) { return m_pixels.get() + size_t(y) * size_t(m_w); }
    void average(uint32_t* to);
    void finishRow(int y);
    void mark(int y);

    int m_fromW, m_fromH, m_halvings;
    ByteOrder m_order;
    int m_w, m_h, m_rowsAdded = 0;
    std::unique_ptr<uint32_t[]> m_pixels;
    std::vector<uint32_t> m_evenSums, m_oddSums; // of each column, two channels in a number, until a row is full
    InkMap m_ink;
};
}
