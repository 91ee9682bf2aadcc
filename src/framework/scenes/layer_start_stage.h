#pragma once
#include "canvas/node.h"

class vqLayerLoading;

// Between the town and a stage: the old scene goes before the new one is built.
class vqLayerStartStage : public canvas::Layer {
public:
    void startStage();
    void update(float) override;

private:
    canvas::Weak<vqLayerLoading> m_loading;
    int m_frame = 0;
};
