#include "platform/desktop/sheet.h"
#include "engine/string_helper.h"
#include "gamedata/string_table.h"

using namespace canvas;

namespace platform {
using namespace look;
namespace {
constexpr float headHeight = 124, gap = 32;

void addHead(Node& paper, const Sheet::Look& look) {
    const Vec2 size = paper.size();
    const float bottom = size.y - headHeight, middle = bottom + headHeight / 2;
    const auto addStripe = [&](float y, float height, Rgb color) {
        Node* stripe = paper.add(build<ColorLayer>(color, uint8_t(255)));
        stripe->setSize({size.x, height});
        stripe->setPosition({0, y});
    };
    put(paper, board({size.x, headHeight}, look.colors.face), {size.x / 2, middle});
    addStripe(bottom, headHeight / 2, look.colors.face); // only the upper corners are round
    addStripe(bottom - 6, 6, look.colors.edge);

    constexpr float signRoom = 104;
    put(paper, Picture::load(look.sign), {edge - 8, middle}, leftEnd);
    const Node* tag = put(paper, pill(wordsOf("stand_in"), look.colors.edge, 255), {size.x - edge, middle}, rightEnd);
    const float room = size.x - 2 * edge - signRoom - tag->size().x - gap;
    put(paper, line(wordsOf(look.title), 48, room, white), {edge + signRoom, middle}, leftEnd);
}
}

bool Sheet::init(const Look& look, Answer given) {
    cover(sheetHeight, 170);
    m_answer = std::move(given);
    constexpr float foot = edge + buttonHeight + gap;
    Node& paper = *add(card({look.body.x + 2 * edge, foot + look.body.y + gap + headHeight}));
    addHead(paper, look);
    m_body = put(paper, build<Node>(), {edge, foot}, {0, 0});
    m_body->setSize(look.body);
    addButtons(paper, {wordsOf(look.yes), look.prefersNo ? plain : look.colors},
               {wordsOf(look.no), look.prefersNo ? look.colors : plain}, [this](int number) { answer(number == 1); });
    return true;
}

void Sheet::answer(bool yes) {
    dismiss();
    if (m_answer)
        m_answer(yes);
}

std::string wordsOf(std::string_view key) {
    return vqStringHelper::replaceEnterCodeToLineFeed(vqStringManager::the().getString(key));
}
}
