/*
 * Passes speed, animation alpha and restart to every member, but the number of passes to the main
 * one alone, whose end counts as the end of the whole.
 */
#include "engine/sprite_frame.h"

void vqVwSpriteFrame::addSprite(canvas::Ptr<vqVwSprite> sprite, int z, bool isMain) {
    if (!sprite)
        return;
    // Taken before addMember, while the size is still the index that this sprite will get.
    if (isMain)
        m_main = int(m_members.size());
    addMember(std::move(sprite), z);
}

void vqVwSpriteFrame::setAnimationRatio(float speed) {
    for (auto& member : m_members)
        member->setAnimationRatio(speed);
}

void vqVwSpriteFrame::setUseAnimationAlpha(bool on) {
    for (auto& member : m_members)
        member->setUseAnimationAlpha(on);
}

void vqVwSpriteFrame::resetAnimation() {
    for (auto& member : m_members)
        member->resetAnimation();
}

void vqVwSpriteFrame::setLoopCnt(int passes) {
    if (vqVwSprite* main = getSprite(m_main))
        main->setLoopCnt(passes);
}
