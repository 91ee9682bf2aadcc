#include "platform/desktop/look.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "engine/language.h"

using namespace canvas;

namespace platform::look {
namespace {
constexpr int squareSide = 64;
constexpr Vec2 buttonSize{330, buttonHeight};

// A white square with round corners, to be stretched and tinted.
Ptr<Texture> roundSquare() {
    static Weak<Texture> made;
    if (made)
        return Ptr<Texture>(made.get());
    constexpr float half = squareSide / 2, radius = 28;
    const auto beyond = [](int at) { return std::max(0.f, std::abs(float(at) + 0.5f - half) - (half - radius)); };
    std::vector<uint32_t> pixels;
    for (int y = 0; y < squareSide; ++y)
        for (int x = 0; x < squareSide; ++x) {
            const float cover = std::clamp(radius - std::hypot(beyond(x), beyond(y)) + 0.5f, 0.f, 1.f);
            pixels.push_back(uint32_t(cover * 255) << 24 | 0xFFFFFF);
        }
    Ptr<Texture> texture = textures::make("round square", squareSide, squareSide, pixels);
    made = texture;
    return texture;
}

Ptr<Text> text(const std::string& words, float size, Rgb color) {
    Ptr<Text> text = Text::of(words, {.font = TEXTURE_FONT_NAME(true), .size = size, .v = Align::Centre});
    text->setColor(color);
    return text;
}

Ptr<Node> buttonFace(const Choice& choice, float sink) {
    constexpr float lip = 8;
    constexpr Vec2 middle = buttonSize * 0.5f, plate{buttonSize.x, buttonSize.y - lip};
    const Vec2 top = middle + Vec2{0, lip / 2 - sink};
    Ptr<Node> face = build<Node>();
    face->setSize(buttonSize);
    put(*face, board(plate, choice.colors.edge), middle - Vec2{0, lip / 2});
    put(*face, board(plate, choice.colors.face), top);
    put(*face, line(choice.words, 38, buttonSize.x - 40, choice.colors.words), top);
    return face;
}
}

float scaleOfWindow() { return std::min(app::window().x / 1920, app::window().y / 1080); }

Ptr<Node> board(Vec2 size, Rgb color, uint8_t opacity) {
    const float shrunk = std::min(1.f, std::min(size.x, size.y) / squareSide);
    Ptr<NineSlice> board = NineSlice::of(roundSquare(), {0, 0, squareSide, squareSide}, {30, 30, 4, 4});
    board->setSize(size * (1 / shrunk));
    board->setScale(shrunk);
    board->setColor(color);
    board->setOpacity(opacity);
    return board;
}

Ptr<Node> card(Vec2 size) {
    constexpr Rgb shadow{60, 30, 10};
    Ptr<Node> card = build<Node>();
    card->setSize(size);
    card->setAnchor({0.5f, 0.5f});
    card->setPosition(app::window() * 0.5f);
    put(*card, board(size + Vec2{12, 12}, shadow, 70), size * 0.5f - Vec2{0, 10});
    put(*card, board(size, paper), size * 0.5f);
    card->setScale(scaleOfWindow() * 0.85f);
    card->start(easeOut(scaleTo(scaleOfWindow(), 0.12f), 2));
    return card;
}

Ptr<Text> line(const std::string& words, float size, float room, Rgb color) {
    Ptr<Text> line = text(words, size, color);
    line->setBold(line->style().font.find("Bold") == std::string::npos); // else it would clog
    line->setScale(std::min(1.f, room / std::max(1.f, line->size().x)));
    return line;
}

Ptr<Text> paragraph(const std::string& words, float size, float width, Rgb color, Align align) {
    Ptr<Text> paragraph = text(words, size, color);
    TextStyle style = paragraph->style();
    style.h = align;
    if (paragraph->size().x > width)
        style.box.x = width;
    paragraph->setStyle(style);
    return paragraph;
}

Ptr<Node> pill(const std::string& words, Rgb color, uint8_t opacity) {
    Ptr<Text> label = text(words, 28, white);
    Ptr<Node> pill = build<Node>();
    pill->setSize({label->size().x + 52, 56});
    put(*pill, board(pill->size(), color, opacity), pill->size() * 0.5f);
    put(*pill, std::move(label), pill->size() * 0.5f);
    return pill;
}

void addButtons(Node& card, const Choice& first, const Choice& second, std::function<void(int)> chosen) {
    constexpr float sunk = 6, gap = 28;
    Menu* menu = card.add(build<Menu>());
    menu->setPosition({card.size().x / 2, edge + buttonSize.y / 2});
    const float aside = first.words.empty() || second.words.empty() ? 0 : (buttonSize.x + gap) / 2;
    const auto addButton = [&](const Choice& choice, int number, float x) {
        if (choice.words.empty())
            return;
        const auto clicked = [=](Button&) { chosen(number); };
        menu->add(build<Button>(buttonFace(choice, 0), buttonFace(choice, sunk), nullptr, clicked), number)
            ->setPosition({x, 0});
    };
    addButton(first, 1, aside);
    addButton(second, 0, -aside);
}
}
