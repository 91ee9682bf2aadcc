#pragma once
#include "battle/stage/drag_trackers.h"
#include "battle/stage/game_ui_item.h"
#include "canvas/scroll.h"
#include "engine/singleton.h"

// The bar of cards, and all that the finger does in a battle: a drag from a card or two taps put somebody on the deck,
// a tap on his card or a sweep over his feet takes him back.
class vqLayerUnitSpawn : public canvas::Layer, public vqSingleton<vqLayerUnitSpawn> {
public:
    static constexpr int noSlot = -1;

    void initUnitSpawn();
    void setScrollView(canvas::ScrollView* view) { m_view = view; }
    void updateUnitSpawnButtons(); // a card for each one of the team, anew
    void update(float dt) override;

    vqGameUiItem* getCard(int slot) const; // null: an empty slot
    canvas::Rect getInventoryRect(int slot) const;
    int getClickedInventory(canvas::Vec2 own) const;
    void selectInventory(int slot);
    bool spawnUnit(canvas::Vec2 screenPos, int slot);

private:
    void onTouchBegan(const canvas::Touch&);
    void onTouchMoved(const canvas::Touch&);
    void onTouchEnded(const canvas::Touch&);
    void checkAndWithdrawUnit(const canvas::Touch&);
    void setInertia(bool on);

    std::vector<std::unique_ptr<vqGameUiItem>> m_cards;
    std::optional<vqGameUiUseDragItem> m_drag;
    std::optional<vqGameUiMoveUnitInMap> m_move;
    int m_pressed = noSlot, m_selected = noSlot;
    canvas::Weak<canvas::Node> m_selectionFrame;
    canvas::Weak<canvas::ScrollView> m_view;
};
