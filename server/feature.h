// What the server can answer. Each file of answers/ names its own, and nothing else has to know it:
//
//     const Feature ads({{Request::AdCounters, "see_ad", seeAd}}, {.atLogin = tellCounts, .atNewDay = beginAnew});
#pragma once
#include "server/call.h"

namespace server {
using Handler = void (*)(Call&);

constexpr std::string_view anyAction;
inline void sayNothing(Call&) {}

struct Answer {
    Request request;
    std::string_view action; // a row that names it goes before one for anyAction
    Handler give;
    enum { NeedsSession, ForAnybody, ForDevelopers } access = NeedsSession; // the last needs a session and the setting
};

struct Occasions {
    Handler atLogin = nullptr;    // tells what the game doesn't ask for by itself
    Handler afterLogin = nullptr; // tells, when all others have, what makes the game act at once
    Handler atNewDay = nullptr;   // before a player's first request of a day; at a login what it says is left out
};

class Feature {
public:
    Feature(std::initializer_list<Answer>, Occasions = {});

    static const Answer* find(Request, std::string_view action); // null: none
    static void tellLogin(Call&);
    static void beginDay(Call&); // unless the player was there today
};
}
