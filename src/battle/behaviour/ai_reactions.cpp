// The states in which something happens to a vqAiBase, and what debug switches show of it.
#include "battle/behaviour/ai_base.h"
#include "battle/object/effects.h"
#include "battle/object/sketch.h"
#include "engine/label.h"
#include "engine/language.h"
#include "maps/game_map_stage.h"
#include "progress/save.h"

using namespace battle;

void vqAiBase::enterKnockback() {
    vqDefaultObject& unit = owner();
    unit.setDoingKnockback(true);
    stand(unit.getGameObjectData().hitSpriteState);
    m_knockbackLeft = unit.getGameObjectData().knockbackDistance;
    flash(stageMap(), "effect_69", unit.getPos() + unit.getHeadPos(), unit.z() + 1);
}

// Slides the unit against its moving direction, or to the right when that has no x. The last step
// is not shortened: with a knockbackSpeed of 200, a knockbackDistance of 50 and dt 0.1 it moves 20
// at a time, and ends at the third update after 60.
void vqAiBase::updateKnockback(float dt) {
    vqDefaultObject& unit = owner();
    const float way = unit.getGameObjectData().knockbackSpeed * dt;
    if (way <= 0)
        return;
    unit.setPos(unit.getPos() + Vec2{unit.getMoveDir().x > 0 ? -way : way, 0});
    if ((m_knockbackLeft -= way) <= 0)
        setEvent(AI_EVENT_END_KNOCKBACK);
}

// The sprite is played once and not looped, so that updateHit can see its end.
void vqAiBase::enterHit() {
    if (owner().getHealth() > 0)
        stand(owner().getGameObjectData().hitSpriteState, false);
}

void vqAiBase::updateHit(float) {
    if (!m_holdsHit && owner().isEndAnimation())
        setEvent(AI_EVENT_END_HIT);
}

void vqAiBase::enterFall() {
    owner().showWaitState();
    stand();
    m_fallSpeed = 120;
}

// The test comes before the step, so a step past the goal is put right by the next update. From
// 100 straight above with dt 0.5, the first update goes down by 60 and raises the speed from 120
// to 195, the second goes 97.5 and passes the goal, and the third sets the exact place.
void vqAiBase::updateFall(float dt) {
    constexpr float gravity = 150;
    vqDefaultObject& unit = owner();
    const Vec2 way = unit.getTargetPos() - unit.getPos();
    if (way.y >= 0) {
        unit.setPos(unit.getTargetPos());
        return setAiState(AI_STATE_WAIT);
    }
    unit.setPos(unit.getPos() + normalised(way) * (m_fallSpeed * dt));
    m_fallSpeed += gravity * dt;
}

void vqAiBase::updateLanding(float) {
    if (owner().isEndAnimation())
        setEvent(AI_EVENT_END_LANDING_ANIMATION);
}

// No transition leaves AI_STATE_APPEAR by an event, so the next state is set directly.
void vqAiBase::updateAppear(float) {
    if (owner().isEndAnimation())
        setAiState(AI_STATE_WAIT);
}

// Without a target both the rise and the gravity are 0, so the first update finds the unit at
// landingY and ends the jump after one step forward.
void vqAiBase::enterJumpShield() {
    const bool over = getTarget();
    stand();
    m_jump = {.speed = {owner().getMoveSpeed() * 4.4f, over ? 222.f : 0},
              .gravity = over ? 22.f : 0,
              .landingY = owner().getPos().y};
}

// The pull grows with the time in the air: at dt 0.1 the first update takes 2.2 off the rise of
// 222, the second 4.4. The height is held at landingY or above, so the unit does not sink below
// where it started.
void vqAiBase::updateJumpShield(float dt) {
    vqDefaultObject& unit = owner();
    const Vec2 next = unit.getPos() + m_jump.speed * Vec2{unit.getMoveDir().x < 0 ? -dt : dt, dt};
    unit.setPos({next.x, std::max(next.y, m_jump.landingY)});
    if (next.y <= m_jump.landingY)
        setAiState(AI_STATE_WAIT);
    m_jump.time += dt;
    m_jump.speed.y -= m_jump.time * m_jump.gravity;
}

// --- for debugging ---

bool vqAiBase::isLogged() const {
    return isSwitchedOn(vqSave::ShowsAiEvents) &&
           vqFactionForSearch{g_factionAI_EVENT_STACK}.isSearchFaction(owner().getFaction());
}

void vqAiBase::addEventMessage(std::string_view line) {
    constexpr size_t mostLines = 6;
    vqDefaultObject& unit = owner();
    if (!m_eventLabel) {
        m_eventLabel = unit.add(makeTextLabel("", {0, 0, 0, 1}, TEXTURE_FONT_NAME(true), 12, {200, 200},
                                              canvas::Align::Centre, canvas::Align::End),
                                onBodyHeight);
        m_eventLabel->setAnchor({0.5f, 0});
        // The label hangs on the unit and is scaled with it; at a unit scale of 0.5 this doubles
        // it, back to its plain size.
        m_eventLabel->setScale(1 / unit.scale().x);
        m_eventLabel->setPosition(unit.getHeadPos() / unit.scale().x);
    }
    if (m_events.size() == mostLines)
        m_events.erase(m_events.begin());
    m_events.emplace_back(line);
    std::string all;
    for (const std::string& event : m_events)
        all += event + "\n";
    m_eventLabel->setText(all);
}

void vqAiBase::onDraw(canvas::Painter& painter) {
    const float own = 1 / owner().scale().x;
    if (owner().hasDied())
        return;
    if (isSwitchedOn(vqSave::ShowsAiStates))
        sketchBox(painter, squareAround({}, 5 * own), colorOf(m_state), true);
    if (isSwitchedOn(vqSave::ShowsTargets))
        drawWay(painter);
    if (isSwitchedOn(vqSave::ShowsEyeSight))
        sketchCircle(painter, {}, owner().getGameObjectData().getEyeSight() * own, {1, 0, 0, 0.8f});
}

void vqAiBase::drawWay(canvas::Painter& painter) const {
    constexpr vqColorF red{1, 0, 0, 0.8f}, pink{1, 0, 1, 0.8f}, blue{0, 0, 1, 0.8f}, green{0, 1, 0, 0.8f};
    const vqDefaultObject& unit = owner();
    const float own = 1 / unit.scale().x;
    // Painting happens in the unit's own scaled space. At a scale of 2, a place 100 to the right
    // of the unit lies at 50 there, and a line width of 1 comes out as 2.
    const auto lineTo = [&](Vec2 place, vqColorF color, bool dot = false) {
        const Vec2 end = (place - unit.getPos()) * own;
        painter.line(unit.getCenterPos() * own, end, color.bytes(), 2 * own);
        if (dot)
            sketchCircle(painter, end, 5 * own, color, true);
    };
    if (const vqDefaultObject* target = getTarget())
        lineTo(target->getCenterOnMap(), red);
    if (m_state == AI_STATE_MOVE_POSITION)
        lineTo(m_movePosition, pink, true);
    else if (m_state == AI_STATE_MOVE && unit.getGameObjectSkill())
        lineTo(m_attackPos, unit.getFaction() == Enemy ? blue : green, true);
    else if (m_state == AI_STATE_WANDER || m_state == AI_STATE_FALL)
        lineTo(unit.getTargetPos(), red);
}
