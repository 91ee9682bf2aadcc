#pragma once
#include "canvas/skeleton.h"
#include "engine/sprite.h"

// A figure of bones behind the interface of sprites. Its states are its animations; the art looks to the left.
class vqSpineSprite : public vqVwSpriteCommon, public canvas::Skeleton {
public:
    static canvas::Ptr<vqSpineSprite> createSpriteWithBinaryFile(std::string_view file, std::string_view atlas,
                                                                 float scale);
    bool init(std::string_view file, std::string_view atlas, float scale);

    void setFlipX(bool flip) override; // makes both scales equal: scale the axes on their own only afterwards
    void setFlipY(bool) override {}
    void update(float dt) override;
    void setAnimationRatio(float speed) override;
    void setSpriteState(std::string_view name) override { setSpriteState(name, true); }
    void setSpriteState(std::string_view name, bool loop) override; // goes on undisturbed when both are as before
    void resetAnimation() override;
    bool isEndAnimation() const override { return track() && track()->complete(); } // also of one that loops
    int getFrameId() const override { return 0; }
    vqRect<float> getSpriteRect(CVector2<float> pos) const override { return getCollisionRect(pos, 1); }
    vqRect<float> getCollisionRect(CVector2<float> pos, float scale) const override;
    canvas::Node* getThisNode() override { return this; }
    bool isSpriteList() const override { return false; }
    void setAlpha(float alpha) override;
    float getAlpha() const override { return opacity() / 255.f; }
    using Node::setColor;
    void setColor(vqColorF color) override;
    void setSelfRemoveWhenEndAnimation(bool on) override { m_selfRemove = on; }

    const std::string& getCurrentSpriteState() const { return m_state; }
    bool isExistSpriteState(std::string_view name) const { return has(name); }
    float getAnimationTime() const { return track() ? track()->time : 0; }
    void setAnimationTime(float seconds);
    void setLoop(bool loop);
    void onDraw(canvas::Painter& painter); // its outline, for developers; nothing asks for it by itself

private:
    std::string m_file, m_state;
    bool m_loop = false, m_selfRemove = false, m_removed = false;
};
