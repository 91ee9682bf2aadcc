#pragma once
#include "canvas/node.h"

// Lets its parent swell and shrink again, and then takes it out of the scene.
class vqActionLaserEffect : public canvas::Node {
public:
    void initEffect(float duration, canvas::Vec2 startScale, canvas::Vec2 endScale); // the duration of each way
    void update(float dt) override;

private:
    canvas::Vec2 m_start, m_end;
    float m_duration = 0, m_age = 0;
};
