// A button that shrinks while it is pressed, and can click on while it is held.
#pragma once
#include "canvas/menu.h"
#include "engine/types.h"

class vqMenuItemSprite : public canvas::Button {
public:
    using Clicked = std::function<void(canvas::Button&)>;
    static canvas::Ptr<vqMenuItemSprite> create(canvas::Ptr<canvas::Node> normal, canvas::Ptr<canvas::Node> selected,
                                                canvas::Ptr<canvas::Node> disabled, Clicked clicked);

    void setUseSelectedAnimation(bool on) { m_shrinks = on; }
    void setSelectedScale(float scale) { m_selectedScale = scale; } // spare
    int getUserMenuValue(int index) const;       // spare; four numbers that mean something to whoever made the button
    void setUserMenuValue(int index, int value); // spare

    void setAutoClick(float firstDelay, float interval); // clicks while held, in seconds; a delay below 0: not any more
    void cancelAutoClick();                              // spare
    enum ClickState { Idle = -1, Waiting, Repeating };
    void setClickState(ClickState state); // its time begins anew
    void doClick();                       // as if it had been tapped

    void selected() override;
    void unselected() override;
    void update(float dt) override { updateAutoClick(dt); }
    void onDraw(canvas::Painter& painter); // its outline, for developers; nothing asks for it by itself

private:
    void updateAutoClick(float dt);
    void updateAutoClickFirstDelay();
    void updateAutoClickAutoClick();
    void selectAnimation();
    void unselectAnimation();
    Node* pressedFace() const { return chosenFace() ? chosenFace() : normalFace(); }

    CVector2<float> m_restPlace;
    canvas::Scale m_restScale = 1;
    float m_selectedScale = 0.85f;
    bool m_shrinks = true;
    std::array<int, 4> m_values{};
    ClickState m_clickState = Idle;
    float m_heldFor = 0, m_firstDelay = 0, m_interval = 0;
};

// Adds a button to the menu. The position is meant in the parent of the menu, for the button's top left corner.
vqMenuItemSprite* makeMenu(canvas::Menu* menu, canvas::Ptr<canvas::Node> normal, canvas::Ptr<canvas::Node> selected,
                           canvas::Ptr<canvas::Node> disabled, int z, CVector2<float> position,
                           vqMenuItemSprite::Clicked clicked, bool pressAnimation = true);
vqMenuItemSprite* makeMenu(canvas::Menu* menu, canvas::Ptr<canvas::Node> face, int z, CVector2<float> position,
                           vqMenuItemSprite::Clicked clicked);
// By the id of a sprite; disabled it is grey.
vqMenuItemSprite* makeMenu(canvas::Menu* menu, std::string_view sprite, int z, CVector2<float> position,
                           vqMenuItemSprite::Clicked clicked);
vqMenuItemSprite* makeMenu(canvas::Menu* menu, std::string_view normal, std::string_view selected,
                           std::string_view disabled, int z, CVector2<float> position,
                           vqMenuItemSprite::Clicked clicked, bool pressAnimation = true);

// Windows pop in at the scale, then `done` is called.
void createPopupScaleAction(canvas::Node* node, float scale, canvas::Task done = {});
void createCommonFrameScaleAction(canvas::Node* node, float scale, canvas::Task done = {});
