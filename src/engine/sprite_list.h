#pragma once
#include "engine/sprite.h"

// Sprites under the names of states, of which one is shown.
class vqVwSpriteList : public vqVwSpriteGroup {
public:
    void addSprite(const std::string& state, canvas::Ptr<vqVwSprite> sprite); // the first one shows at once
    vqVwSprite* getSprite(std::string_view state) const;
    const std::string& getSpriteState() const { return m_state; }
    bool isExistSpriteState(std::string_view state) const { return getSprite(state) != nullptr; }

    void setSpriteState(std::string_view state) override; // the one that shows already plays on
    using vqVwSprite::setSpriteState;
    void update(float dt) override;
    void setAnimationRatio(float speed) override;
    void setUseAnimationAlpha(bool on) override;
    void resetAnimation() override;
    void setReverseAnimation(bool on) override;
    void setLoopCnt(int passes) override;
    bool isEndAnimation() const override { return m_shown && m_shown->isEndAnimation(); }
    int getEndFrameId() const override { return m_shown ? m_shown->getEndFrameId() : 0; }
    vqVwSprite* getCurrentSprite() override { return m_shown; }
    bool isSpriteList() const override { return true; }
    CVector2<float> getAnchorPoint() const override { return m_shown ? m_shown->getAnchorPoint() : anchor(); }

private:
    std::string m_state;
    std::map<std::string, vqVwSprite*, std::less<>> m_states; // all of them are members
    vqVwSprite* m_shown = nullptr;
};
