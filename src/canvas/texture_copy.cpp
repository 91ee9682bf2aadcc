#include "canvas/texture_copy.h"

namespace canvas {
namespace {
constexpr uint32_t twoChannels = 0x00FF00FF;

int framedLength(int length, int halvings) { return ((length - 1) >> halvings) + 1 + 2 * TextureCopy::frame; }
}

TextureCopy::TextureCopy(int w, int h, int halvings, ByteOrder order)
    : m_fromW(w)
    , m_fromH(h)
    , m_halvings(halvings)
    , m_order(order)
    , m_w(framedLength(w, halvings))
    , m_h(framedLength(h, halvings))
    , m_pixels(new uint32_t[size_t(m_w) * size_t(m_h)])
    , m_evenSums(halvings ? size_t(w) : 0)
    , m_oddSums(m_evenSums.size())
    , m_ink(m_w, m_h) {}

void TextureCopy::addRows(std::span<const uint32_t> rgba) {
    for (size_t y = 0; y < size_t(m_fromH); ++y)
        addRow(rgba.subspan(y * size_t(m_fromW), size_t(m_fromW)));
}

void TextureCopy::addRow(std::span<const uint32_t> rgba) {
    const int y = frame + (m_rowsAdded >> m_halvings), together = 1 << m_halvings;
    ++m_rowsAdded;
    if (m_halvings == 0) {
        std::ranges::copy(rgba, row(y) + frame);
        return finishRow(y);
    }
    const uint32_t missing = uint32_t(-m_rowsAdded & (together - 1));
    const bool isLast = m_rowsAdded == m_fromH;
    const uint32_t times = isLast ? 1 + missing : 1; // the last row stands for those below it
    for (size_t x = 0; x < rgba.size(); ++x) {
        m_evenSums[x] += (rgba[x] & twoChannels) * times;
        m_oddSums[x] += (rgba[x] >> 8 & twoChannels) * times;
    }
    if (missing > 0 && !isLast)
        return;
    average(row(y) + frame);
    finishRow(y);
}

void TextureCopy::average(uint32_t* to) {
    const int together = 1 << m_halvings, shift = 2 * m_halvings;
    const uint32_t rounding = 0x00010001u << (shift - 1);
    for (int first = 0; first < m_fromW; first += together) {
        uint32_t even = rounding, odd = rounding;
        for (int x = first; x < first + together; ++x) {
            even += m_evenSums[size_t(std::min(x, m_fromW - 1))];
            odd += m_oddSums[size_t(std::min(x, m_fromW - 1))];
        }
        *to++ = (even >> shift & twoChannels) | (odd >> shift & twoChannels) << 8;
    }
    std::ranges::fill(m_evenSums, 0);
    std::ranges::fill(m_oddSums, 0);
}

void TextureCopy::finishRow(int y) {
    const std::span line(row(y), size_t(m_w));
    line.front() = line[frame];
    line.back() = line[line.size() - 1 - frame];
    if (m_order == ByteOrder::BlueFirst)
        for (uint32_t& p : line)
            p = (p & 0xFF00FF00) | (p & 255) << 16 | (p >> 16 & 255);
    mark(y);
    for (const int beside : {y - 1, y + 1})
        if (beside == 0 || beside == m_h - 1) {
            std::ranges::copy(line, row(beside));
            mark(beside);
        }
}

void TextureCopy::mark(int y) {
    const uint32_t* line = row(y);
    uint8_t* marks = m_ink.row(y / InkMap::side);
    for (int x = 0; x < m_w; x += InkMap::side) {
        uint32_t any = 0, all = ~0u;
        for (const uint32_t p : std::span(line + x, size_t(std::min(InkMap::side, m_w - x))))
            any |= p, all &= p;
        *marks++ |= (any ? InkMap::Inked : 0) | (all >> 24 != 255 ? InkMap::Sheer : 0);
    }
}
}
