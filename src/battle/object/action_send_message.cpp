#include "battle/object/action_send_message.h"
#include "battle/object/default_object.h"
#include "maps/game_map_stage.h"

using namespace battle;

void vqActionSendMessage::post(int64_t targetId, int faction, float delay, const vqMessage& message) {
    stageMap().add(canvas::build<vqActionSendMessage>())->initSendMessage(targetId, faction, delay, message);
}

void vqActionSendMessage::initSendMessage(int64_t targetId, int faction, float delay, const vqMessage& message) {
    m_targetId = targetId;
    m_faction = faction;
    m_delay = delay;
    m_message = message;
    updateEachStep();
}

void vqActionSendMessage::update(float dt) {
    if (!hasRunOut(m_delay -= dt))
        return;
    if (m_targetId == noId)
        registry().sendMessage(m_message, m_faction);
    else if (auto* target = dynamic_cast<vqDefaultObject*>(registry().getObject(m_targetId)))
        target->setMessage(m_message);
    leave();
}
