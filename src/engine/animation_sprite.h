#pragma once
#include "engine/resource_manager.h"
#include "engine/sprite.h"

// Shows one of its sprites at a time, each at its own place and for its own time.
class vqVwAnimationSprite : public vqVwSpriteGroup {
public:
    struct Frame {
        vqAniData data;
        canvas::Ptr<vqVwSprite> sprite;
    };
    void setAnimation(std::vector<Frame> frames, float start, float end, bool loop);
    void setRepeatFrameId(int first, int last);    // every pass but the first plays only these
    void setEndFrame(float time) { m_end = time; } // spare
    float getDuration() const { return m_end - m_start; }
    void play(); // from now on it moves by itself

    void update(float dt) override;
    void setAnimationRatio(float speed) override { m_speed = speed; }
    void setLoopCnt(int passes) override;       // 0 and below: for ever
    void setReverseAnimation(bool on) override; // the pictures run backwards, times and places do not
    void resetAnimation() override;
    void reset() override { resetAnimation(); }
    void setUseAnimationAlpha(bool on) override { m_useAlpha = on; }
    bool isEndAnimation() const override { return !m_loop && m_time >= m_end; }
    bool isLoop() const override { return m_loop; }
    bool isSpriteAnimation() const override { return true; }
    int getFrameId() const override { return m_frame; }
    int getEndFrameId() const override { return int(m_frames.size()); }
    int getSpriteIndex() const { return m_reverse ? getEndFrameId() - 1 - m_frame : m_frame; }
    vqVwSprite* getCurrentSprite() override { return m_shown; }
    CVector2<float> getAnchorPoint() const override { return m_shown ? m_shown->getAnchorPoint() : anchor(); }
    vqRect<float> getCollisionRect(CVector2<float> pos, float scale) const override;
    const std::vector<Frame>& getSpriteList() const { return m_frames; } // spare
    void clear();

    struct Gap {
        float share, length, end;
    };
    std::pair<int, int> getKey(float time) const; // the frames that it lies between; -1 without any
    static Gap getGap(float time, float from, float to) {
        return {to > from ? (time - from) / (to - from) : 0, to - from, to};
    }
    template<class T> static T getLinerInterpolated(T from, T to, float share) { return from + (to - from) * share; }

private:
    void animate(float time);
    std::vector<Frame> m_frames;
    float m_time = 0, m_start = 0, m_end = 0, m_speed = 1;
    float m_repeatStart = 0, m_repeatEnd = 0;
    int m_repeatFrame = 0, m_passes = -1, m_frame = 0;
    bool m_loop = false, m_reverse = false, m_useAlpha = false;
    vqVwSprite* m_shown = nullptr; // one of the members
};
