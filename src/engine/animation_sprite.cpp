#include "engine/animation_sprite.h"
#include "canvas/motion.h"

void vqVwAnimationSprite::clear() {
    for (auto& member : m_members)
        member->leave();
    m_members.clear();
    m_frames.clear();
    m_shown = nullptr;
    m_frame = 0;
}

void vqVwAnimationSprite::setAnimation(std::vector<Frame> frames, float start, float end, bool loop) {
    clear();
    m_frames = std::move(frames);
    m_start = start;
    m_end = m_repeatEnd = end;
    m_loop = loop;
    m_time = 0;
    for (Frame& frame : m_frames) {
        frame.sprite->setVisible(false);
        addMember(frame.sprite, frame.sprite->z());
    }
    animate(0);
}

void vqVwAnimationSprite::setRepeatFrameId(int first, int last) {
    const int count = int(m_frames.size());
    m_repeatFrame = std::clamp(first, 0, std::max(0, count - 1));
    m_repeatStart = count ? m_frames[size_t(m_repeatFrame)].data.frame : 0;
    m_repeatEnd = last >= 0 && last < count - 1 ? m_frames[size_t(last) + 1].data.frame : m_end;
}

void vqVwAnimationSprite::play() {
    start(canvas::eachStep([](canvas::Node& node, float dt) { static_cast<vqVwAnimationSprite&>(node).update(dt); }));
}

void vqVwAnimationSprite::update(float dt) {
    if (m_frames.empty())
        return;
    m_time += m_speed * dt;
    if (m_loop && m_time > m_end) {
        m_time = m_repeatStart; // what goes beyond the end is dropped
        m_end = m_repeatEnd;
        if (m_passes >= 1 && --m_passes == 0) {
            m_loop = false;
            m_time = m_repeatEnd;
        }
    }
    animate(m_time);
    if (m_selfRemove && isEndAnimation())
        leave();
}

void vqVwAnimationSprite::setLoopCnt(int passes) {
    m_passes = passes;
    m_loop = true;
}

void vqVwAnimationSprite::setReverseAnimation(bool on) {
    m_reverse = on;
    resetAnimation();
}

void vqVwAnimationSprite::resetAnimation() {
    m_time = 0;
    m_frame = 0;
    update(0);
}

vqRect<float> vqVwAnimationSprite::getCollisionRect(CVector2<float> pos, float scale) const {
    return getBaseCollisionRect() == noRect
               ? vqVwSpriteGroup::getCollisionRect(pos, scale)
               : vqVwSprite::getCollisionRect(getBaseCollisionRect(), scale, pos, flipX(), flipY());
}

void vqVwAnimationSprite::animate(float time) {
    const int last = int(m_frames.size()) - 1;
    if (last < 0)
        return;
    const auto at = [this](int i) -> const vqAniData& { return m_frames[size_t(i)].data; };
    int frame = last, next = last;
    if (time < at(0).frame)
        frame = next = 0;
    for (int i = 0; i < last; ++i)
        if (at(i).frame <= time && time < at(i + 1).frame) {
            frame = i;
            next = i + 1;
            break;
        }
    const float gap = at(next).frame - at(frame).frame, share = gap > 0 ? (time - at(frame).frame) / gap : 0;
    CVector2<float> place = at(frame).pos + (at(next).pos - at(frame).pos) * share;
    if (flipX())
        place.x = -place.x;

    m_frame = frame;
    vqVwSprite* shown = m_frames[size_t(getSpriteIndex())].sprite.get();
    if (m_useAlpha)
        shown->setAlpha(at(frame).alpha + (at(next).alpha - at(frame).alpha) * share);
    if (shown != m_shown) {
        if (m_shown)
            m_shown->setVisible(false);
        shown->setVisible(true);
        m_shown = shown;
    }
    shown->setPosition(place);
}
