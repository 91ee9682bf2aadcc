#include "devtools/pages/page_look.h"
#include "canvas/app.h"
#include "engine/label.h"
#include "engine/language.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "framework/kit/ink.h"

using namespace canvas;

namespace devtools {
void soundOfTap() { vqGame::the().playSound("sound/UI_General_Tab", "mp3"); }
void soundOfRefusal() { vqGame::the().playSound("sound/snd_menu_disable", "wav"); }

Plate::Plate(std::string_view file, Vec2 size, std::string_view text, float fontSize)
    : node(build<Node>())
    , picture(node->add(Picture::load(std::string(file))))
    , words(node->add(makeTextLabel("", {1, 1, 1, 1}, TEXTURE_FONT_NAME(true), fontSize), 1)) {
    node->setSize(size);
    picture->setScale({size.x / picture->size().x, size.y / picture->size().y});
    picture->setPosition(size * 0.5f);
    words->setAnchor({0.5f, 0.5f});
    words->setPosition(size * 0.5f);
    write(text);
}

void Plate::write(std::string_view text) const {
    constexpr float room = 0.88f; // of the width
    words->setText(text);
    framework::fit(*words, node->size().x * room);
}

void addPlateButton(Menu& menu, const Plate& plate, int number, Vec2 corner, std::function<void(int)> clicked) {
    makeMenu(&menu, plate.node, number, corner, [=](Button&) { clicked(number); });
}

Rect WordCards::frame() {
    const float scale = getGameUiScale(), strip = 200 * scale;
    return {10 * scale, strip, app::window().x, app::window().y - strip};
}

void WordCards::deal(int columns, std::span<const std::string> words) {
    const float scale = getGameUiScale();
    m_columns = columns;
    m_cardGap = Vec2{20, 40} * scale;
    m_cardSize = {app::window().x / float(columns) - m_cardGap.x, 60 * scale};
    initCommonLayerInfo(int(words.size()));
    for (int i = 0; i < std::ssize(words); ++i)
        add(Plate("button_small.png", m_cardSize, words[size_t(i)], 32 * scale).node)->setPosition(getCardPos(i));
    if (auto* view = dynamic_cast<ScrollView*>(parent()))
        view->showBar(5, 10);
}
}
