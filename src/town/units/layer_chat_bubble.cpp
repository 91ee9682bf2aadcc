#include "town/units/layer_chat_bubble.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
#include "engine/label.h"
#include "engine/screen_metrics.h"
#include "framework/kit/buttons.h"
#include "progress/save.h"

using namespace canvas;

struct vqLayerChatBubble::Look {
    Ptr<Node> (*makeBox)();
    Vec2 size, tip;
    float textWidth, textRoom; // a higher text makes the box grow
    Vec2 textAnchor, textPlace;
};

namespace {
constexpr vqLayerChatBubble::Look speech{.makeBox = [] { return makeScale9Button("ui/Dialogue_Box_S01"); },
                                         .size = {465, 253},
                                         .tip = {238, 4},
                                         .textWidth = 423,
                                         .textRoom = 155,
                                         .textAnchor = {0.5f, 0.5f},
                                         .textPlace = {232, 150}};
constexpr vqLayerChatBubble::Look thought{.makeBox = [] { return Ptr<Node>(Picture::load("ui/Thinking_Box_S01.png")); },
                                          .size = {486, 395},
                                          .tip = {209, 4},
                                          .textWidth = 354,
                                          .textRoom = 200,
                                          .textAnchor = {0, 0.5f},
                                          .textPlace = {68, 237}};
}

void vqLayerChatBubble::showTalkBubble(std::string_view text, float seconds) { showDialogBox(speech, text, seconds); }
void vqLayerChatBubble::showChatBubble(std::string_view text, float seconds) { showDialogBox(thought, text, seconds); }

void vqLayerChatBubble::showDialogBox(const Look& look, std::string_view text, float seconds) {
    m_remaining = seconds;
    Ptr<Node> box = text.empty() ? nullptr : look.makeBox();
    m_ended = !box;
    if (m_ended)
        return;
    if (m_box)
        m_box->leave();
    m_box = add(std::move(box));
    addWords(look, text);

    const float slow = app::timeScale();
    m_box->setScale(0.1f);
    m_box->start(inOrder({easeIn(scaleTo(0.95f, 0.15f * slow), 2), scaleTo(0.75f, 0.05f * slow),
                          call([this] { endTalkSpriteAnimation(); })}));
    m_popsIn = true;
    updateEachStep();
}

void vqLayerChatBubble::addWords(const Look& look, std::string_view text) {
    const float fontSize = vqSave::the().getLanguage() == vqSave::English ? 32 : 34;
    Text* words = m_box->add(makeTextLabel(text, {0, 0, 0, 1}, TEXTURE_FONT_NAME(true), fontSize, {look.textWidth, -1},
                                           Align::Centre, Align::Centre),
                             0);
    const float growth = std::max(0.f, words->size().y - look.textRoom);
    const Vec2 size = look.size + Vec2{0, growth};
    m_box->setSize(size);
    m_box->setAnchor({look.tip.x / size.x, look.tip.y / size.y});
    words->setAnchor(look.textAnchor);
    words->setPosition(look.textPlace + Vec2{0, growth / 2});
}

void vqLayerChatBubble::update(float dt) {
    if (!m_box || m_popsIn || m_remaining <= 0)
        return;
    m_remaining -= dt;
    if (m_remaining > 0)
        return;
    m_box->leave();
    m_ended = true;
}
