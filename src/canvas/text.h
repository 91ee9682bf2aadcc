// Labels. A size is right as soon as the label is made or changed, also without a window.
#pragma once
#include "canvas/node.h"

namespace canvas {

enum class Align { Start, Centre, End };

struct TextStyle {
    std::string font{}; // "": the bundled one
    float size = 24;
    Vec2 box{-1, -1}; // a side of -1 or 0 is free; a given width wraps, also Korean and Japanese without spaces
    Align h = Align::Start, v = Align::Start; // v: Start is the top
};

class Text : public Node { // anchor (0.5, 0.5)
public:
    ~Text() override;
    static Ptr<Text> of(std::string_view, TextStyle);
    void setText(std::string_view);
    const std::string& text() const;
    const TextStyle& style() const;
    void setStyle(TextStyle);
    // An outline grows the label on every side by its width and moves the glyphs in, also when it is transparent.
    void setOutline(float width, Rgba);
    void setShadow(Vec2 offset, Rgba);
    void setBold(bool);

protected:
    Text(); // without a font: only of() makes one that can be drawn
    void paint(Painter&) override;
    Rect ink() const override;

private:
    struct Setting; // the words, laid out
    std::unique_ptr<Setting> m_setting;
};

class DigitText : public Node { // signs of one size from a picture strip; anchor (0.5, 0.5)
public:
    DigitText();
    static Ptr<DigitText> of(std::string_view, Name strip, Vec2 glyph, char first);
    void setText(std::string_view);

protected:
    void paint(Painter&) override;

private:
    Ptr<class Texture> m_strip;
    std::string m_text;
    Vec2 m_glyph;
    char m_first = '0';
};

class RunText : public Node { // one wrapped text of many colours and sizes; its opacity covers all runs
public:
    void addRun(std::string_view, TextStyle, Rgba); // of the style only font and size count
    void setWidth(float width);         // lays out the runs that are there, and wraps them; 0: only at line feeds
    void setOutline(float width, Rgba); // does not change the size
    int runAt(Vec2 own) const;          // the run whose sign is there; -1: none
    size_t lineCount() const { return m_lines; }
    std::string text() const;

protected:
    void paint(Painter&) override;

private:
    struct Sign {
        char32_t code;
        int run;
        float x, y; // of the pen
    };
    struct Run {
        class Font* font;
        Rgba color;
    };
    void arrange();
    float advance(const Sign&) const;
    std::vector<Run> m_runs;
    std::vector<Sign> m_signs;
    float m_width = 0, m_edge = 0;
    Rgba m_edgeColor;
    size_t m_lines = 0;
};
}
