// What the scenes show over everything else when its debug switch is on.
#pragma once
#include "canvas/text.h"

class vqLabelDebugInfo : public canvas::Node { // memory and frames a second
public:
    bool init();
    void update(float) override;

private:
    canvas::Text* m_text = nullptr;
    float m_sum = 0, m_rate = 0;
    int m_frames = 0;
};

class vqLayerDebugScreenLog : public canvas::ColorLayer { // the last lines of vqGameLog
public:
    bool init();
    void update(float) override;

private:
    void updateLog();
    canvas::Text* m_text = nullptr;
};
