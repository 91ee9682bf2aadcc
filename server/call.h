// One request while it is answered: what came, whose it is, and what goes back.
#pragma once
#include "net/protocol.h"
#include "server/books.h"
#include "server/fields.h"

namespace server {
using canvas::Json;
using net::Command;
using net::Request;

constexpr int64_t msPerHour = 3'600'000, msPerDay = 24 * msPerHour;
constexpr int64_t release = 1'700'000'000'000; // a clock that shows an earlier date has lost it

struct Call {
    Books& books;
    const int64_t now;          // ms since 1970: the only clock that answers go by
    const std::string& address; // "http://127.0.0.1:8470"
    const Json& envelope;       // what the game says of itself in each request
    const Request request;
    const Fields params;

    UserId user = 0; // 0: nobody is logged in
    Json player{};   // his document; kept when the answer is done
    Json answer = Json::array();

    void say(Command, Json parameters = Json::object()); // one more entry of the answer
    void sayResult(net::Result);

    int secondsUntil(int64_t ms) const;  // rounded up and at least 1: at 0 the game would ask again at once
    static int64_t dayOf(int64_t ms);    // counts the days
    static int64_t beginOf(int64_t day); // in ms
    int64_t today() const { return dayOf(now); }
    int64_t dayEnds() const { return beginOf(today() + 1); }
    int64_t madeAt() const; // in ms; now, or earlier: it may have waited for days
    bool hadLostDate(int64_t ms) const { return ms < release && now >= release; } // then, and has it again

    std::string inLanguage(const std::string& key) const; // a text of the table, as this player reads it
};

// Many of a player's members are records by their index: {"1001": {…}, "1002": {…}}.
Json& recordOf(Json& records, int index); // null when it is new

// The moment, or day, since when something goes on. One that is still to come was kept while the clock was ahead, and
// becomes now: the player would wait for it. Don't draw back what ends something: a clock that is behind would end it.
int64_t since(Json& kept, int64_t now);
Json listOf(const Json& records);
}
