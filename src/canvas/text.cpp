#include "canvas/text.h"
#include "canvas/fonts.h"
#include "canvas/paint.h"
#include "canvas/utf8.h"

namespace canvas {

struct Text::Setting {
    struct Sign {
        char32_t code;
        float x;
    };
    struct Line {
        size_t from, to; // signs
        float width, x, baseline;
    };
    std::string text;
    TextStyle style;
    bool bold = false;
    float edge = 0;
    Rgba edgeColor{0, 0, 0, 0}, shadowColor{0, 0, 0, 0};
    Vec2 shadow;
    Font* font = nullptr;
    std::vector<Sign> signs;
    std::vector<Line> lines;

    Vec2 layOut(); // answers the size of the label
    void breakLines();
    Vec2 placeLines();
};

namespace {

bool isKorean(char32_t c) { return (c >= 0x3130 && c < 0x3190) || (c >= 0xAC00 && c < 0xD800); }
// Japanese and Chinese lines may end behind any sign. Korean has spaces between its words, as English has.
bool breaksAnywhere(char32_t c) { return ((c >= 0x2E80 && c < 0xFE00) || (c >= 0xFF00 && c < 0xFFF0)) && !isKorean(c); }
bool staysBehind(char32_t c) {
    constexpr std::u32string_view signs =
        U"、。，．・：？！」』）］｝ー〜…ぁぃぅぇぉっゃゅょァィゥェォッャュョ々,.:!?)%";
    return signs.find(c) != signs.npos;
}
bool staysBefore(char32_t c) { return std::u32string_view(U"「『（［｛(").find(c) != std::u32string_view::npos; }
bool isHiragana(char32_t c) { return c >= 0x3041 && c < 0x30A0; }
bool leadsOn(char32_t c) { return c == U'お' || c == U'ご' || c == U'っ'; } // hiragana that don't end a word
bool isPause(char32_t c) {
    return std::u32string_view(U" 、。，．・：？！」』）…を?!").find(c) != std::u32string_view::npos;
}
float share(Align align) { return align == Align::Start ? 0.f : align == Align::Centre ? 0.5f : 1.f; }
}

bool mayBreak(char32_t before, char32_t next) {
    return before == ' ' ||
           ((breaksAnywhere(next) || breaksAnywhere(before)) && !staysBehind(next) && !staysBefore(before));
}

// A Japanese word takes its endings and particles, all in hiragana, behind it.
bool endsPhrase(char32_t before, char32_t next) {
    const bool endsEnding = isHiragana(before) && !isHiragana(next) && !leadsOn(before);
    return mayBreak(before, next) && (isPause(before) || endsEnding || staysBefore(next));
}

void LineEnd::note(size_t place, char32_t before, char32_t next, float filled) {
    constexpr float nearlyEmpty = 0.25f;
    if (mayBreak(before, next))
        m_any = place;
    if (filled > nearlyEmpty && endsPhrase(before, next))
        m_phrase = place;
}

Vec2 Text::Setting::layOut() {
    font = &Font::of(style.font, style.size, bold);
    breakLines();
    return placeLines();
}

void Text::Setting::breakLines() {
    signs.clear();
    lines.clear();
    const float room = style.box.x > 0 ? std::max(1.f, style.box.x - 2 * edge) : INFINITY;
    size_t start = 0; // the line begins at this sign
    LineEnd lineEnd;
    float x = 0;
    const auto endLine = [&](size_t end) {
        size_t seen = end;
        while (seen > start && signs[seen - 1].code == ' ')
            --seen;
        const float width = seen > start ? signs[seen - 1].x + font->glyph(signs[seen - 1].code).advance : 0;
        lines.push_back({start, end, width, 0, 0});
        start = end;
        lineEnd = {};
        const float shift = end < signs.size() ? signs[end].x : 0;
        for (size_t i = end; i < signs.size(); ++i)
            signs[i].x -= shift;
        x -= shift;
    };
    for (const char32_t code : fromUtf8(text)) {
        if (code == '\r')
            continue;
        if (code == '\n') {
            endLine(signs.size());
            x = 0;
            continue;
        }
        const float advance = font->glyph(code).advance;
        if (signs.size() > start)
            lineEnd.note(signs.size(), signs.back().code, code, x / room);
        signs.push_back({code, x});
        x += advance;
        if (x > room && code != ' ' && signs.size() - start > 1)
            endLine(lineEnd.best(signs.size() - 1));
    }
    endLine(signs.size());
}

Vec2 Text::Setting::placeLines() {
    float widest = 0;
    for (const Line& line : lines)
        widest = std::max(widest, line.width);
    const float high = float(lines.size()) * font->lineHeight;
    const Vec2 size{style.box.x > 0 ? style.box.x : std::ceil(widest) + 2 * edge,
                    style.box.y > 0 ? style.box.y : std::ceil(high) + 2 * edge};
    float baseline = size.y - edge - (size.y - 2 * edge - high) * share(style.v) - font->ascent;
    for (Line& line : lines) {
        line.x = edge + (size.x - 2 * edge - line.width) * share(style.h);
        line.baseline = baseline;
        baseline -= font->lineHeight;
    }
    return size;
}

Text::Text()
    : m_setting(std::make_unique<Setting>()) {
    Node::setAnchor({0.5f, 0.5f});
}
Text::~Text() = default;

Ptr<Text> Text::of(std::string_view text, TextStyle style) {
    struct Made : Text {};
    Ptr<Text> label = build<Made>();
    label->m_setting->text = text;
    label->setStyle(std::move(style));
    return label;
}

const std::string& Text::text() const { return m_setting->text; }
const TextStyle& Text::style() const { return m_setting->style; }

void Text::setText(std::string_view text) {
    if (m_setting->text == text)
        return;
    m_setting->text = text;
    setSize(m_setting->layOut());
}

void Text::setStyle(TextStyle style) {
    m_setting->style = std::move(style);
    setSize(m_setting->layOut());
}

void Text::setOutline(float width, Rgba color) {
    m_setting->edge = std::max(0.f, width);
    m_setting->edgeColor = color;
    setSize(m_setting->layOut());
}

void Text::setShadow(Vec2 offset, Rgba color) {
    m_setting->shadow = offset;
    m_setting->shadowColor = color;
    placeChanged();
}

void Text::setBold(bool on) {
    if (std::exchange(m_setting->bold, on) == on)
        return;
    setSize(m_setting->layOut());
}

Rect Text::ink() const {
    const float more = m_setting->style.size / 2 + std::abs(m_setting->shadow.x) + std::abs(m_setting->shadow.y);
    // A text can be higher than its box.
    const float over = std::max(0.f, float(m_setting->lines.size()) * m_setting->font->lineHeight - size().y);
    return {-more, -more - over, size().x + 2 * more, size().y + 2 * (more + over)};
}

void Text::paint(Painter& painter) {
    const Setting& s = *m_setting;
    const Rgba color = tint();
    if (color.a == 0 || s.signs.empty())
        return;
    // A label that stands upright in its own size is drawn on whole pixels, which keeps it sharp.
    const Affine place = painter.place();
    Affine snapped = place;
    if (place.b == 0 && place.c == 0 && std::abs(place.a - 1) < 0.01f)
        snapped.x0 = std::round(place.x0), snapped.y0 = std::round(place.y0);
    painter.setPlace(snapped);

    const auto pass = [&](Vec2 offset, Rgba tinted, float edge) {
        for (const Setting::Line& line : s.lines) {
            const Rect box = place(
                {line.x - s.style.size, line.baseline - s.style.size, line.width + 2 * s.style.size, 3 * s.style.size});
            if (!box.meets(painter.view()))
                continue;
            for (size_t i = line.from; i < line.to; ++i) {
                const Glyph::Image& image =
                    edge > 0 ? s.font->edge(s.signs[i].code, edge) : s.font->plain(s.signs[i].code);
                image.paint(painter, Vec2{line.x + s.signs[i].x, line.baseline} + offset, tinted, shade());
            }
        }
    };
    const auto faded = [&](Rgba c) {
        c.a = uint8_t(c.a * color.a / 255);
        return c;
    };
    if (s.shadowColor.a)
        pass(s.shadow, faded(s.shadowColor), s.edge);
    if (s.edge > 0 && s.edgeColor.a)
        pass({}, faded(s.edgeColor), s.edge);
    pass({}, color, 0);
    painter.setPlace(place);
}
}
