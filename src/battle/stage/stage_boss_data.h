#pragma once
#include "engine/spine_sprite.h"
#include "gamedata/defense_stages.h"

// A boss behind the deck. He walks to a line and throws the works that are due; nobody can hit him.
class vqStageBossData {
public:
    enum LineChange { AnyLine = 0, AnotherLine = 1, AnyLineToo = 2 }; // a work's line_change_type

    vqStageBossData(const vqDefenseBossInfo&, canvas::Node& map); // he has at least one line
    int getBossIndex() const { return m_info.bossIndex; }
    int getCurrentLine() const { return m_line; }
    canvas::Vec2 getPos() const { return m_actor->position(); }

    void update();
    void take(const vqGameDataStageDefenseWork&);
    int getSpawnLine(int lineChangeType) const;
    int getRandomSpawnLine() const;
    void moveBoss(int line, float seconds); // then he throws; without time he only stands there
    void startAttackAnimation();
    void doAttack();

private:
    struct vqStageBossWorkData {
        vqGameDataStageDefenseWork work;
        int line;
    };
    vqDefenseBossInfo m_info;
    int m_line = -1;
    canvas::Ptr<vqSpineSprite> m_actor;
    std::vector<vqStageBossWorkData> m_queue;
};
