// What the game shows by name: one interface for pictures, animations, lists, composites and skeletons.
#pragma once
#include "canvas/picture.h"
#include "engine/types.h"

// Each call but the destructor is pure, so a caller can hold a still picture, a playing animation
// or a group by the same pointer and need not ask which it is. vqVwSprite below answers the whole
// interface for a still picture, and the other sprites override what differs.
class vqVwSpriteCommon {
public:
    virtual ~vqVwSpriteCommon() = default;
    virtual void setFlipX(bool flip) = 0;
    virtual void setFlipY(bool flip) = 0;
    virtual void update(float dt) = 0; // each of them moves on by itself; nobody needs to call this
    virtual void setAnimationRatio(float speed) = 0;
    virtual void setSpriteState(std::string_view name) = 0;
    virtual void setSpriteState(std::string_view name, bool loop) = 0;
    virtual void resetAnimation() = 0;
    virtual bool isEndAnimation() const = 0;
    virtual int getFrameId() const = 0;
    virtual vqRect<float> getSpriteRect(CVector2<float> pos) const = 0; // what is drawn, moved by `pos`
    virtual vqRect<float> getCollisionRect(CVector2<float> pos, float scale) const = 0;
    // The interface doesn't derive from Node, so this is the way from such a pointer to the node
    // that stands in the scene.
    virtual canvas::Node* getThisNode() = 0;
    virtual bool isSpriteList() const = 0;
    virtual void setAlpha(float alpha) = 0; // 0..1
    virtual float getAlpha() const = 0;
    virtual void setColor(vqColorF color) = 0;
    virtual void setSelfRemoveWhenEndAnimation(bool on) = 0;
};

// The still picture, and the base of the other sprites. To the animation calls it gives neutral
// answers: frame 0 and never at an end, so code that waits for isEndAnimation would wait forever
// on a plain picture.
class vqVwSprite : public vqVwSpriteCommon, public canvas::Picture {
public:
    void setFlipX(bool flip) override; // turns about the same pixel of the picture
    void setFlipY(bool flip) override;
    void update(float) override {}
    void setAnimationRatio(float) override {}
    void setSpriteState(std::string_view name) override;
    // Does nothing here, and the list and the frame inherit it by their using lines: only the form
    // without `loop` switches the state of a list.
    void setSpriteState(std::string_view, bool) override {}
    void resetAnimation() override {}
    bool isEndAnimation() const override { return false; }
    int getFrameId() const override { return 0; }
    vqRect<float> getSpriteRect(CVector2<float> pos) const override;
    vqRect<float> getCollisionRect(CVector2<float> pos, float scale) const override;
    canvas::Node* getThisNode() override { return this; }
    bool isSpriteList() const override { return false; }
    void setAlpha(float alpha) override;
    float getAlpha() const override { return m_alpha; }
    using Node::setColor;
    // Without the using line above, this declaration would hide the overloads of Node.
    void setColor(vqColorF color) override;
    void setSelfRemoveWhenEndAnimation(bool on) override { m_selfRemove = on; }

    virtual void clearTextures(bool removeFromParent);
    // The empty and constant answers from here on let a group pass a call to any member without
    // asking what kind of sprite it is.
    virtual void reset() {}
    virtual bool isSpriteAnimation() const { return false; }
    virtual bool isLoop() const { return false; }
    // A single sprite is its own current one. The list and the frame return a member instead, and
    // null while they have none, so test the result.
    virtual vqVwSprite* getCurrentSprite() { return this; }
    virtual int getEndFrameId() const { return 0; }
    virtual void setReverseAnimation(bool) {}
    virtual void setLoopCnt(int) {}
    virtual void setUseAnimationAlpha(bool) {}
    virtual CVector2<float> getAnchorPoint() const { return anchor(); }
    void setAnchor(canvas::Vec2 share) override;

    // In pixels of the picture around the anchor, y down; or noRect.
    void setBaseCollisionRect(const vqRect<float>& rect) { m_collision = rect; }
    const vqRect<float>& getBaseCollisionRect() const { return m_collision; }
    // There are three places, 0 to 2; at() throws std::out_of_range for a higher index.
    void setRect(size_t index, const vqRect<float>& rect) { m_rects.at(index) = rect; }
    const vqRect<float>& getRect(size_t index) const { return m_rects.at(index); } // spare
    void setSpriteName(std::string_view name) { m_name = name; }
    const std::string& getSpriteName() const { return m_name; } // spare

    // Works from its arguments alone, without a sprite. Mind the order: scale comes before pos
    // here, but after it in the member of the same name.
    static vqRect<float> getCollisionRect(const vqRect<float>& base, float scale, CVector2<float> pos, bool flipX,
                                          bool flipY);

protected:
    bool m_selfRemove = false;
    float m_alpha = 1;

private:
    // noRect marks that no rectangle was given. Its width and height are 0, so compare with noRect
    // itself to tell it from a real one.
    vqRect<float> m_collision = noRect;
    std::array<vqRect<float>, 3> m_rects;
    std::string m_name;
    CVector2<float> m_anchorPoint; // of the picture that is not flipped
};

// Base of sprites that are made of others. It shows nothing itself and hands its scale, angle, anchor and looks on.
class vqVwSpriteGroup : public vqVwSprite {
public:
    void setFlipX(bool flip) override;
    void setFlipY(bool flip) override;
    void setAlpha(float alpha) override;
    using vqVwSprite::setColor;
    void setColor(vqColorF color) override;
    void setColor(canvas::Rgb color) override;
    void setOpacity(uint8_t opacity) override;
    void setShade(canvas::Shade shade) override;
    void setAnchor(canvas::Vec2 share) override;
    void setScale(canvas::Scale scale) override;
    void setAngle(float clockwise) override;
    void setSkew(canvas::Vec2 degrees) override;
    void clearTextures(bool removeFromParent) override;
    int getFrameId() const override;
    vqRect<float> getSpriteRect(CVector2<float> pos) const override;
    vqRect<float> getCollisionRect(CVector2<float> pos, float scale) const override;

protected:
    void addMember(canvas::Ptr<vqVwSprite> member, int z);
    // getCurrentSprite is not const, hence the cast. A group that doesn't override
    // getCurrentSprite gets itself back here, so each derived group has to override it.
    vqVwSprite* shownMember() const { return const_cast<vqVwSpriteGroup*>(this)->getCurrentSprite(); } // may be null
    // The list keeps plain pointers to these and the frame keeps an index, so whoever removes or
    // reorders members must put those right too.
    std::vector<canvas::Ptr<vqVwSprite>> m_members;
};
