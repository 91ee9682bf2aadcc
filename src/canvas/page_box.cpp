#include "canvas/extras.h"
#include "canvas/files.h"
#include "canvas/http.h"
#include "canvas/scroll.h"
#include "canvas/utf8.h"

namespace canvas {
namespace {

constexpr float textSize = 30, indent = 40, gap = 14;
constexpr size_t longestPage = 1 << 20; // bytes
constexpr Rgb linkColor{32, 104, 196};

struct Piece {
    std::string text, link;
};
struct Block { // a heading, a paragraph or a point of a list
    float size = textSize, left = 0;
    std::string mark; // before a point
    std::vector<Piece> pieces;
};

std::string lower(std::string_view text) {
    std::string out(text);
    for (char& c : out)
        c = c >= 'A' && c <= 'Z' ? char(c + 32) : c;
    return out;
}

class Reader {
public:
    std::vector<Block> read(std::string_view html) {
        startBlock();
        while (!html.empty()) {
            const size_t tag = html.find('<');
            if (m_skipped.empty())
                addText(html.substr(0, tag));
            if (tag == std::string_view::npos)
                break;
            html.remove_prefix(tag);
            const size_t end = html.starts_with("<!--") ? html.find("-->") : html.find('>');
            if (end == std::string_view::npos)
                break;
            if (html[1] != '!')
                readTag(html.substr(1, end - 1));
            html.remove_prefix(html.find('>', end) + 1);
        }
        std::erase_if(m_blocks, [](const Block& block) { return block.pieces.empty(); });
        return std::move(m_blocks);
    }

private:
    void startBlock() {
        m_blocks.emplace_back();
        m_blocks.back().left = indent * float(m_lists.size());
    }

    void readTag(std::string_view tag) {
        const bool closing = tag.starts_with('/');
        const std::string name =
            lower(tag.substr(closing, std::min(tag.find_first_of(" \t\r\n/", 1), tag.size()) - closing));
        if (!m_skipped.empty()) {
            if (closing && name == m_skipped)
                m_skipped.clear();
        } else if (!closing && (name == "head" || name == "script" || name == "style"))
            m_skipped = name;
        else if (name == "a")
            m_link = closing ? "" : attribute(tag, "href");
        else if (name == "br")
            add("\n");
        else if (name == "ul" || name == "ol") {
            if (!closing)
                m_lists.push_back(name == "ol" ? 1 : 0);
            else if (!m_lists.empty())
                m_lists.pop_back();
            startBlock();
        } else if (name == "li") {
            startBlock();
            if (!closing && !m_lists.empty())
                m_blocks.back().mark = m_lists.back() ? std::to_string(m_lists.back()++) + "." : "•";
        } else if (name.size() == 2 && name[0] == 'h' && name[1] >= '1' && name[1] <= '6') {
            startBlock();
            if (!closing)
                m_blocks.back().size = textSize * (1.75f - 0.15f * float(name[1] - '1'));
        } else
            for (const char* other : {"p", "div", "tr", "hr", "table", "section", "blockquote"})
                if (name == other)
                    startBlock();
    }

    static std::string attribute(std::string_view tag, std::string_view name) {
        const size_t at = lower(tag).find(std::string(name) + "=");
        if (at == std::string::npos)
            return "";
        tag.remove_prefix(at + name.size() + 1);
        const bool quoted = tag.starts_with('"') || tag.starts_with('\'');
        const size_t end = quoted ? tag.find(tag[0], 1) : tag.find_first_of(" \t\r\n");
        return std::string(tag.substr(quoted, std::min(end, tag.size()) - quoted));
    }

    // Blanks count once, and not at all at the start of a block.
    void addText(std::string_view raw) {
        std::vector<Piece>& pieces = m_blocks.back().pieces;
        std::string text;
        for (size_t i = 0; i < raw.size(); ++i) {
            const bool blank = raw[i] == ' ' || raw[i] == '\n' || raw[i] == '\r' || raw[i] == '\t';
            const char before = !text.empty() ? text.back() : pieces.empty() ? ' ' : pieces.back().text.back();
            if (blank && before != ' ' && before != '\n')
                text += ' ';
            else if (raw[i] == '&')
                i += readEntity(raw.substr(i), text) - 1;
            else if (!blank)
                text += raw[i];
        }
        if (!text.empty())
            add(text);
    }

    void add(const std::string& text) {
        std::vector<Piece>& pieces = m_blocks.back().pieces;
        if (pieces.empty() || pieces.back().link != m_link)
            pieces.push_back({"", m_link});
        pieces.back().text += text;
    }

    static size_t readEntity(std::string_view raw, std::string& out) {
        static constexpr std::pair<std::string_view, const char*> known[] = {
            {"&amp;", "&"},  {"&lt;", "<"},        {"&gt;", ">"},  {"&quot;", "\""},
            {"&apos;", "'"}, {"&nbsp;", "\u00a0"}, {"&copy;", "©"}};
        for (auto [name, sign] : known)
            if (raw.starts_with(name)) {
                out += sign;
                return name.size();
            }
        const size_t end = raw.substr(0, 10).find(';');
        if (raw.starts_with("&#") && end != std::string_view::npos) {
            const std::string digits(raw.substr(2, end - 2));
            const bool hex = digits.starts_with('x') || digits.starts_with('X');
            const unsigned long code = std::strtoul(digits.c_str() + hex, nullptr, hex ? 16 : 10);
            out += toUtf8(code >= ' ' && (code < 0xD800 || (code >= 0xE000 && code < 0x110000)) ? char32_t(code)
                                                                                                : U'\uFFFD');
            return end + 1;
        }
        out += '&';
        return 1;
    }

    std::vector<Block> m_blocks;
    std::vector<int> m_lists; // the next number, 0: points
    std::string m_link, m_skipped;
};

bool isHeading(const Block& block) {
    return block.size > textSize && std::ranges::all_of(block.pieces, &std::string::empty, &Piece::link);
}

Ptr<Text> headingOf(const Block& block, const std::string& font, float width) {
    std::string words;
    for (const Piece& piece : block.pieces)
        words += piece.text;
    Ptr<Text> heading = Text::of(words, {font, block.size, {width, -1}});
    heading->setBold(font.find("Bold") == font.npos); // else it would clog
    heading->setAnchor({0, 0});
    return heading;
}
}

bool PageBox::isRemote(std::string_view address) {
    return address.starts_with("http://") || address.starts_with("https://");
}

Ptr<PageBox> PageBox::of(Vec2 size, std::string font) {
    struct Made : PageBox {};
    Ptr<PageBox> box = build<Made>();
    box->setSize(size);
    box->m_font = std::move(font);
    box->setColor({74, 52, 36});
    box->m_view = box->add(build<ScrollView>());
    box->m_view->setSize(size);
    box->m_view->showBar(6, 70);
    Finger finger; // nothing below the page hears its touches
    finger.swallow = true;
    finger.began = [page = box.get()](const Touch& touch) {
        return page->shown() && Rect{0, 0, page->size().x, page->size().y}.contains(page->toLocal(touch.at));
    };
    finger.ended = [page = box.get()](const Touch& touch) {
        if ((touch.at - touch.start).length() < 10)
            page->tap(touch.at);
    };
    box->listen(std::move(finger));
    return box;
}

void PageBox::show(Name address) {
    m_shown = address;
    if (!isRemote(address))
        return fill(files::read(address).value_or(""));
    fill("");
    const auto arrived = [this, asked = m_shown](const HttpReply& reply) {
        if (asked == m_shown)
            fill(reply.ok ? reply.body : "");
    };
    get(m_shown, this, arrived, longestPage);
}

void PageBox::fill(std::string_view html) {
    m_links.clear();
    Ptr<Node> page = build<Node>();
    const float width = size().x - 10; // beside the bar
    float height = 0;
    std::vector<std::pair<Node*, float>> placed; // with their distance from the top
    const auto lay = [&](Ptr<Node> words, float left) {
        words->setPosition({left, 0});
        placed.push_back({page->add(words), height + words->size().y});
        height += words->size().y + gap;
    };
    for (const Block& block : Reader().read(html)) {
        if (isHeading(block)) {
            Ptr<Text> heading = headingOf(block, m_font, width - block.left);
            heading->setColor(color());
            height += gap; // it stands closer to what it heads
            lay(heading, block.left);
            continue;
        }
        Ptr<RunText> text = build<RunText>();
        int run = 0;
        for (const Piece& piece : block.pieces) {
            text->addRun(piece.text, {m_font, block.size}, piece.link.empty() ? color() : linkColor);
            if (!piece.link.empty())
                m_links.push_back({text, run, piece.link});
            ++run;
        }
        text->setWidth(width - block.left);
        if (!block.mark.empty()) {
            Text* mark = page->add(Text::of(block.mark, {m_font, block.size}));
            mark->setColor(color());
            mark->setAnchor({1, 1});
            mark->setPosition({block.left - 8, 0});
            placed.push_back({mark, height});
        }
        lay(text, block.left);
    }
    for (auto [node, down] : placed)
        node->setPosition({node->position().x, height - down});
    page->setSize({width, height});
    m_view->setContent(page, {width, height});
}

void PageBox::tap(Vec2 world) {
    const RunText* text = nullptr;
    int touched = -1;
    for (const Link& link : m_links) {
        if (link.text && link.text.get() != text) { // a paragraph may have thousands
            text = link.text.get();
            touched = text->runAt(text->toLocal(world));
        }
        if (link.text && touched == link.run)
            return follow(std::string(link.target));
    }
}

// Only pages can be shown: letters, numbers to call and places within a page lead nowhere.
void PageBox::follow(const std::string& link) {
    if (isRemote(link))
        return show(link);
    if (link.empty() || link[0] == '#' || link.substr(0, link.find('/')).find(':') != std::string::npos)
        return;
    const size_t host = isRemote(m_shown) ? m_shown.find('/', 8) : std::string::npos;
    const size_t folder = m_shown.rfind('/');
    if (link[0] == '/')
        show(isRemote(m_shown) ? m_shown.substr(0, host) + link : link.substr(1));
    else if (isRemote(m_shown) && host == std::string::npos)
        show(m_shown + "/" + link);
    else
        show(m_shown.substr(0, folder == std::string::npos ? 0 : folder + 1) + link);
}
}
