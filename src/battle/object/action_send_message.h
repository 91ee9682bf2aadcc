#pragma once
#include "canvas/node.h"
#include "engine/message.h"

// A command that arrives later. It lies on the stage map, and is lost with it.
class vqActionSendMessage : public canvas::Node {
public:
    // To one object, or with battle::noId to the whole faction.
    static void post(int64_t targetId, int faction, float delay, const vqMessage&);
    void initSendMessage(int64_t targetId, int faction, float delay, const vqMessage&);
    void update(float dt) override;

private:
    int64_t m_targetId = -1;
    int m_faction = 0;
    float m_delay = 0;
    vqMessage m_message;
};
