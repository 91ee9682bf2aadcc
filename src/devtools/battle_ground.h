#pragma once
#include "battle/stage/game_map_stage_defense.h"
#include "gamedata/defense_stages.h"

class vqWeapon;
struct vqGameDataUnit;

namespace devtools {

// A deck that runs at once, without cards and windows: for the gallery, tests and measurements. Only here is a tower.
class BattleGround : public vqGameMapStageDefense {
public:
    enum class End { Never, AsInAStage };
    static BattleGround* make(canvas::Node& parent, End, const vqGameDataStageDefense& = {},
                              std::vector<vqGameDataStageDefenseWork> = {});
    BattleGround();
    ~BattleGround() override;
    void initGameMapStage() override;
    void update(float dt) override;
    void sweep(); // everything goes, and the camera comes back

    vqDefaultObject& add(const vqGameDataUnit&, int faction, int column, int line);
    using Node::add;
    vqDefaultObject& addTower(int moveType);
    vqDefaultObject* getTower() const override { return m_tower.get(); }
    vqWeapon& arm(std::unique_ptr<vqWeapon>); // the finger fires it, once it is initialised

private:
    canvas::Weak<vqDefaultObject> m_tower;
    std::unique_ptr<vqWeapon> m_weapon;
    std::vector<const Node*> m_furniture; // the children that stay
};

struct BattleShow { // one button of the gallery's page
    std::string group, name;
    std::function<void(BattleGround&)> play;
};
std::span<const BattleShow> battleShows();
void playBattleShow(BattleGround&, const BattleShow&); // on a swept deck, with a tower and a boss
}
