// Who helps on the board: the one who waits beside the panel, and the choice among all six.
#pragma once
#include "puzzle/start/sheet.h"

class vqSpineSprite;

namespace prestage {

constexpr int slots = puzzle::characterCount;

class CharacterCorner : public Sheet {
public:
    bool init(bool isEnabled, Clicked clicked); // in the challenge also with the moves that are left
    void reloadSelectedChr();
};

// The carousel. It covers the popup and takes its touches.
class CharacterChoice : public Sheet {
public:
    enum Direction { Back = -1, Forth = 1 };
    bool init(Clicked clicked);
    void update(float dt) override;

    void move(Direction direction); // one that runs begins anew
    int selectedSlot() const { return m_slot; }
    int slotAtOpening() const { return m_slotAtOpening; }
    bool canBeChosen() const;

private:
    void listenToSwipes();
    void drawSelectingCharacter();
    void drawMovingChar(float share);                       // of the way to the next slot
    void pose(int slot, float x, float scale, float light); // light: 1 in the middle, 0 at the side

    std::array<vqSpineSprite*, slots> m_figures{};
    int m_slot = 0, m_slotAtOpening = 0;
    std::optional<Direction> m_moving;
    float m_moveElapsed = 0;
    std::optional<int> m_swipeStart;
};
}
