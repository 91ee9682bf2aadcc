/*
 * Keeps one member for each state name and switches which of them is visible. Restart, direction
 * and number of passes go to the shown member only, while speed and animation alpha go to all, so
 * they still hold after a switch.
 */
#include "engine/sprite_list.h"
#include "engine/logger.h"

void vqVwSpriteList::addSprite(const std::string& state, canvas::Ptr<vqVwSprite> sprite) {
    // The first sprite of a name stays; a second one under that name is dropped.
    if (!sprite || !m_states.try_emplace(state, sprite.get()).second)
        return;
    sprite->setVisible(false);
    // Read before the move, which may empty the pointer before the other argument is worked out.
    const int z = sprite->z();
    addMember(std::move(sprite), z);
    if (m_states.size() == 1)
        setSpriteState(state);
}

vqVwSprite* vqVwSpriteList::getSprite(std::string_view state) const {
    const auto found = m_states.find(state);
    return found == m_states.end() ? nullptr : found->second;
}

void vqVwSpriteList::setSpriteState(std::string_view state) {
    // m_state starts empty, so an empty name would match before anything is shown; m_shown is
    // tested for that.
    if (state == m_state && m_shown)
        return;
    vqVwSprite* next = getSprite(state);
    // An unknown name leaves the old sprite showing.
    if (!next) {
        vqLogger::the().log(vqLogger::Error, "vqSpriteList::setSpriteState(%s) not exist sprite", state);
        return;
    }
    if (m_shown)
        m_shown->setVisible(false);
    m_state = state;
    m_shown = next;
    next->reset();
    next->setVisible(true);
}

void vqVwSpriteList::update(float dt) {
    if (m_shown)
        m_shown->update(dt);
}

void vqVwSpriteList::setAnimationRatio(float speed) {
    for (auto& member : m_members)
        member->setAnimationRatio(speed);
}

void vqVwSpriteList::setUseAnimationAlpha(bool on) {
    for (auto& member : m_members)
        member->setUseAnimationAlpha(on);
}

void vqVwSpriteList::resetAnimation() {
    if (m_shown)
        m_shown->resetAnimation();
}

void vqVwSpriteList::setReverseAnimation(bool on) {
    if (m_shown)
        m_shown->setReverseAnimation(on);
}

void vqVwSpriteList::setLoopCnt(int passes) {
    if (m_shown)
        m_shown->setLoopCnt(passes);
}
