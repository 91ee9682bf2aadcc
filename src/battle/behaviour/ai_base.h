#pragma once
#include "battle/behaviour/ai_states.h"
#include "battle/object/unit_component.h"
#include "canvas/text.h"

inline int g_factionAI_EVENT_STACK = battle::Team; // whose events the debug switch shows

// The mind of a unit. Mostly it wanders towards the far side until its skill sees somebody, and then lets the skill
// cast until nobody is left. It deals no damage and takes no step itself: that is for the skill and the move component.
class vqAiBase : public battle::UnitComponent {
public:
    using Vec2 = canvas::Vec2;
    static constexpr float forEver = 9999; // seconds to wait

    vqAiBase();
    void update(float dt) override;
    void handleMessage(const vqMessage&) override;
    void onDraw(canvas::Painter&) override;
    virtual void setEvent(vqAiEvent);
    virtual void setAiState(vqAiState);
    vqAiState getAiState() const { return m_state; }
    bool isInAttack() const { return m_state == AI_STATE_ATTACK || m_state == AI_STATE_ATTACK_WAITING; }
    virtual bool isNeedUpdateNpcDrawPriority() const { return true; }

    void setTarget(vqDefaultObject* target);
    vqDefaultObject* getTarget() const { return battle::registry().getAliveObject(m_targetId); }
    Vec2 getCurrentValidAttackPos() const { return m_attackPos; }
    void setMovePosition(Vec2 goal);
    bool isReachTargetX(const vqDefaultObject& other) const; // spare
    void updateOwnerDrawPriorityUpperTarget();               // spare

    void touchMe(int count);
    int getTouchMeCount() const { return m_touches; }
    void appearToGround();

    void addEventMessage(std::string_view line); // the last six stand on the object

private:
    static constexpr float checkInterval = 0.5f; // between the costly decisions
    struct Steps {
        vqAiState state;
        void (vqAiBase::*enter)();
        void (vqAiBase::*update)(float dt);
    };
    static const Steps steps[AI_STATE_COUNT];

    // In ai_base.cpp: coming to be, waiting and fighting
    void enterInit();
    void enterWait();
    void updateWait(float);
    void updateForceWait(float dt);
    void enterForceWait();
    void enterAttackWaiting();
    void updateAttackWaiting(float);
    void enterAttack();
    void updateAttack(float);
    void updateGlobalDebuff(float dt);
    void answerSeeMe(const vqMessage&);
    void noticeOpponent(int64_t id);
    void loseTarget();
    bool seesEnemy() const;
    bool isTimeToCheck(); // twice a second
    void stand(std::string_view spriteState = "", bool loop = true);

    // In ai_walking.cpp
    void enterWander();
    void updateWander(float dt);
    void setNewWanderPosition();
    Vec2 getNewWanderPosition() const;
    void enterMove();
    void updateMove(float);
    void steerToTarget(vqDefaultObject& target);
    void enterMovePosition();
    void updateMovePosition(float);
    void enterUnderGround();
    void updateUnderGround(float) { checkReachAttackablePositionAndAttack(); }
    void enterPassTarget();
    void updatePassTarget(float);
    bool setSeeAndMoveToTarget();
    bool checkReachAttackablePositionAndAttack();
    CVector2<bool> checkReachCurrentValidAttackPos() const;
    void aimAt(const vqDefaultObject& target);
    Vec2 directionOf(Vec2 way) const;
    void head(Vec2 direction);
    void walk();

    // In ai_reactions.cpp: what happens to it, and what it shows for debugging
    void enterKnockback();
    void updateKnockback(float dt);
    void enterHit();
    void updateHit(float);
    void enterFall();
    void updateFall(float dt);
    void enterLanding() { stand("land"); }
    void updateLanding(float);
    void enterAppear() { stand("appear"); }
    void updateAppear(float);
    void enterDisappear() { stand("disappear"); }
    void enterJumpShield();
    void updateJumpShield(float dt);
    void drawWay(canvas::Painter&) const;
    bool isLogged() const;

    vqAiState m_state = AI_STATE_NONE, m_previous = AI_STATE_NONE;
    int64_t m_targetId = battle::noId;
    float m_checkTimer = 0, m_wanderPause = 0, m_forceWait = 0;
    bool m_firstWait = true, m_needsAim = true, m_recheckTarget = false, m_holdsHit = false;
    Vec2 m_movePosition, m_attackPos;
    float m_fallSpeed = 0, m_knockbackLeft = 0;
    struct {
        Vec2 speed;
        float gravity = 0, time = 0, landingY = 0;
    } m_jump;
    std::optional<float> m_globalDebuffTimer;
    int m_touches = 0;

    std::vector<std::string> m_events;
    canvas::Weak<canvas::Text> m_eventLabel;
    std::optional<vqAiEvent> m_lastEvent;
};
