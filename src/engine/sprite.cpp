/*
 * Gives single pictures and groups of them the same sprite interface. A picture handles flips,
 * anchor, colour and its rectangles itself. A group hands changes on to its members, while
 * questions about frame and rectangles go to shownMember(), with a fallback when there is none.
 */
#include "engine/sprite.h"
#include "engine/logger.h"

// The anchor is mirrored too, so the same point of the picture stays in place: 0.25 becomes 0.75.
// It is worked out from m_anchorPoint, which stays unmirrored, so repeated calls don't add up.
void vqVwSprite::setFlipX(bool flip) {
    setFlip(flip, flipY());
    Picture::setAnchor({flip ? 1 - m_anchorPoint.x : m_anchorPoint.x, m_anchorPoint.y});
}

void vqVwSprite::setFlipY(bool flip) { setFlip(flipX(), flip); }

// A single picture has no states; the call is logged and changes nothing.
void vqVwSprite::setSpriteState(std::string_view name) {
    vqLogger::the().log(vqLogger::Error, "vqVwSprite::setSpriteState why call me?? %s has no state %s", m_name, name);
}

vqRect<float> vqVwSprite::getSpriteRect(CVector2<float> pos) const {
    const canvas::Rect box = bounds();
    return {box.x + pos.x, box.y + pos.y, box.right() + pos.x, box.top() + pos.y};
}

// noRect means that the sprite has no collision area of its own. The whole picture then counts,
// and scale is not used.
vqRect<float> vqVwSprite::getCollisionRect(CVector2<float> pos, float scale) const {
    return m_collision == noRect ? getSpriteRect(pos) : getCollisionRect(m_collision, scale, pos, flipX(), flipY());
}

// The area is given around the anchor with y downwards, the result has y upwards, so it is the
// unflipped case that negates y. Negating also swaps the ends to keep the smaller one first: y
// from -10 to 30 becomes -30 to 10, and x from 5 to 20 flipped becomes -20 to -5.
vqRect<float> vqVwSprite::getCollisionRect(const vqRect<float>& r, float scale, CVector2<float> pos, bool flipX,
                                           bool flipY) {
    const CVector2<float> x = flipX ? CVector2<float>{-r.x2, -r.x1} : CVector2<float>{r.x1, r.x2};
    const CVector2<float> y = flipY ? CVector2<float>{r.y1, r.y2} : CVector2<float>{-r.y2, -r.y1};
    return {pos.x + x.x * scale, pos.y + y.x * scale, pos.x + x.y * scale, pos.y + y.y * scale};
}

void vqVwSprite::setAlpha(float alpha) {
    // Kept as a float, because the opacity has only 256 steps.
    m_alpha = alpha;
    setOpacity(vqColorF::byte(alpha));
}

void vqVwSprite::setColor(vqColorF color) {
    setColor(color.rgb());
    setAlpha(color.a);
}

void vqVwSprite::clearTextures(bool removeFromParent) {
    if (texture())
        canvas::textures::drop(texture()->name());
    if (removeFromParent)
        leave();
}

void vqVwSprite::setAnchor(canvas::Vec2 share) {
    m_anchorPoint = share;
    Picture::setAnchor(share);
}

// --- groups ---

void vqVwSpriteGroup::addMember(canvas::Ptr<vqVwSprite> member, int z) {
    // Must come before the move, which empties member.
    add(member, z);
    m_members.push_back(std::move(member));
}

// Each member flips around its own anchor; the group's flags are set too, so that flipX() and
// flipY() answer for the whole.
void vqVwSpriteGroup::setFlipX(bool flip) {
    setFlip(flip, flipY());
    for (auto& member : m_members)
        member->setFlipX(flip);
}

void vqVwSpriteGroup::setFlipY(bool flip) {
    setFlip(flipX(), flip);
    for (auto& member : m_members)
        member->setFlipY(flip);
}

// Replaces the members' own alphas rather than multiplying them.
void vqVwSpriteGroup::setAlpha(float alpha) {
    m_alpha = alpha;
    for (auto& member : m_members)
        member->setAlpha(alpha);
}

void vqVwSpriteGroup::setColor(vqColorF color) {
    for (auto& member : m_members)
        member->setColor(color);
}

void vqVwSpriteGroup::setColor(canvas::Rgb color) {
    Node::setColor(color);
    for (auto& member : m_members)
        member->setColor(color);
}

void vqVwSpriteGroup::setOpacity(uint8_t opacity) {
    Node::setOpacity(opacity); // read back by fades
    for (auto& member : m_members)
        member->setOpacity(opacity);
}

void vqVwSpriteGroup::setShade(canvas::Shade shade) {
    for (auto& member : m_members)
        member->setShade(shade);
}

void vqVwSpriteGroup::setAnchor(canvas::Vec2 share) {
    for (auto& member : m_members)
        member->setAnchor(share);
}

// Goes to the members alone, each around its own anchor; the group node keeps its scale. Angle and
// skew below work the same way.
void vqVwSpriteGroup::setScale(canvas::Scale scale) {
    for (auto& member : m_members)
        member->setScale(scale);
}

void vqVwSpriteGroup::setAngle(float clockwise) {
    for (auto& member : m_members)
        member->setAngle(clockwise);
}

void vqVwSpriteGroup::setSkew(canvas::Vec2 degrees) {
    for (auto& member : m_members)
        member->setSkew(degrees);
}

// The members leave the group whatever removeFromParent says; m_members still holds them, so the
// loop and later calls find them.
void vqVwSpriteGroup::clearTextures(bool removeFromParent) {
    for (auto& member : m_members) {
        member->leave();
        member->clearTextures(removeFromParent);
    }
    vqVwSprite::clearTextures(removeFromParent);
}

int vqVwSpriteGroup::getFrameId() const { return shownMember() ? shownMember()->getFrameId() : 0; }

// With no member shown this is an area without size at pos, not noRect.
vqRect<float> vqVwSpriteGroup::getSpriteRect(CVector2<float> pos) const {
    return shownMember() ? shownMember()->getSpriteRect(pos) : vqRect<float>{pos.x, pos.y, pos.x, pos.y};
}

vqRect<float> vqVwSpriteGroup::getCollisionRect(CVector2<float> pos, float scale) const {
    return shownMember() ? shownMember()->getCollisionRect(pos, scale) : getSpriteRect(pos);
}
