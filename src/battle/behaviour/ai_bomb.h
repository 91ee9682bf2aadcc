// The two minds without states.
#pragma once
#include "battle/behaviour/ai_base.h"

class vqAiNone : public vqAiBase {
public:
    void update(float) override {}
    void handleMessage(const vqMessage&) override {}
    void setEvent(vqAiEvent) override {}
    void setAiState(vqAiState) override;
};

class vqAiBomb : public vqAiNone { // runs straight on, and bursts at the first opponent that it touches
public:
    void update(float) override { checkHitEnemyAndBoom(); }
    void setAiState(vqAiState) override {}

private:
    void checkHitEnemyAndBoom();
    battle::Objects m_near;
};
