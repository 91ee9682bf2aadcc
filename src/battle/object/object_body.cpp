// The body of a vqDefaultObject, and its place on the deck.
#include "battle/object/default_object.h"
#include "engine/lib.h"

using namespace battle;

void vqDefaultObject::pose() {
    constexpr vqRect<float> nowhere{1e9f, 1e9f, -1e9f, -1e9f};
    m_posed = getSprite() ? getSprite()->getCollisionRect({}, scale().x) : nowhere;
    m_posedInStep = m_registry.getStep();
}

Vec2 vqDefaultObject::getRandomHitPos() const {
    const auto scatter = [](float length) {
        const float way = randomBetween(0, length * 0.2f);
        return way * float(vqLib::getRandomSign());
    };
    return getCenterPos() + Vec2{scatter(m_body.width()), scatter(m_body.height())};
}

namespace {
Vec2 fireOffset(const vqDefaultObject& object, size_t i) { // as the weapon says it: forwards, and down
    const auto& all = object.getSkillData().firePositions;
    return i < all.size() ? Vec2{float(vqLib::getSign(object.getSeeDir().x)) * all[i].x, all[i].y} : Vec2{};
}
}

Vec2 vqDefaultObject::getFirePos(size_t i) const { return getPos() + fireOffset(*this, i) * Vec2{1, -1} * scale().x; }
Vec2 vqDefaultObject::getFirePosNoScale(size_t i) const { return getPos() + fireOffset(*this, i); }

float vqDefaultObject::getDistanceFromCenter(const vqDefaultObject* other) const {
    return other ? (other->getPos() - getPos()).length() : 0;
}

float vqDefaultObject::getDistanceFromEdge(const vqDefaultObject* other) const {
    if (!other)
        return 0;
    const bool onTheLeft = getPos().x <= other->getPos().x;
    const vqDefaultObject &left = onTheLeft ? *this : *other, &right = onTheLeft ? *other : *this;
    return right.getLRPos().first - left.getLRPos().second;
}

float vqDefaultObject::getBodyHalfSize(const vqDefaultObject* towards) const {
    return !towards ? m_body.width() / 2 : std::abs(towards->getPos().x > getPos().x ? m_body.x2 : m_body.x1);
}

bool vqDefaultObject::isCollidedWith(const vqDefaultObject* other) {
    return other && other->getSprite() &&
           isCollidedWithRect(other->getSprite()->getCollisionRect(other->getPos(), scale().x));
}

float vqDefaultObject::getDistanceVertical(const vqDefaultObject* other) {
    return !other ? 0 : isCollidedWith(other) ? -1 : std::abs(other->getPos().y - getPos().y);
}

bool battle::isFreeTile(CVector2<int> tile) {
    return tile != NO_DECK_TILE && tile.x < deck().deckColumns &&
           std::ranges::none_of(registry().getFactionObjectList(Team), [tile](const vqDefaultObject* one) {
               return !one->hasDied() && !one->isRemoved() && one->getDeckTilePos() == tile;
           });
}

bool vqDefaultObject::isSpawnablePosion(Vec2 screenPos, bool checkOccupied) const {
    if (m_faction != Team || !isUnit())
        return false;
    const CVector2<int> tile = getSpawnDeckTilePosByScreenPos(screenPos);
    return checkOccupied ? isFreeTile(tile) : tile != NO_DECK_TILE;
}

void vqDefaultObject::moveUnitUp(bool up) {
    const int last = deck().deckLines - 1;
    const bool rises = up ? m_line < last : m_line == 0; // at an edge it goes the other way
    m_line = std::clamp(m_line + (rises ? 1 : -1), 0, last);
    setPos({getPos().x, deck().getRandomSpawnPos(m_line, 0, 0).y});
}

void vqDefaultObject::setInBunker(bool in, const vqDefaultObject* host, int slot) {
    constexpr float apart = 2;
    m_inBunker = in;
    m_receivesDamage = !in;
    if (!in || !host)
        return;
    setDrawPriority(host->getDrawPriority() - slot - 1);
    setPos(host->getFirePos() + Vec2{(host->getSeeDir().x > 0 ? -apart : apart) * float(slot), 0});
}
