/*
 * Answers questions about a mind's states from constant tables: which state an event leads to, how
 * states and events are named and coloured for debugging, and which action bits a list of names
 * stands for. stateAfter goes through a list of transitions, each with a bit mask of the states
 * that it may leave. Nothing here changes a unit; the caller gets a value and has to act on it.
 * The name tables are indexed by enum value, so their order must follow the enums.
 */
#include "battle/behaviour/ai_states.h"
#include "engine/lib.h"

namespace {

struct Look {
    std::string_view name;
    vqColorF color;
};
constexpr vqColorF white{1, 1, 1, 0.9f}, black{0, 0, 0, 0.9f}, green{0, 1, 0, 0.9f}, pink{1, 0, 1, 0.9f};
constexpr vqColorF paleBlue{0, 0, 1, 0.5f}, palePink{1, 0, 1, 0.5f};
// A missing row would still compile, and leave the last states without a name. Some states share a
// colour, such as AI_STATE_INIT and AI_STATE_HIT, so the colour alone does not tell them apart.
constexpr Look looks[AI_STATE_COUNT] = {{"AI_STATE_WAIT", white},
                                        {"AI_STATE_INIT", black},
                                        {"AI_STATE_WANDER", {0.5f, 0.5f, 0.5f, 0.9f}},
                                        {"AI_STATE_MOVE", green},
                                        {"AI_STATE_MOVE_POSITION", paleBlue},
                                        {"AI_STATE_ATTACK", {1, 0, 0, 0.9f}},
                                        {"AI_STATE_ATTACK_WAITING", {1, 1, 0, 0.9f}},
                                        {"AI_STATE_KNOCKBACK", pink},
                                        {"AI_STATE_HIT", black},
                                        {"AI_STATE_FALL", pink},
                                        {"AI_STATE_UNDER_GROUND", green},
                                        {"AI_STATE_LANDING", {0, 0, 1, 0.9f}},
                                        {"AI_STATE_APPEAR", palePink},
                                        {"AI_STATE_DISAPPEAR", palePink},
                                        {"AI_STATE_FORCE_WAIT", white},
                                        {"AI_STATE_JUMP_SHIELD", paleBlue},
                                        {"AI_STATE_PASS_TARGET", paleBlue}};
// AI_STATE_NONE is -1 and becomes a huge size_t, so it fails the range test and gets an empty
// name.
Look lookOf(vqAiState state) { return size_t(state) < std::size(looks) ? looks[state] : Look{}; }

struct Transition {
    vqAiEvent event;
    unsigned from; // a bit for each state
    vqAiState to;
};
// AI_STATE_WAIT, AI_STATE_WANDER and AI_STATE_MOVE are 0, 2 and 3, so looking is 1 | 4 | 8 = 13. A
// state given here must not be negative, nor reach the number of bits in an unsigned.
constexpr unsigned in(auto... states) { return ((1u << states) | ...); }
constexpr unsigned looking = in(AI_STATE_WAIT, AI_STATE_WANDER, AI_STATE_MOVE);
constexpr unsigned engaged = in(AI_STATE_MOVE, AI_STATE_ATTACK, AI_STATE_ATTACK_WAITING);
// AI_EVENT_ENEMY_NOT_EXIST has two rows with no state in common: a fighting unit first falls back
// to waiting, and the same event then sends it wandering. A hit does not interrupt
// AI_STATE_ATTACK, but a knockback does. A second hit during AI_STATE_HIT finds no row and leads
// nowhere.
constexpr Transition transitions[] = {
    {AI_EVENT_SEE_ENEMY, looking, AI_STATE_MOVE},
    {AI_EVENT_FORCE_SEE_ENEMY, looking | in(AI_STATE_ATTACK_WAITING), AI_STATE_MOVE},
    {AI_EVENT_ATTACK_TARGET, looking, AI_STATE_ATTACK_WAITING},
    {AI_EVENT_DO_ATTACK, in(AI_STATE_ATTACK_WAITING), AI_STATE_ATTACK},
    {AI_EVENT_END_ATTACK_MOTION, in(AI_STATE_ATTACK), AI_STATE_ATTACK_WAITING},
    {AI_EVENT_ENEMY_NOT_EXIST, in(AI_STATE_WAIT), AI_STATE_WANDER},
    {AI_EVENT_ENEMY_NOT_EXIST, engaged | in(AI_STATE_UNDER_GROUND), AI_STATE_WAIT},
    {AI_EVENT_OUT_OF_SIGHT, engaged, AI_STATE_WAIT},
    {AI_EVENT_HIT, looking | in(AI_STATE_ATTACK_WAITING, AI_STATE_FORCE_WAIT), AI_STATE_HIT},
    {AI_EVENT_END_HIT, in(AI_STATE_HIT), AI_STATE_WAIT},
    {AI_EVENT_KNOCKBACK, looking | engaged | in(AI_STATE_FORCE_WAIT), AI_STATE_KNOCKBACK},
    {AI_EVENT_END_KNOCKBACK, in(AI_STATE_KNOCKBACK), AI_STATE_WAIT},
};
}

// The first row that fits wins. AI_STATE_NONE is ruled out before in() would shift by -1. For
// AI_STATE_WANDER and AI_EVENT_SEE_ENEMY, 13 & 4 is not zero, so the answer is AI_STATE_MOVE.
std::optional<vqAiState> battle::stateAfter(vqAiState state, vqAiEvent event) {
    for (const Transition& way : transitions)
        if (way.event == event && state != AI_STATE_NONE && way.from & in(state))
            return way.to;
    return std::nullopt;
}

vqColorF battle::colorOf(vqAiState state) { return lookOf(state).color; }
std::string_view getAiStateString(vqAiState state) { return lookOf(state).name; }

std::string_view getAiEventString(vqAiEvent event) {
    constexpr std::string_view names[AI_EVENT_COUNT] = {"AI_EVENT_SEE_ENEMY",
                                                        "AI_EVENT_END_ATTACK_MOTION",
                                                        "AI_EVENT_ENEMY_NOT_EXIST",
                                                        "AI_EVENT_DO_ATTACK",
                                                        "AI_EVENT_ATTACK_TARGET",
                                                        "AI_EVENT_END_HIT",
                                                        "AI_EVENT_OUT_OF_SIGHT",
                                                        "AI_EVENT_HIT",
                                                        "AI_EVENT_END_LANDING_ANIMATION",
                                                        "AI_EVENT_KNOCKBACK",
                                                        "AI_EVENT_END_KNOCKBACK",
                                                        "AI_EVENT_FORCE_SEE_ENEMY"};
    return size_t(event) < std::size(names) ? names[event] : "";
}

// For example, "wander_and_attack;wander_far" gives 0x10 | 0x400 = 0x410. An unknown name is
// passed over silently, and a repeated one changes nothing, as the bits are joined with or.
int getAiActionType(std::string_view names) {
    static const std::map<std::string, int> bits = {{"hit_and_move", 0x1},
                                                    {"hit_and_runaway", 0x2},
                                                    {"hit_and_run", 0x4},
                                                    {"wander_and_attack", battle::WanderAndAttack},
                                                    {"hit_and_out", 0x20},
                                                    {"reflect", 0x40},
                                                    {"hit_and_transform_to", 0x80},
                                                    {"boom_when_no_enemy", battle::BoomWhenNoEnemy},
                                                    {"hit_and_move_far", 0x200},
                                                    {"wander_far", battle::WanderFar},
                                                    {"hit_times_and_fast_out", battle::HitTimesAndFastOut}};
    int all = 0;
    for (const std::string& name : vqLib::Tokenize(names, ";"))
        if (const auto found = bits.find(name); found != bits.end())
            all |= found->second;
    return all;
}
