#pragma once
#include "engine/object.h"

// Keeps the word that the scripts have for what somebody is up to. All thinking is theirs.
class vqNpcAi : public vqObjectComponent {
public:
    vqNpcAi()
        : vqObjectComponent("ai", 2000) {}
    virtual void setEvent(std::string_view) {}
    virtual void setAiState(std::string_view state) { m_state = state; }
    virtual const std::string& getAiState() const { return m_state; }

private:
    std::string m_state;
};
