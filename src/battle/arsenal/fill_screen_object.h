#pragma once
#include "canvas/picture.h"
#include "canvas/pixels.h"

class vqVwSprite;

// A blot that is thrown at the screen. The finger rubs it away, or it fades after a time. It lies on the stage map.
class vqFillScreenObject : public canvas::Layer {
public:
    void initFillScreenObject(canvas::Vec2 pos, float duration); // below 0: it never fades
    void update(float dt) override;
    void makeFillSprite();
    void eraseFillSprite(canvas::Vec2 mapPos);
    uint32_t getFillSpriteData(int x, int y) const; // spare; rows count from the top; 0: clear
    void byeBye() { leave(); }

private:
    void showFill();

    canvas::Vec2 m_centre;
    float m_remaining = -1;
    canvas::Weak<vqVwSprite> m_intro;
    canvas::Picture* m_picture = nullptr;
    canvas::Pixels m_brush, m_fill;
};
