#include "battle/stage/stage_boss_data.h"
#include "battle/object/effects.h"
#include "battle/object/field.h"
#include "battle/stage/stage_progress_defense.h"
#include "canvas/motion.h"
#include "engine/lib.h"

using namespace battle;
using namespace canvas;

vqStageBossData::vqStageBossData(const vqDefenseBossInfo& info, Node& map)
    : m_info(info)
    , m_actor(vqSpineSprite::createSpriteWithBinaryFile("G_Ani_Boss.json", "G_Ani_Boss.atlas", 1)) {
    m_actor->setScale(0.25f);
    m_actor->setSkin("Skin_" + std::to_string(info.bossIndex)); // where the figure has one for him
    m_actor->setSpriteState("Idle");
    map.add(m_actor, vqStageProgressDefense::previewHeight);
    moveBoss(getRandomSpawnLine(), 0);
}

void vqStageBossData::update() {
    if (m_actor->getCurrentSpriteState() == "Attack" && m_actor->isEndAnimation())
        m_actor->setSpriteState("Idle");
    m_actor->setZ(getNpcNormalDrawPriority(getPos()));
}

void vqStageBossData::take(const vqGameDataStageDefenseWork& work) {
    const int line = getSpawnLine(work.lineChangeType);
    moveBoss(line, 0.2f);
    m_queue.push_back({work, line});
}

int vqStageBossData::getRandomSpawnLine() const {
    return m_info.lines[size_t(vqLib::nextRandom(0, int(m_info.lines.size()) - 1))];
}

int vqStageBossData::getSpawnLine(int lineChangeType) const {
    constexpr int mostDraws = 100;
    if (lineChangeType == AnyLine || lineChangeType == AnyLineToo)
        return getRandomSpawnLine();
    if (lineChangeType != AnotherLine)
        return 0;
    for (int draw = 0; draw < mostDraws; ++draw)
        if (const int line = getRandomSpawnLine(); line != m_line)
            return line;
    return m_line;
}

void vqStageBossData::moveBoss(int line, float seconds) {
    constexpr float swing = 0.25f;
    m_line = line;
    const Vec2 place = deck().getRandomSpawnPos(line, deck().deckColumns, 0) + Vec2{20, 0};
    if (seconds <= 0)
        return m_actor->setPosition(place);
    const auto then = [index = getBossIndex()](void (vqStageBossData::*step)()) { // a record may move meanwhile
        return call([=] {
            if (vqStageBossData* boss = rules().getStageBossData(index))
                (boss->*step)();
        });
    };
    m_actor->start(inOrder({moveTo(place, seconds), then(&vqStageBossData::startAttackAnimation), wait(swing),
                            then(&vqStageBossData::doAttack)}));
}

void vqStageBossData::startAttackAnimation() { m_actor->setSpriteState("Attack", false); }

void vqStageBossData::doAttack() {
    for (const vqStageBossWorkData& due : std::exchange(m_queue, {}))
        rules().doSpawnUnit(due.work, due.line);
}
