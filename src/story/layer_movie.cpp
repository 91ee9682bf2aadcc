#include "story/layer_movie.h"
#include "canvas/app.h"
#include "engine/sprite.h"

using namespace canvas;

namespace {
constexpr Vec2 slideSize{960, 640};
constexpr float leastSecondsBeforeTap = 1;
}

void vqMovieSceneData::show() const {
    sprite->getThisNode()->setVisible(true);
    if (type == FadeIn)
        sprite->setAlpha(0);
}

bool vqMovieSceneData::showAt(float elapsed) const {
    if (duration < 0)
        return false;
    const float share = elapsed < duration ? elapsed / duration : 1;
    if (type == FadeIn || type == FadeOut)
        sprite->setAlpha(type == FadeIn ? share : 1 - share);
    return elapsed >= duration;
}

void vqLayerMovie::initLayer(std::vector<vqMovieSceneData> slides, vqLayerMovieListener* listener) {
    Finger tap = everyFinger();
    tap.began = [this](const Touch&) {
        if (current() && current()->duration < 0 && m_elapsed > leastSecondsBeforeTap)
            nextScene();
        return true;
    };
    listen(std::move(tap));
    m_listener = listener;
    m_slides = std::move(slides);

    const Vec2 window = app::window();
    const float fit = std::min(window.x / slideSize.x, window.y / slideSize.y);
    const Vec2 margin = (window - slideSize * fit) / 2;
    for (const vqMovieSceneData& slide : m_slides) {
        Node* picture = slide.sprite->getThisNode();
        if (picture->parent() != this) // one picture may fade in, stand and fade out
            add(Ptr<Node>(picture));
        picture->setPosition({margin.x, window.y - margin.y});
        picture->setScale(fit);
    }
    setCurrentScene(0);
    updateEachStep();
}

void vqLayerMovie::update(float dt) {
    if (current() && current()->showAt(m_elapsed += dt))
        nextScene();
}

void vqLayerMovie::nextScene() {
    m_elapsed = 0;
    if (++m_current < m_slides.size())
        setCurrentScene(int(m_current));
    else if (m_listener)
        m_listener->endMovie();
}

void vqLayerMovie::setCurrentScene(int index) {
    m_current = size_t(index);
    for (const vqMovieSceneData& slide : m_slides)
        slide.sprite->getThisNode()->setVisible(false);
    if (current())
        current()->show();
}

void vqLayerMovieScene::initLayer(const vqMovieSceneData& slide) {
    m_slide = slide;
    m_picture = Ptr<Node>(slide.sprite->getThisNode());
    updateEachStep();
}
