// How a vqDefaultObject picks whom to hit: its weapon's range type gives the candidates, the target type the choice.
#include "battle/behaviour/game_object_skill.h"
#include "battle/object/default_object.h"
#include "engine/lib.h"

using namespace battle;

namespace {

enum class Way { Any, Forward, Backward };
struct Range {
    vqRect<float> box; // around the object
    bool sameLine = false;
    Way way = Way::Any;
};

constexpr float W = DECK_TILE_SIZE.x, H = DECK_TILE_SIZE.y, halfW = DECK_TILE_SIZE.x / 2, all = 999;
constexpr Range alongTheLine(float tiles, Way way = Way::Forward) { return {{-tiles * W, 0, tiles * W, H}, true, way}; }
constexpr Range ranges[] = {
    {},                                           // 0: its own spot
    alongTheLine(1),                              // 1
    alongTheLine(2),                              // 2
    alongTheLine(3),                              // 3
    alongTheLine(4),                              // 4
    alongTheLine(1),                              // 5
    alongTheLine(2),                              // 6
    {{-halfW, 1.5f * H, halfW, 1.5f * H}},        // 7: the tile above
    {{-1.5f * W, -1.5f * H, 1.5f * W, 1.5f * H}}, // 8: all around
    alongTheLine(all),                            // 9
    alongTheLine(all, Way::Backward),             // 10
    alongTheLine(all, Way::Any),                  // 11
    {{-halfW, -all* H, halfW, all* H}},           // 12: its column
    {{-all * W, -all* H, all* W, all* H}},        // 13: the whole field
};

int sideLeftOut(Way way, int faction) {
    if (way == Way::Any || !isBattleFaction(faction))
        return 0;
    return (way == Way::Forward) == (faction == Team) ? Search::NotLeft : Search::NotRight;
}

enum TargetType {
    NearestOpponent = 1,
    NearestAlly,
    AllOpponents,
    AllAllies,
    WeakestOpponent,
    WeakestAlly,
    AttackingOpponent,
    LastVictims,
    Itself
};

template<class Key> void keepLeast(Objects& objects, const Key& key) { // of equals the first
    if (!objects.empty())
        objects.assign(1, *std::ranges::min_element(objects, {}, key));
}
}

bool isValidAttackLine(int attackLineType, int line, const vqDefaultObject* target) {
    if (!target || target->isTower())
        return target;
    const int above = target->getCurrentLine() - line;
    switch (attackLineType) {
    case OwnLine: return above == 0;
    case OwnAndUpperLine: return above == 0 || above == 1;
    case NeighbourLines: return std::abs(above) < 2;
    default: return attackLineType == AllLines || attackLineType == AnyLine;
    }
}

bool vqDefaultObject::isAttackableTarget(const vqDefaultObject* other) const {
    return isValidAttackLine(m_data.attackLineType, m_line, other);
}

const Objects& vqDefaultObject::getEnemyListByRangeType(int rangeType, bool attackerCheck) {
    m_inRange.clear();
    if (attackerCheck && isWork() && !getAttackMeEnemy()) // work only strikes back
        return m_inRange;
    const size_t type = size_t(rangeType ? rangeType : getSkillData().rangeType);
    const Range& range = ranges[type < std::size(ranges) ? type : 0];
    const Search search{.area = moved(range.box, getPos()),
                        .directionFlags = sideLeftOut(range.way, m_faction),
                        .line = range.sameLine ? std::optional(m_line) : std::nullopt};
    m_registry.findCloseBaseObjectList(search, getPos(), m_inRange);
    std::erase(m_inRange, this);
    return m_inRange;
}

const Objects& vqDefaultObject::getEnemyListByTargeType(int targetType, const Objects& candidates) {
    const int type = targetType ? targetType : getSkillData().targetType;
    const bool allies = type == NearestAlly || type == AllAllies || type == WeakestAlly;
    m_picked.clear();
    if (type == Itself)
        m_picked.push_back(this);
    else if (type == LastVictims) {
        for (const int64_t id : m_attackTargets)
            if (vqDefaultObject* victim = m_registry.getAliveObject(id))
                m_picked.push_back(victim);
    } else if (type >= NearestOpponent && type <= AttackingOpponent)
        std::ranges::copy_if(candidates, std::back_inserter(m_picked),
                             [&](const vqDefaultObject* one) { return (one->m_faction == m_faction) == allies; });

    if (type == WeakestOpponent || type == WeakestAlly) {
        keepLeast(m_picked, &vqDefaultObject::getHealth);
        return m_picked;
    }
    sortByDistance(m_picked, getPos());
    if (type == NearestOpponent || type == NearestAlly || type == AttackingOpponent)
        keepLeast(m_picked,
                  [type](const vqDefaultObject* one) { return type == AttackingOpponent && !one->isInAttack(); });
    return m_picked;
}

const Objects& vqDefaultObject::getAttackableEnemy(int rangeType, int targetType, bool attackerCheck) {
    return getEnemyListByTargeType(targetType, getEnemyListByRangeType(rangeType, attackerCheck));
}

vqDefaultObject* vqDefaultObject::getCloseEnemy(float range, vqGameObjectSkill* skill, int directionFlags,
                                                bool attackerCheck) {
    m_inRange.clear();
    m_registry.findCloseBaseObjectList({.area = Circle{getPos(), range},
                                        .faction = skill ? skill->getTargetFaction() : getOpponents(),
                                        .directionFlags = directionFlags},
                                       getPos(), m_inRange);
    if (hasMoveType(vqGameDataUnit::LineChange))
        m_data.attackLineType = vqLib::isMatchProbability(50) ? OwnLine : NeighbourLines;
    const bool strikesBack = attackerCheck && isWork();
    const vqDefaultObject* attacker = strikesBack ? getAttackMeEnemy() : nullptr;
    if (strikesBack && !attacker)
        return nullptr;
    const auto suits = [&](vqDefaultObject* other) {
        return !skill || ((getMoveSpeed() > 0 || skill->isCanAttack(other)) && skill->isValidAttackTarget(other));
    };
    for (vqDefaultObject* other : m_inRange)
        if (other == attacker || (other != this && isAttackableTarget(other) && suits(other)))
            return other;
    return nullptr;
}

void vqDefaultObject::setAttachedTarget(int64_t id) {
    if (m_registry.getAliveObject(id))
        m_attachedTarget = id;
}

void vqDefaultObject::setTargetMe(int64_t id) {
    if (std::ranges::find(m_targetMe, id) == m_targetMe.end())
        m_targetMe.push_back(id);
}

size_t vqDefaultObject::getCurrentAttackTargetSize() const {
    return size_t(std::ranges::count_if(m_attackTargets, [this](int64_t id) { return m_registry.getAliveObject(id); }));
}
