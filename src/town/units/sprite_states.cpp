// What scripts and cutscenes call a state, and what the figures call it.
#include "town/units/map_unit.h"

namespace {

enum Facing { Either, Front, Fixed }; // what follows the name: the side that shows, always "Front", or nothing
enum Posture { Stands, Sits };
struct State {
    std::string_view word, name;
    Facing facing = Front;
    Posture posture = Stands;
};

// clang-format off
constexpr State states[] = {
    {"walk", "Walk_", Either},       {"idle", "Idle_", Either},          {"idle2", "Idle2_", Either},
    {"sing", "Sing_", Either},       {"attack", "Attack_", Either},
    {"idle_rain", "IdleRain_", Either},   {"walk_rain", "WalkRain_", Either},
    {"work", "Work_", Either, Sits}, {"idle_sit", "SitIdle_", Either, Sits}, {"drink_sit", "SitDrink_", Either, Sits},

    {"spy", "Spy_"},           {"sad", "Sad_"},         {"why", "Why_"},           {"fury", "Fury_"},
    {"play", "Play_"},         {"love", "Love_"},       {"sigh", "Sigh_"},         {"sick", "Sick_"},
    {"cute", "Cute_"},         {"mask", "Mask_"},       {"fall", "Fall_"},         {"yoga", "Yoga2_"},
    {"bold", "Bold_"},         {"scare", "Scare_"},     {"happy", "Happy_"},       {"sleep", "Sleep_"},
    {"smile", "Smile_"},       {"angry", "Angry_"},     {"shock", "Shock_"},       {"hobby", "Hobby_"},
    {"beard", "BeardIdle_"},   {"smile2", "Smile2_"},   {"thumbup", "Thumbup_"},   {"decison", "Decision_"},
    {"present", "Present_"},   {"friendly", "Friendly_"}, {"nonsense", "Nonsense_"}, {"doridori", "DoriDori_"},
    {"direction", "Direction_"},       {"smallsmile", "SmallSmile_"},    {"resolution", "Resolution_"},
    {"presentation", "Presentation_"}, {"big_doridori", "BigDoriDori_"}, {"basic_doridori", "BasicDoriDori_"},
    {"drunk", "Drunk_", Front, Sits},  {"straw", "Straw_", Front, Sits}, {"scare_sit", "Scare_", Front, Sits},

    {"clear", "Clear", Fixed},            {"bomb_gage", "Bomb_Gage", Fixed},
    {"bomb_ready", "Bomb_Ready3", Fixed}, {"bomb_blast", "Bomb_Blast2", Fixed},
    {"sit_angry", "SitAngry_Front", Fixed, Sits}, {"sit_smile", "SitSmile_Front", Fixed, Sits},
    {"sit_smallsmile", "SitSmallSmile_Front", Fixed, Sits},
    {"Paper_Front01", "Paper_Front01", Fixed},           {"Paper_Front02", "Paper_Front02", Fixed},
    {"GPaper_Front01", "GPaper_Front01", Fixed},         {"GPaper_Front02", "GPaper_Front02", Fixed},
    {"PaperIdle_Front01", "PaperIdle_Front01", Fixed},   {"PaperIdle_Front02", "PaperIdle_Front02", Fixed},
    {"GPaperIdle_Front01", "GPaperIdle_Front01", Fixed}, {"GPaperIdle_Front02", "GPaperIdle_Front02", Fixed},
};
// clang-format on

const State* find(std::string_view word) {
    const State* found = std::ranges::find(states, word, &State::word);
    return found == std::end(states) ? nullptr : found;
}

std::string_view side(Facing facing, int direction) {
    if (facing == Fixed)
        return "";
    if (facing == Front || direction & CINEMA_SEE_DIR_FRONT)
        return "Front";
    return direction & CINEMA_SEE_DIR_BACK ? "Back" : "";
}
}

std::string vqMapUnit::getSpriteState(std::string_view word, int direction, std::string_view suffix) {
    const State* state = find(word);
    if (!state)
        return std::string(word);
    std::string name(state->name);
    return name.append(side(state->facing, direction)).append(suffix);
}

bool vqMapUnit::isSitMode() const {
    const State* state = find(m_state);
    return state && state->posture == Sits;
}
