#include "engine/object.h"

void vqObjectComponent::removeMeFromParents() {
    if (m_owner)
        m_owner->removeGameComponent(m_name);
}

void vqObjectComponent::removeParents() {
    if (m_owner)
        m_owner->remove();
}

vqObject::vqObject() { makeUniqueId(); }

void vqObject::makeUniqueId() {
    m_id = m_commonObjectUniqueIdx;
    m_commonObjectUniqueIdx = m_id >= 999'999'999'998 ? 1 : m_id + 1;
}

void vqObject::setSprite(vqVwSpriteCommon* sprite) {
    if (m_spriteNode)
        m_spriteNode->leave();
    m_sprite = sprite;
    m_spriteNode = canvas::Ptr<canvas::Node>(sprite ? sprite->getThisNode() : nullptr);
    if (m_spriteNode)
        add(m_spriteNode, 0);
}

void vqObject::setPos(const CVector2<float>& pos) {
    setPosition(pos);
    m_pos = pos;
}

void vqObject::setDrawPriority(int z) {
    m_drawPriority = z;
    setZ(z);
}

void vqObject::setMessage(const vqMessage& message) {
    const auto listed = m_components; // an answer may add or remove some
    for (auto& component : listed)
        component->handleMessage(message);
}

bool vqObject::isCollidedWithRect(const vqRect<float>& rect) {
    return m_sprite && m_sprite->getCollisionRect(m_pos, scale().x).meets(rect);
}

void vqObject::addGameComponent(std::shared_ptr<vqObjectComponent> component, bool replace) {
    if (!component)
        return;
    if (replace)
        removeGameComponent(component->m_name, true);
    component->m_owner = this;
    if (m_updating)
        m_pending.push_back(std::move(component));
    else
        insert(std::move(component));
}

void vqObject::insert(std::shared_ptr<vqObjectComponent> component) {
    if (isExistGameComponent(component->m_name))
        return;
    m_components.push_back(std::move(component));
    placeChanged(); // it may draw
    std::ranges::stable_sort(m_components, {}, [](auto& c) { return c->m_queueId; });
}

void vqObject::removeGameComponent(std::string_view name, bool now) {
    const auto found = std::ranges::find(m_components, name, [](auto& c) -> std::string_view { return c->m_name; });
    if (found == m_components.end())
        return;
    (*found)->m_removed = true;
    if (now)
        m_components.erase(found);
}

vqObjectComponent* vqObject::getGameComponent(std::string_view name) const {
    const auto found = std::ranges::find(m_components, name, [](auto& c) -> std::string_view { return c->m_name; });
    return found == m_components.end() ? nullptr : found->get();
}

void vqObject::update(float dt) {
    m_updating = true;
    for (size_t i = 0; i < m_components.size();) {
        const std::shared_ptr<vqObjectComponent> component = m_components[i];
        if (component->m_removed) {
            m_components.erase(m_components.begin() + long(i));
            continue;
        }
        component->update(dt);
        if (i < m_components.size() && m_components[i] == component) // else it or one before it is gone
            ++i;
    }
    for (auto& component : std::exchange(m_pending, {}))
        insert(std::move(component));
    m_updating = false;
}

void vqObject::paint(canvas::Painter& painter) {
    for (auto& component : m_components)
        if (component->m_draws)
            component->onDraw(painter);
}

canvas::Rect vqObject::ink() const { // nobody knows how far components draw
    const bool draws = std::ranges::any_of(m_components, [](auto& c) { return c->m_draws; });
    return draws ? canvas::Rect{-2000, -2000, 4000, 4000} : canvas::Rect{};
}
