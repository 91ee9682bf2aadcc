// Texts with coloured parts: <color=0xff0000ff>red</color>, <br> or "|" for a new line.
#pragma once
#include "canvas/text.h"
#include "engine/types.h"

struct vqSemiHtmlRun {
    std::string text;
    canvas::Rgba color;
    bool operator==(const vqSemiHtmlRun&) const = default;
};
std::vector<vqSemiHtmlRun> parseSemiHtml(std::string_view line, canvas::Rgba color); // of one line; breaks are "\n"

class vqSemiHtmlTextManager : public canvas::Node { // its origin is the upper left corner of the text
public:
    // The box is the width at which lines wrap, and the distance from one to the next.
    bool init(std::string_view font, canvas::Rgba color, float fontSize, CVector2<float> lineBox, bool outline = true);
    void setText(std::string_view text);
    const std::string& getText() const { return m_text; }      // spare
    void setTextColor(canvas::Rgba color) { m_color = color; } // spare; of texts to come
    void setAlpha(float alpha);
    float height() const { return m_height; }

private:
    std::string m_font, m_text;
    canvas::Rgba m_color;
    CVector2<float> m_lineBox;
    float m_fontSize = 0, m_height = 0;
    bool m_outline = true;
};
