#pragma once
#include "engine/object.h"

// Updates its objects and takes the dead ones out. Objects in the tree belong to the tree, and are forgotten with it;
// those that never enter it are handed over.
class vqObjectManager {
public:
    vqObjectManager() = default;
    virtual ~vqObjectManager();
    vqObjectManager(const vqObjectManager&) = delete;

    virtual void update(float dt);
    virtual void addObject(vqObject* object);        // during an update: after it
    void addOwnObject(canvas::Ptr<vqObject> object); // spare
    virtual void removeObject(vqObject* object);     // out of its parent; lists and ids are the callers' affair
    virtual void realAddObject(vqObject* object);
    vqObject* getObject(int64_t id) const;
    void removeAllObject();
    void removeAllObjectExcept(const vqObject* keep);    // spare
    template<class F> void eachObject(F&& visit) const { // in order of adding
        for (size_t i = 0; i < m_objects.size(); ++i)
            if (vqObject* object = m_objects[i].get())
                visit(*object);
    }

private:
    void takeOut(size_t index);

    std::vector<canvas::Weak<vqObject>> m_objects, m_pending;
    std::unordered_map<int64_t, canvas::Weak<vqObject>> m_byId;
    std::vector<canvas::Ptr<vqObject>> m_own;
    bool m_updating = false, m_removeAll = false;
};
