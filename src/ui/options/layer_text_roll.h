// The credits: one long text rolls up over a picture, while the town's people take turns in the corner.
#pragma once
#include "canvas/node.h"
#include "framework/kit/back_button.h"

class vqLayerTextRollListener { // a node: it may die before the roll ends
public:
    virtual void onEndRoll() = 0; // takes the roll away

protected:
    virtual ~vqLayerTextRollListener() = default;
};

class vqLayerTextRoll : public canvas::Layer, public vqBackbuttonAction {
public:
    void initTextRoll(std::string_view text, float speed, vqLayerTextRollListener* listener); // design pixels a second
    void update(float dt) override;
    void clickBackbutton() override { endRoll(); }
    int getBackButtonPriority() const { return z(); }

private:
    void addBackground();
    void showCharacter();
    void endRoll();

    canvas::Node *m_text = nullptr, *m_character = nullptr;
    canvas::Weak<canvas::Counted> m_listener;
    float m_speed = 0;
    double m_elapsed = 0;
    int m_entry = -1; // of the character in the corner
};
