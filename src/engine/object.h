// Things of the town, the battle and the account that are made of named components.
#pragma once
#include "engine/message.h"
#include "engine/sprite.h"

class vqObject;

class vqObjectComponent { // whoever holds it too keeps it when its object ends
public:
    vqObjectComponent(std::string name, int updateQueueId)
        : m_name(std::move(name))
        , m_queueId(updateQueueId) {}
    virtual ~vqObjectComponent() = default;
    vqObjectComponent(const vqObjectComponent&) = delete;

    virtual void onDraw(canvas::Painter&) {} // only when it asked for it
    virtual void update(float) {}
    virtual void handleMessage(const vqMessage&) {}

    vqObject* getParents() const { return m_owner.get(); }
    void removeMeFromParents(); // with the next update
    void removeParents();       // its manager takes the object out
    const std::string& getName() const { return m_name; }
    void setUpdateQueueId(int id) { m_queueId = id; } // spare; takes effect when the object gets its next component
    void addComponentUserType(int bits) { m_userType |= bits; }
    bool isExistComponentUserType(int bits) const { return (m_userType & bits) != 0; } // spare
    int getComponentUserType() const { return m_userType; }

protected:
    bool m_draws = false;

private:
    friend class vqObject;
    std::string m_name;
    int m_queueId, m_userType = 0;
    canvas::Weak<vqObject> m_owner; // it may end first
    bool m_removed = false;
};

class vqObject : public canvas::Node {
public:
    vqObject();

    int64_t getUniqueId() const { return m_id; }
    void makeUniqueId(); // a new one
    void setObjectType(int type) { m_type = type; }
    int getObjectType() const { return m_type; }

    vqVwSpriteCommon* getSprite() const { return m_sprite; }
    void setSprite(vqVwSpriteCommon* sprite); // takes the place of the old one
    template<class T> void setSprite(const canvas::Ptr<T>& sprite) { setSprite(sprite.get()); }
    virtual void setPos(const CVector2<float>& pos); // also moves the node, which may stand elsewhere afterwards
    CVector2<float> getPos() const { return m_pos; }
    void setDrawPriority(int z);
    int getDrawPriority() const { return m_drawPriority; }
    void remove() { m_removed = true; } // its manager takes it out
    bool isRemoved() const { return m_removed; }

    void update(float dt) override; // called by its manager
    virtual void setMessage(const vqMessage& message);
    virtual bool isCollidedWithRect(const vqRect<float>& rect); // touching is not enough

    // One of each name. What is added during an update first updates in the next one.
    virtual void addGameComponent(std::shared_ptr<vqObjectComponent> component, bool replace = false);
    virtual void removeGameComponent(std::string_view name, bool now = false); // else with the next update
    vqObjectComponent* getGameComponent(std::string_view name) const;
    bool isExistGameComponent(std::string_view name) const { return getGameComponent(name) != nullptr; }
    void clearAllComponent() { m_components.clear(); } // spare

    static inline int64_t m_commonObjectUniqueIdx = 1;

protected:
    void paint(canvas::Painter&) override;
    canvas::Rect ink() const override;

private:
    void insert(std::shared_ptr<vqObjectComponent> component);

    int64_t m_id = 0;
    int m_type = 0, m_drawPriority = -1;
    vqVwSpriteCommon* m_sprite = nullptr;
    canvas::Ptr<canvas::Node> m_spriteNode;
    CVector2<float> m_pos;
    bool m_removed = false, m_updating = false;
    std::vector<std::shared_ptr<vqObjectComponent>> m_components, m_pending; // by queue id, then by order of adding
};
