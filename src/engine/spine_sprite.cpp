/*
 * Lets a skeleton be used like a sprite: states are played as animations, and flips become a
 * negative x scale. m_state and m_loop remember the last request, which setSpriteState() compares
 * and resetAnimation() plays again. There may be no track, so whatever touches it asks first.
 */
#include "engine/spine_sprite.h"
#include "engine/renderer.h"

canvas::Ptr<vqSpineSprite> vqSpineSprite::createSpriteWithBinaryFile(std::string_view file, std::string_view atlas,
                                                                     float scale) {
    return canvas::build<vqSpineSprite>(file, atlas, scale);
}

bool vqSpineSprite::init(std::string_view file, std::string_view atlas, float scale) {
    m_file = file;
    return Skeleton::init(file, atlas, scale);
}

void vqSpineSprite::setFlipX(bool flip) {
    // Looks at the state of this moment; a later change of state doesn't turn the figure by
    // itself.
    if (m_file == "Chr_036.json" && !m_state.ends_with("_Back")) // the front of this one looks to the right
        flip = !flip;
    // Without abs() a second flip would turn the figure back: at a scale of -2, flipping again
    // must give -2.
    const float size = std::abs(scale().x);
    setScale({flip ? -size : size, size});
}

void vqSpineSprite::update(float dt) {
    Skeleton::update(dt);
    const bool missing = !m_state.empty() && !track(); // would never end
    if (!m_selfRemove || m_removed || !(isEndAnimation() || missing))
        return;
    // Keeps a further update() from calling leave() again.
    m_removed = true;
    leave();
}

void vqSpineSprite::setAnimationRatio(float speed) {
    if (track())
        track()->speed = speed;
}

void vqSpineSprite::setSpriteState(std::string_view name, bool loop) {
    if (name == m_state && loop == m_loop)
        return;
    m_loop = loop;
    m_state = name;
    play(name, loop);
}

void vqSpineSprite::resetAnimation() {
    if (track())
        play(m_state, m_loop);
}

// Scaled first, then moved: a box from 10 to 30 at scale 2 and position 100 reaches from 120 to
// 160.
vqRect<float> vqSpineSprite::getCollisionRect(CVector2<float> pos, float scale) const {
    const canvas::Rect box = bounds();
    return {box.x * scale + pos.x, box.y * scale + pos.y, box.right() * scale + pos.x, box.top() * scale + pos.y};
}

void vqSpineSprite::setAlpha(float alpha) { setOpacity(vqColorF::byte(alpha)); }

void vqSpineSprite::setColor(vqColorF color) {
    // rgb() gives the other colour type, so this is the inherited overload and not a call to
    // itself.
    setColor(color.rgb());
    setAlpha(color.a);
}

void vqSpineSprite::setAnimationTime(float seconds) {
    if (track())
        track()->setTime(seconds);
}

void vqSpineSprite::setLoop(bool loop) {
    if (track())
        track()->loop = loop;
}

void vqSpineSprite::onDraw(canvas::Painter& painter) {
    // The renderer takes two corners, not a corner and a size.
    const canvas::Rect box = partsBox();
    vqRenderer::the().drawRect(painter, {box.x, box.y, box.x + box.w, box.y + box.h}, {0, 1, 0, 0.8f});
}
