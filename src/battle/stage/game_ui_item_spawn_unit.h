#pragma once
#include "battle/object/default_object.h"
#include "battle/stage/game_ui_item.h"

// The card of one of the team. It keeps his health while he rests, puts him on the deck and takes him back.
class vqGameUiItemSpawnUnit : public vqGameUiItem {
public:
    bool init(canvas::Node& parent, int64_t uniqueIndex, float scale, canvas::Vec2 pos); // false: nobody has the index
    void update(float dt) override;
    std::string_view getRefusal() const override;
    std::string_view getRefusal(canvas::Vec2 screenPos) const override;
    bool useItem(canvas::Vec2 screenPos) override;
    CVector2<int> getTile(canvas::Vec2 screenPos) const override;
    std::string_view selectInventory() override;
    canvas::Ptr<canvas::Node> getSpriteForDrag() const override;
    float getCooltime() const override { return m_unit.installCooltime; }

    vqDefaultObject* getSpawnedUnit() const { return battle::registry().getAliveObject(m_spawnedId); }
    bool isUnitSpawned() const { return getSpawnedUnit(); }
    float getHealth() const { return m_remembered->health; }
    const vqGameDataUnit& getUnit() const { return m_unit; } // spare

private:
    float stat(int slot) const { return float(m_unit.stat.getValue(slot)); }
    bool keepsHisTile() const { return m_unit.dragInMap || stat(vqGameDataStat::MoveSpeed) == 0; } // else he walks
    void showHealth();
    void noticeHisEnd();
    void updateRestEmployeeHeal(float dt);

    vqGameDataUnit m_unit;
    std::shared_ptr<vqSpawnUnitStageData> m_remembered = std::make_shared<vqSpawnUnitStageData>();
    int64_t m_spawnedId = battle::noId; // as long as he is on the deck
    float m_rested = 0;
    vqVwSprite* m_thumbnail = nullptr;
    canvas::Node* m_returnBadge = nullptr;
};
