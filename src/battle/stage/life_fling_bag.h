#pragma once
#include "engine/object.h"

// Health that a hit took from an enemy, on its way to the tower.
class vqLifeFlingBag : public vqObject {
public:
    static vqLifeFlingBag* make(canvas::Node& parent, CVector2<float> pos, float heal, bool small); // null: no tower
    vqLifeFlingBag();
    void update(float dt) override;
    void healAndRemove(); // once

private:
    float m_heal = 0, m_triggerDistance = 0;
};
