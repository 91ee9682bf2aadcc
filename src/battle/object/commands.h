// What objects of a battle tell each other. The values behind a command stand in its comment, in their order.
#pragma once
#include "engine/message.h"

enum vqBattleCommand {
    CMD_DAMAGE = 0, // see battle::DamageValue
    CMD_DEAD = 1,
    CMD_FORCE_KILL = 2,
    CMD_ACTION_STATE_CHANGED = 3,
    CMD_AI_WAIT = 4,
    CMD_DO_BOOM = 5,      // id of the target
    CMD_HIT_REACTION = 6, // percent that it is a knockback
    CMD_FLY_AWAY_BEGIN = 7,
    CMD_FLY_AWAY_END = 8,
    CMD_STUN = 9,    // seconds
    CMD_FREEZE = 10, // seconds
    CMD_ENEMY_NOT_EXIST = 12,
    CMD_AI_RESET = 13,
    CMD_SEE_ME = 14,         // id of who calls, least and most percent that he is heard
    CMD_SPAWN_OPPONENT = 15, // id of the newcomer
    CMD_REMOVE = 16,
    CMD_STAGE_FAIL = 17,
    CMD_STAGE_CLEAR = 18,
    CMD_TRANSFORM_TO = 19, // name, a number
    CMD_TO_PRISONER = 20,
    CMD_SET_VISIBLE = 21, // 0 hides
    CMD_STOP_ACTION = 22, // seconds
    CMD_TOUCH = 23,
    CMD_TOWER_DEAD = 25,
    CMD_TOWER_HEALED = 26,
    CMD_STOP_MOVE = 28,
    CMD_ACTION_DISABLED = 29,
    CMD_RESET_MOVE_SPEED = 30,
    CMD_INIT_DONE = 31,
    CMD_PLAY_SOUND = 32,          // name
    CMD_FIRE = 33,                // seconds, damage, seconds between two hits, and maybe the name of an effect
    CMD_FORCE_WAIT = 34,          // seconds
    CMD_COLLIDE_WITH_TARGET = 35, // id of the target
    CMD_HP_CHANGED = 36,
    CMD_STAGE_STARTED = 37,
    CMD_INSTALLED = 38,
    CMD_WITHDRAWN = 39,
    CMD_WITHDRAW_FROM_FIELD = 40,
    CMD_ATTACKER_SET = 41,
    CMD_HIT_TAKEN = 42,
    CMD_PLACED = 43
};

namespace battle {

struct DamageValue { // where things stand in CMD_DAMAGE
    enum {
        Damage = 1,
        Critical,
        AttackerPos,
        HitPos,
        HitEffectFlag,
        SpareFlag,
        Power,
        AttackerId,
        WeaponValue,
        MagicType,
        MagicDamage
    };
};

constexpr int64_t noId = -1;

// A value is read back only as its own kind: seconds and percents are floats, flags ints, ids int64_t.
template<class... Values> vqMessage command(vqBattleCommand id, Values... values) {
    vqMessage message{int(id)};
    (message.addMessage(std::move(values)), ...);
    return message;
}
inline int commandOf(const vqMessage& message) { return message.getMessageInt(0); }
}
