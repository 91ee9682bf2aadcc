#include "engine/object_manager.h"

using canvas::Ptr;

vqObjectManager::~vqObjectManager() {
    for (auto& object : std::exchange(m_objects, {}))
        if (object)
            object->leave();
}

void vqObjectManager::addObject(vqObject* object) {
    if (m_updating)
        m_pending.push_back(object);
    else
        realAddObject(object);
}

void vqObjectManager::addOwnObject(Ptr<vqObject> object) {
    m_own.push_back(object);
    addObject(object.get());
}

void vqObjectManager::realAddObject(vqObject* object) {
    if (!object)
        return;
    m_objects.push_back(object);
    canvas::Weak<vqObject>& known = m_byId[object->getUniqueId()];
    if (!known)
        known = object;
}

void vqObjectManager::removeObject(vqObject* object) {
    if (!object)
        return;
    const Ptr<vqObject> alive(object);
    if (object->parent())
        object->leave();
    std::erase(m_own, object);
}

vqObject* vqObjectManager::getObject(int64_t id) const {
    const auto found = m_byId.find(id);
    return found == m_byId.end() ? nullptr : found->second.get();
}

// First out of list and map, since the end of an object may ask for either.
void vqObjectManager::takeOut(size_t index) {
    const Ptr<vqObject> object(m_objects[index].get());
    m_objects.erase(m_objects.begin() + long(index));
    if (!object)
        return;
    if (getObject(object->getUniqueId()) == object.get())
        m_byId.erase(object->getUniqueId());
    removeObject(object.get());
}

void vqObjectManager::update(float dt) {
    m_updating = true;
    for (size_t i = 0; i < m_objects.size();) {
        const Ptr<vqObject> object(m_objects[i].get());
        if (object)
            object->update(dt);
        if (i >= m_objects.size() || m_objects[i] != object.get())
            continue; // a manager above this one took it out
        if (!object || object->isRemoved())
            takeOut(i);
        else
            ++i;
    }
    m_updating = false;
    std::erase_if(m_byId, [](auto& entry) { return !entry.second; });
    if (std::exchange(m_removeAll, false))
        removeAllObject();
    for (auto& object : std::exchange(m_pending, {}))
        if (object)
            realAddObject(object.get());
}

void vqObjectManager::removeAllObject() {
    if (m_updating) {
        m_removeAll = true;
        return;
    }
    while (!m_objects.empty())
        takeOut(0);
    m_byId.clear();
}

void vqObjectManager::removeAllObjectExcept(const vqObject* keep) {
    if (m_updating)
        return eachObject([keep](vqObject& object) {
            if (&object != keep)
                object.remove();
        });
    for (size_t i = 0; i < m_objects.size();)
        if (keep && m_objects[i] == keep)
            ++i;
        else
            takeOut(i);
}
