#include "platform/desktop/sheet.h"
#include "engine/string_helper.h"
#include "gamedata/string_table.h"

using namespace canvas;

namespace platform {
using namespace look;
namespace {
constexpr float headHeight = 124, gap = 32;

void addHead(Node& paper, const Sheet::Head& head) {
    const Vec2 size = paper.size();
    const float bottom = size.y - headHeight, middle = bottom + headHeight / 2;
    const auto addStripe = [&](float y, float height, Rgb color) {
        Node* stripe = paper.add(build<ColorLayer>(color, uint8_t(255)));
        stripe->setSize({size.x, height});
        stripe->setPosition({0, y});
    };
    put(paper, board({size.x, headHeight}, head.colors.face), {size.x / 2, middle});
    addStripe(bottom, headHeight / 2, head.colors.face); // only the upper corners are round
    addStripe(bottom - 6, 6, head.colors.edge);

    constexpr float signRoom = 104;
    put(paper, Picture::load(head.sign), {edge - 8, middle}, leftEnd);
    const Node* tag = put(paper, pill(wordsOf("stand_in"), head.colors.edge, 255), {size.x - edge, middle}, rightEnd);
    const float room = size.x - 2 * edge - signRoom - tag->size().x - gap;
    put(paper, line(wordsOf(head.title), 48, room, white), {edge + signRoom, middle}, leftEnd);
}
}

bool Sheet::init(const Head& head, Vec2 bodySize, const Buttons& buttons, Answer given) {
    cover(sheetHeight, 170);
    m_answer = std::move(given);
    constexpr float foot = edge + buttonHeight + gap;
    Node& paper = *add(card({bodySize.x + 2 * edge, foot + bodySize.y + gap + headHeight}));
    addHead(paper, head);
    m_body = put(paper, build<Node>(), {edge, foot}, {0, 0});
    m_body->setSize(bodySize);
    addButtons(paper, {wordsOf(buttons.yes), buttons.prefersNo ? plain : head.colors},
               {wordsOf(buttons.no), buttons.prefersNo ? head.colors : plain},
               [this](int number) { answer(number == 1); });
    return true;
}

void Sheet::answer(bool yes) {
    dismiss();
    if (m_answer)
        m_answer(yes);
}

std::string wordsOf(std::string_view key) { return vqStringHelper::replaceEnterCodeToLineFeed(textOf(key)); }
}
