#include "platform/desktop/message_box.h"
#include "canvas/app.h"
#include "canvas/menu.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
#include "canvas/text.h"

using namespace canvas;

namespace platform {
namespace {

constexpr Rgb paper{255, 250, 240}, textColor{88, 60, 44}, softText{128, 100, 82};
struct Colors {
    Rgb face, edge, words;
};
constexpr Colors yes{{255, 153, 51}, {214, 106, 22}, {255, 255, 255}},
    no{{238, 224, 204}, {209, 188, 160}, {120, 92, 72}};

// A white square with round corners, to be stretched and tinted.
Ptr<Texture> roundSquare() {
    constexpr int side = 64;
    constexpr float radius = 28;
    std::vector<uint32_t> pixels;
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            const auto beyond = [](int at) {
                return std::max(0.f, std::abs(float(at) + 0.5f - side / 2) - (side / 2 - radius));
            };
            const float cover = std::clamp(radius - std::hypot(beyond(x), beyond(y)) + 0.5f, 0.f, 1.f);
            pixels.push_back(uint32_t(cover * 255) << 24 | 0xFFFFFF);
        }
    return textures::make("round square", side, side, pixels);
}

Ptr<NineSlice> board(Vec2 size, Rgb color, uint8_t opacity = 255) {
    static Weak<Texture> made;
    Ptr<Texture> texture = made ? Ptr<Texture>(made.get()) : roundSquare();
    made = texture;
    Ptr<NineSlice> board = NineSlice::of(texture, {0, 0, 64, 64}, {30, 30, 4, 4});
    board->setSize(size);
    board->setColor(color);
    board->setOpacity(opacity);
    return board;
}

Ptr<Text> label(const std::string& words, float size, float width, Rgb color) {
    TextStyle style;
    style.font = "font/BMHANNAPro.ttf";
    style.size = size;
    style.h = style.v = Align::Centre;
    Ptr<Text> text = Text::of(words, style);
    if (text->size().x > width) {
        style.box.x = width;
        text->setStyle(style);
    }
    text->setColor(color);
    return text;
}

Ptr<Node> buttonFace(Vec2 size, const std::string& words, const Colors& colors, float sink) {
    Ptr<Node> face = build<Node>();
    face->setSize(size);
    const auto put = [&](Ptr<Node> part, Vec2 at) { face->add(std::move(part))->setPosition(at); };
    put(board({size.x, size.y - 8}, colors.edge), {size.x / 2, size.y / 2 - 4});
    put(board({size.x, size.y - 8}, colors.face), {size.x / 2, size.y / 2 + 4 - sink});
    Ptr<Text> text = label(words, 38, -1, colors.words);
    text->setScale(std::min(1.f, (size.x - 40) / std::max(1.f, text->size().x)));
    put(std::move(text), {size.x / 2, size.y / 2 + 4 - sink});
    return face;
}

float scaleOfWindow() { return std::min(app::window().x / 1920, app::window().y / 1080); }
}

bool MessageBox::init(const engine::MessageBox& box, Answer answer) {
    ColorLayer::init({0, 0, 0}, 150);
    m_answer = std::move(answer);
    constexpr float width = 820, edge = 56, gap = 36;
    constexpr Vec2 buttonSize{330, 104};

    Ptr<Text> title = box.title.empty() ? nullptr : label(box.title, 46, width - 2 * edge, textColor);
    Ptr<Text> message = label(box.message, 38, width - 2 * edge, softText);
    const float titleHeight = title ? title->size().y + gap : 0;
    const Vec2 size{width, edge + titleHeight + message->size().y + gap + buttonSize.y + edge};

    Ptr<Node> card = build<Node>();
    card->setSize(size);
    card->setAnchor({0.5f, 0.5f});
    card->setPosition(app::window() * 0.5f);
    card->add(board(size + Vec2{12, 12}, {60, 30, 10}, 70))->setPosition(size * 0.5f - Vec2{0, 10});
    card->add(board(size, paper))->setPosition(size * 0.5f);
    float top = size.y - edge;
    if (title) {
        card->add(title)->setPosition({width / 2, top - title->size().y / 2});
        top -= titleHeight;
    }
    card->add(message)->setPosition({width / 2, top - message->size().y / 2});

    Menu* menu = card->add(build<Menu>());
    menu->setPosition({});
    const auto addButton = [&](const std::string& words, int number, const Colors& colors, float x) {
        auto clicked = [this](Button& button) { choose(button.z()); };
        menu->add(build<Button>(buttonFace(buttonSize, words, colors, 0), buttonFace(buttonSize, words, colors, 6),
                                nullptr, clicked),
                  number)
            ->setPosition({x, edge + buttonSize.y / 2});
    };
    const float aside = box.second.empty() ? 0 : buttonSize.x / 2 + 14;
    addButton(box.first, 1, yes, width / 2 + aside);
    if (!box.second.empty())
        addButton(box.second, 0, no, width / 2 - aside);

    const float scale = scaleOfWindow();
    card->setScale(scale * 0.85f);
    card->start(easeOut(scaleTo(scale, 0.12f), 2));
    add(std::move(card));

    listen(everyFinger());
    listen(KeyUp{.released = [](int) {}, .swallow = true}); // a question is answered, not left
    return true;
}

void MessageBox::show() {
    if (Scene* scene = app::scene())
        scene->add(Ptr<Node>(this), boxHeight);
    else
        app::post(this, [this] { show(); });
}

void MessageBox::exited() {
    if (m_answer)
        app::post(this, [this] { show(); });
}

void MessageBox::choose(int button) {
    const Answer answer = std::exchange(m_answer, {});
    leave();
    if (answer)
        answer(button);
}

bool Toast::init(const std::string& text, float seconds) {
    const Vec2 window = app::window();
    Ptr<Text> words = label(text, 34, 1100, {255, 255, 255});
    Ptr<NineSlice> back = board(words->size() + Vec2{72, 36}, {40, 30, 28});
    const auto comeAndGo = [&](uint8_t opacity) {
        return inOrder({fadeTo(opacity, 0.2f), wait(seconds), fadeTo(0, 0.4f)});
    };
    words->setOpacity(0);
    back->setOpacity(0);
    words->start(comeAndGo(255));
    back->start(comeAndGo(215));
    add(std::move(back));
    add(std::move(words));
    setPosition({window.x / 2, window.y * 0.16f});
    setScale(scaleOfWindow());
    start(inOrder({wait(seconds + 0.7f), leaveParent()}));
    return true;
}
}
