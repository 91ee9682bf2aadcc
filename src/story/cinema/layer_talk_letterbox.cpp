#include "story/cinema/layer_talk_letterbox.h"
#include "canvas/motion.h"
#include "engine/lib.h"

using namespace canvas;

namespace {
constexpr float topShare = 0.14f, bottomShare = 0.24f, slideSeconds = 0.25f;
}

int vqLayerTalkLetterbox::getTalkLetterboxTypeByString(std::string_view words) {
    int type = 0;
    for (const std::string& word : vqLib::Tokenize(words, "|"))
        type |= word.empty() || word == "show" ? Show : word == "start" ? Start : word == "hide" ? Hide : 0;
    return type;
}

void vqLayerTalkLetterbox::initLayer(int type) {
    m_type = type;
    m_beforeTalkDone = !(type & Start) || type & Show; // a bar that stands has no way to go
    m_afterTalkDone = !(type & Hide);
    if (type == 0)
        return;
    m_top = addBar(topShare);
    m_bottom = addBar(bottomShare);
    const float topPlace = size().y - m_top->size().y;
    m_top->setPosition({0, m_beforeTalkDone ? topPlace : size().y});
    if (!m_beforeTalkDone)
        slide(*m_top, topPlace, [this] { endLetterStartAnimation(); });
    if (type & Start) {
        m_bottom->setPosition({0, -m_bottom->size().y});
        slide(*m_bottom, 0, [] {});
    }
}

void vqLayerTalkLetterbox::startLetterEndAnimation() {
    if (!m_top || !(m_type & Hide))
        return;
    slide(*m_top, size().y, [this] { endLetterEndAnimation(); });
    slide(*m_bottom, -m_bottom->size().y, [] {});
}

Node* vqLayerTalkLetterbox::addBar(float share) {
    Node* bar = add(build<ColorLayer>(Rgb{0, 0, 0}, 255));
    bar->setSize({size().x, size().y * share});
    return bar;
}

void vqLayerTalkLetterbox::slide(Node& bar, float toY, Task then) {
    bar.stopMotions();
    bar.start(inOrder({easeIn(moveTo({0, toY}, slideSeconds), 2), call(std::move(then))}));
}
