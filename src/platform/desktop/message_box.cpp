#include "platform/desktop/message_box.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "platform/desktop/look.h"

using namespace canvas;

namespace platform {
using namespace look;
namespace {
constexpr int onlyButton = 1;
}

bool MessageBox::init(const engine::MessageBox& box, std::function<void(int)> given) {
    cover(boxHeight, 150);
    m_answer = std::move(given);
    m_isQuestion = !box.second.empty();
    constexpr float width = 820, gap = 36;
    constexpr Vec2 byItsTop{0.5f, 1};

    Ptr<Text> title = box.title.empty() ? nullptr : paragraph(box.title, 46, width - 2 * edge, brown);
    Ptr<Text> message = paragraph(box.message, 38, width - 2 * edge, softBrown);
    const float titleHeight = title ? title->size().y + gap : 0;
    Node& paper = *add(card({width, edge + titleHeight + message->size().y + gap + buttonHeight + edge}));
    const float top = paper.size().y - edge;
    if (title)
        put(paper, title, {width / 2, top}, byItsTop);
    put(paper, message, {width / 2, top - titleHeight}, byItsTop);

    const std::string first = box.first.empty() ? "OK" : box.first; // else nobody could answer
    addButtons(paper, {first, orange}, {box.second, plain}, [this](int button) { answer(button); });
    return true;
}

void MessageBox::backKey() {
    if (!m_isQuestion)
        answer(onlyButton);
}

void MessageBox::answer(int button) {
    dismiss();
    m_answer(button);
}

bool Toast::init(const std::string& text, float seconds) {
    constexpr float gap = 12;
    ColorLayer::init({0, 0, 0}, 0);
    setZ(toastHeight);
    Ptr<Text> words = paragraph(text, 34, 1100, white);
    Ptr<Node> back = board(words->size() + Vec2{72, 36}, dusk);
    const auto comeAndGo = [&](uint8_t opacity) {
        return inOrder({fadeTo(opacity, 0.2f), wait(seconds), fadeTo(0, 0.4f)});
    };
    words->setOpacity(0);
    back->setOpacity(0);
    words->start(comeAndGo(255));
    back->start(comeAndGo(215));
    const float height = back->bounds().h;
    liftOthers((height + gap) * scaleOfWindow());
    m_line = put(*this, build<Node>(), app::window() * Vec2{0.5f, 0.13f});
    m_line->setScale(scaleOfWindow());
    put(*m_line, std::move(back), {0, height / 2});
    put(*m_line, std::move(words), {0, height / 2});
    start(inOrder({wait(seconds + 0.7f), call([this] { dismiss(); })}));
    return true;
}

void Toast::liftOthers(float height) const {
    if (const Scene* scene = app::scene())
        for (const Ptr<Node>& child : scene->children())
            if (const auto* other = dynamic_cast<const Toast*>(child.get()))
                other->m_line->setPosition(other->m_line->position() + Vec2{0, height});
}
}
