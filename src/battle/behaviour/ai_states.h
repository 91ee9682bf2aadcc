// The states of a unit's mind, and the events that lead from one to the next.
#pragma once
#include "engine/types.h"

enum vqAiState {
    AI_STATE_NONE = -1,
    AI_STATE_WAIT,
    AI_STATE_INIT,
    AI_STATE_WANDER,
    AI_STATE_MOVE,
    AI_STATE_MOVE_POSITION,
    AI_STATE_ATTACK,
    AI_STATE_ATTACK_WAITING,
    AI_STATE_KNOCKBACK,
    AI_STATE_HIT,
    AI_STATE_FALL,
    AI_STATE_UNDER_GROUND,
    AI_STATE_LANDING,
    AI_STATE_APPEAR,
    AI_STATE_DISAPPEAR,
    AI_STATE_FORCE_WAIT,
    AI_STATE_JUMP_SHIELD,
    AI_STATE_PASS_TARGET,
    AI_STATE_COUNT
};

enum vqAiEvent {
    AI_EVENT_SEE_ENEMY,
    AI_EVENT_END_ATTACK_MOTION,
    AI_EVENT_ENEMY_NOT_EXIST,
    AI_EVENT_DO_ATTACK,
    AI_EVENT_ATTACK_TARGET,
    AI_EVENT_END_HIT,
    AI_EVENT_OUT_OF_SIGHT,
    AI_EVENT_HIT,
    AI_EVENT_END_LANDING_ANIMATION,
    AI_EVENT_KNOCKBACK,
    AI_EVENT_END_KNOCKBACK,
    AI_EVENT_FORCE_SEE_ENEMY,
    AI_EVENT_COUNT
};

namespace battle {
enum AiAction { // the bits of a unit's aiActionType that a mind knows
    WanderAndAttack = 0x10,
    BoomWhenNoEnemy = 0x100,
    WanderFar = 0x400,
    HitTimesAndFastOut = 0x800
};

std::optional<vqAiState> stateAfter(vqAiState, vqAiEvent); // none: the event means nothing there
vqColorF colorOf(vqAiState);                               // for the debug switch
}

std::string_view getAiStateString(vqAiState);
std::string_view getAiEventString(vqAiEvent);
int getAiActionType(std::string_view names); // with ";" between them
