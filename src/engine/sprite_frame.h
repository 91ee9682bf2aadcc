/*
 * Shows its members together and asks the one at m_main about the end, the last frame and the
 * current sprite.
 */
#pragma once
#include "engine/sprite.h"

// Several sprites at once, later ones above earlier ones. One of them, the main one, answers for the whole.
class vqVwSpriteFrame : public vqVwSpriteGroup {
public:
    void addSprite(canvas::Ptr<vqVwSprite> sprite, int z, bool isMain);
    // Null for a negative index or one past the end. The answers below rely on it: a frame without
    // members never ends and its end frame is 0.
    vqVwSprite* getSprite(int index) const {
        return index >= 0 && size_t(index) < m_members.size() ? m_members[size_t(index)].get() : nullptr;
    }
    void setMainFrameIndex(int index) { m_main = index; } // spare

    void setSpriteState(std::string_view) override {}
    using vqVwSprite::setSpriteState;
    void setAnimationRatio(float speed) override;
    void setUseAnimationAlpha(bool on) override;
    void resetAnimation() override;
    void setLoopCnt(int passes) override;
    bool isEndAnimation() const override { return getSprite(m_main) && getSprite(m_main)->isEndAnimation(); }
    int getEndFrameId() const override { return getSprite(m_main) ? getSprite(m_main)->getEndFrameId() : 0; }
    vqVwSprite* getCurrentSprite() override { return getSprite(m_main); }
    bool isSpriteList() const override { return true; }

private:
    // The first part is the main one until addSprite or setMainFrameIndex names another.
    int m_main = 0;
};
