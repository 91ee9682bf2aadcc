/*
 * Cuts marked-up text into coloured runs and shows them as lines stacked downwards. setText()
 * makes one RunText for each line and fills it from parseSemiHtml(), using the font, colour and
 * box that init() stored, so init() must come first.
 */
#include "engine/semi_html.h"
#include "engine/label.h"
#include "engine/lib.h"

using namespace canvas;

// Colours don't nest: a closing tag goes back to normal, not to the colour before.
std::vector<vqSemiHtmlRun> parseSemiHtml(std::string_view line, Rgba normal) {
    std::vector<vqSemiHtmlRun> runs;
    Rgba color = normal;
    const auto emit = [&](std::string_view text) {
        if (!text.empty())
            runs.push_back({std::string(text), color});
    };
    while (true) {
        const size_t open = line.find('<');
        // Without a "<" open is npos, and substr() takes all that is left.
        emit(line.substr(0, open));
        if (open == line.npos || open + 1 == line.size())
            return runs;
        line.remove_prefix(open + 1);
        const bool closing = line.starts_with('/');
        // closing counts as 0 or 1 here and skips the slash. Without a ">" the tag reaches to the
        // end of the line.
        const std::string_view tag = line.substr(closing, line.find('>') - closing);
        if (tag.starts_with("br"))
            emit("\n");
        else if (tag.starts_with("color")) {
            const size_t equals = tag.find('=');
            if (closing || equals == tag.npos)
                color = normal;
            else {
                // Needs all eight digits, red first and alpha last: 0xff0000ff is opaque red, but
                // 0xff0000 would be green with alpha 0.
                const auto bits = uint32_t(std::strtoul(std::string(tag.substr(equals + 1)).c_str(), nullptr, 16));
                color = {uint8_t(bits >> 24), uint8_t(bits >> 16), uint8_t(bits >> 8), uint8_t(bits)};
            }
        } else
            continue; // any other "<" is dropped, and what follows it is text
        const size_t end = line.find('>');
        if (end == line.npos)
            return runs;
        line.remove_prefix(end + 1);
    }
}

bool vqSemiHtmlTextManager::init(std::string_view font, Rgba color, float fontSize, CVector2<float> lineBox,
                                 bool outline) {
    m_font = fontOfPlayer(font);
    m_color = color;
    m_fontSize = fontSize;
    m_lineBox = lineBox;
    m_outline = outline;
    return true;
}

void vqSemiHtmlTextManager::setText(std::string_view text) {
    m_text = text;
    clear();
    float y = 0;
    for (const std::string& line : vqLib::Tokenize(text, "|\n")) {
        RunText* shown = add(build<RunText>(), 11);
        for (const vqSemiHtmlRun& run : parseSemiHtml(line, m_color))
            shown->addRun(run.text, {m_font, m_fontSize}, run.color);
        shown->setWidth(m_lineBox.x);
        if (m_outline)
            shown->setOutline(1, {0, 0, 0});
        shown->setAnchor({0, 1});
        shown->setPosition({0, y});
        // y grows upwards. A line wrapped into two at a distance of 20 puts the next at -40; an
        // empty one still takes 20.
        y -= m_lineBox.y * float(std::max<size_t>(1, shown->lineCount()));
    }
    m_height = -y;
}

// Reaches only the lines there now; a later setText() makes new ones without it.
void vqSemiHtmlTextManager::setAlpha(float alpha) {
    for (const Ptr<Node>& line : children())
        line->setOpacity(vqColorF::byte(alpha));
}
