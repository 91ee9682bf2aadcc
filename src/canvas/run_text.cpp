/*
 * Lays out text of several styles as one flat list of signs, each with the index of its run and a
 * place of its own, and paints it. Runs are added first; setWidth() then arranges all of them and
 * sets the node's size from the result. Painting and finding the run under a point only read those
 * places, so signs added later stay at 0, 0 until the next arranging.
 */
#include "canvas/fonts.h"
#include "canvas/paint.h"
#include "canvas/text.h"
#include "canvas/utf8.h"

namespace canvas {

void RunText::addRun(std::string_view text, TextStyle style, Rgba color) {
    m_runs.push_back({&Font::of(style.font, style.size, false), color});
    // Signs keep the index of their run, not its address, so m_runs may grow. The carriage return
    // is dropped, so a line that ends in both marks breaks once.
    for (const char32_t code : fromUtf8(text))
        if (code != '\r')
            m_signs.push_back({code, int(m_runs.size()) - 1, 0, 0});
}

// With 0 or less nothing wraps: only line breaks end a line, and the widest line gives the width.
void RunText::setWidth(float width) {
    m_width = width;
    arrange();
}

void RunText::setOutline(float width, Rgba color) {
    m_edge = std::max(0.f, width);
    m_edgeColor = color;
}

float RunText::advance(const Sign& sign) const {
    return sign.code == '\n' ? 0 : m_runs[size_t(sign.run)].font->glyph(sign.code).advance;
}

// First from the top down; then everything is lifted by the height that came out.
void RunText::arrange() {
    float top = 0, widest = 0;
    m_lines = 0;
    for (size_t start = 0; start < m_signs.size();) {
        float x = 0, ascent = 0, height = 0;
        size_t end = start;
        LineEnd lineEnd;
        for (; end < m_signs.size(); ++end) {
            Sign& sign = m_signs[end];
            if (m_width > 0 && end > start)
                lineEnd.note(end, m_signs[end - 1].code, sign.code, x / m_width);
            // Spaces may stick out past the edge. The first sign of a line is placed even if it is
            // wider than the line.
            if (m_width > 0 && end > start && sign.code != ' ' && x + advance(sign) > m_width) {
                // The signs from the break on already got an x here; the next round sets it anew.
                end = lineEnd.best(end);
                break;
            }
            sign.x = x;
            x += advance(sign);
            if (sign.code == '\n') {
                ++end;
                break;
            }
        }
        // Measured only when the end is known, so a larger font that went to the next line doesn't
        // raise this one.
        for (size_t i = start; i < end; ++i) {
            const Font& font = *m_runs[size_t(m_signs[i].run)].font;
            ascent = std::max(ascent, font.ascent);
            height = std::max(height, font.lineHeight);
            if (m_signs[i].code != ' ')
                widest = std::max(widest, m_signs[i].x + advance(m_signs[i]));
        }
        for (size_t i = start; i < end; ++i)
            m_signs[i].y = top - ascent;
        top -= height;
        start = end;
        ++m_lines;
    }
    // Two lines of height 20 and ascent 15 got baselines at -15 and -35, and top is -40; lifted by
    // 40 they lie at 25 and 5.
    for (Sign& sign : m_signs)
        sign.y -= top;
    setSize({m_width > 0 ? m_width : std::ceil(widest), -top});
}

std::string RunText::text() const {
    std::string text;
    for (const Sign& sign : m_signs)
        text += toUtf8(sign.code);
    return text;
}

// The right edge belongs to the next sign, and a line break has no width, so it is never hit.
int RunText::runAt(Vec2 own) const {
    for (const Sign& sign : m_signs) {
        const Font& font = *m_runs[size_t(sign.run)].font;
        if (own.x >= sign.x && own.x < sign.x + advance(sign) && own.y >= sign.y - font.descent &&
            own.y < sign.y + font.ascent)
            return sign.run;
    }
    return -1;
}

void RunText::paint(Painter& painter) {
    const uint8_t opacity = tint().a;
    const auto pass = [&](float edge) {
        for (const Sign& sign : m_signs) {
            if (sign.code == '\n')
                continue;
            const Run& run = m_runs[size_t(sign.run)];
            const float size = run.font->lineHeight;
            if (!painter.place()({sign.x, sign.y - size, size, 2 * size}).meets(painter.view()))
                continue;
            const Glyph::Image& image = edge > 0 ? run.font->edge(sign.code, edge) : run.font->plain(sign.code);
            Rgba color = edge > 0 ? m_edgeColor : run.color;
            color.a = uint8_t(color.a * opacity / 255);
            image.paint(painter, {sign.x, sign.y}, color, shade());
        }
    };
    if (opacity == 0)
        return;
    // All outlines come before all fillings, or the edge of one letter would cover its neighbour.
    if (m_edge > 0)
        pass(m_edge);
    pass(0);
}
}
