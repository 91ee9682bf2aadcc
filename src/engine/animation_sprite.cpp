/*
 * Plays a list of frames by time. Each update moves m_time on by the speed, and animate finds the
 * frames around that time, blends their places and shows a single sprite. setAnimation has to come
 * before setRepeatFrameId, which reads the frame times and whose m_repeatEnd it would overwrite.
 */
#include "engine/animation_sprite.h"
#include "canvas/motion.h"

void vqVwAnimationSprite::clear() {
    for (auto& member : m_members)
        member->leave();
    m_members.clear();
    m_frames.clear();
    // It points to one of the members without owning it, so it must not outlast them.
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
    // A frame lasts until the next one begins, so the repeated part ends at the time of the frame
    // after the last. With frames at 0, 2, 4 and 6, repeating 1 to 2 runs from time 2 to 6. A last
    // frame out of range means m_end.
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
        // A count of 3 becomes 2, 1 and 0 at the ends of three passes. The last one rests on the
        // end time, so that isEndAnimation holds. A count of 0 or below is left alone and loops
        // on.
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
    // A step of 0 draws the picture for time 0 at once.
    update(0);
}

vqRect<float> vqVwAnimationSprite::getCollisionRect(CVector2<float> pos, float scale) const {
    return getBaseCollisionRect() == noRect
               ? vqVwSpriteGroup::getCollisionRect(pos, scale)
               : vqVwSprite::getCollisionRect(getBaseCollisionRect(), scale, pos, flipX(), flipY());
}

// With frames at 0, 2 and 5, time 3 gives {1, 2} and time 7 gives {2, 2}. A pair of equal frames
// has no length, so getGap returns a share of 0 and the picture stands still.
std::pair<int, int> vqVwAnimationSprite::getKey(float time) const {
    const int last = int(m_frames.size()) - 1;
    const auto timeOf = [this](int i) { return m_frames[size_t(i)].data.frame; };
    for (int i = 0; i < last; ++i)
        if (timeOf(i) <= time && time < timeOf(i + 1))
            return {i, i + 1};
    return last >= 0 && time < timeOf(0) ? std::pair{0, 0} : std::pair{last, last};
}

void vqVwAnimationSprite::animate(float time) {
    const auto [frame, next] = getKey(time);
    if (frame < 0)
        return;
    const vqAniData &from = m_frames[size_t(frame)].data, &to = m_frames[size_t(next)].data;
    const float share = getGap(time, from.frame, to.frame).share;
    CVector2<float> place = getLinerInterpolated(from.pos, to.pos, share);
    if (flipX())
        place.x = -place.x;

    // Set before getSpriteIndex reads it. In reverse, frame 1 of four shows sprite 2 but keeps the
    // place and alpha of frame 1.
    m_frame = frame;
    vqVwSprite* shown = m_frames[size_t(getSpriteIndex())].sprite.get();
    if (m_useAlpha)
        shown->setAlpha(getLinerInterpolated(from.alpha, to.alpha, share));
    if (shown != m_shown) {
        if (m_shown)
            m_shown->setVisible(false);
        shown->setVisible(true);
        m_shown = shown;
    }
    shown->setPosition(place);
}
