#include "devtools/battle_player.h"
#include "battle/stage/game_ui_item_spawn_unit.h"
#include "battle/stage/layer_unit_spawn.h"
#include "battle/stage/stage_progress_defense.h"
#include "maps/game_map_stage.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace battle;
using canvas::Vec2;

namespace devtools {
namespace {
using Tile = CVector2<int>;
constexpr float stepsASecond = 60, longestBattle = 240;
constexpr int stepsOfDrag = 10;

class Player {
public:
    Player(canvas::Pilot& pilot, const BattleHabits& habits)
        : m_pilot(pilot)
        , m_habits(habits)
        , m_dice(habits.seed) {}

    // He sets the first rested person against the most pressing line that nobody holds. With nothing to hold he calls
    // back who has nothing to do.
    void makeAMove() {
        const Objects works = byUrgency();
        for (const vqDefaultObject* work : works)
            if (!isMet(*work) && sendAgainst(*work))
                return;
        for (int slot = 0; slot < teamSize(); ++slot)
            if (const vqDefaultObject* person = card(slot).getSpawnedUnit(); person && isIdle(*person, works))
                return m_pilot.tap(onCard(slot));
    }

private:
    static int teamSize() { return player().getEquippedUnitSize(); }
    static vqGameUiItemSpawnUnit& card(int slot) {
        return static_cast<vqGameUiItemSpawnUnit&>(*vqLayerUnitSpawn::the().getCard(slot));
    }
    static Vec2 onCard(int slot) {
        const vqLayerUnitSpawn& bar = vqLayerUnitSpawn::the();
        return bar.toWorld(bar.getInventoryRect(slot).centre());
    }
    static Vec2 onTile(Tile tile) {
        constexpr float aboveItsEdge = 40;
        return stageMap().getScreenPosByMapPos(deck().getInstallSpawnPos(tile.y, tile.x) + Vec2{0, aboveItsEdge});
    }

    static Objects byUrgency() {
        Objects works = registry().getFactionObjectList(Enemy);
        std::erase_if(works, [](const vqDefaultObject* work) { return work->hasDied(); });
        std::ranges::stable_sort(works, {}, [](const vqDefaultObject* work) {
            return (work->getPos().x - deck().getSpawnLinePosLD().x) / work->getMoveSpeed();
        });
        return works;
    }
    static bool faces(const vqDefaultObject& person, const vqDefaultObject& work) {
        return person.getCurrentLine() == work.getCurrentLine() && person.getPos().x < work.getPos().x;
    }
    static bool isMet(const vqDefaultObject& work) {
        const Objects team = registry().getFactionObjectList(Team);
        return std::ranges::any_of(team, [&](auto* person) { return !person->hasDied() && faces(*person, work); });
    }
    static bool isIdle(const vqDefaultObject& person, const Objects& works) {
        return std::ranges::none_of(works, [&](auto* work) { return faces(person, *work); });
    }

    bool sendAgainst(const vqDefaultObject& work) {
        constexpr int tilesBeforeIt = 2;
        constexpr float rested = 45;
        const int column = deck().getDeckTilePos({work.getPos().x, deck().getSpawnLinePosLD().y}).x - tilesBeforeIt;
        const Tile tile{std::clamp(column, 0, deck().deckColumns - 2), slipped(work.getCurrentLine())};
        for (int slot = 0; slot < teamSize(); ++slot)
            if (card(slot).isCanUseItem(onTile(tile)) && (!m_habits.seesHealth || card(slot).getHealth() > rested)) {
                m_pilot.drag(onCard(slot), onTile(tile), stepsOfDrag);
                return true;
            }
        return false;
    }
    int slipped(int line) {
        if (int(below(100)) >= m_habits.slipPercent)
            return line;
        return std::clamp(line + (below(2) ? 1 : -1), 0, deck().deckLines - 1);
    }
    uint32_t below(uint32_t count) { return ((m_dice = m_dice * 1664525 + 1013904223) >> 16) % count; }

    canvas::Pilot& m_pilot;
    const BattleHabits& m_habits;
    uint32_t m_dice; // of his own: who plays must not change the battle's chances
};
}

bool playBattle(canvas::Pilot& pilot, const BattleHabits& habits, const canvas::Task& look) {
    Player player(pilot, habits);
    const auto seconds = [] { return rules().getPlayTime(); };
    for (float played = 0; !rules().isEndStage() && played < longestBattle; played += habits.secondsAMove) {
        const float before = seconds();
        if (look)
            look();
        player.makeAMove();
        const float left = habits.secondsAMove - (seconds() - before);
        pilot.steps(std::max(1, int(left * stepsASecond)));
    }
    return rules().isCleared();
}
}
