#include "whole_run/cuts.h"
#include "app/command_line.h"
#include "app/running_game.h"
#include "devtools/data_words.h"
#include "engine/settings.h"
#include "engine/state_manager.h"
#include "gamedata/assets.h"
#include "net/network.h"
#include "net/wire.h"
#include "support/own_process.h"
#include "whole_run/deeds.h"
#include "whole_run/habits.h"
#include <csignal>
#include <filesystem>
#include <fstream>

namespace whole_run {
namespace {
namespace fs = std::filesystem;
using canvas::Json;

constexpr int64_t minute = 60'000, hour = 60 * minute;

struct Cut {
    int request = 0; // among those that change something, from 1; 0: none, and a kill comes when all is done
    bool isTaken = false, isKilled = false;
    bool losesAnswers = false; // the first to each of them
    bool goesOn = false;       // he plays the deed to its end without a connection, if it lets him
    int wrongStatus = 0;       // of all answers for a second, from the first of them on; 200: a hotel's page
    bool isAtLogin = false;    // also before the town is there
};

struct Played {
    int requests = 0;
    Json fortune;
    Json moments;
};

// The connection of one start.
class Line {
public:
    explicit Line(const Cut& cut)
        : m_cut(cut)
        , m_carry(std::exchange(vqNetwork::the().carrier, std::bind_front(&Line::carry, this))) {}
    ~Line() { vqNetwork::the().carrier = m_carry; }

    int requests = 0;
    bool isCut = false;
    Json moments = Json::array(); // at the end of each step in which a request goes out

private:
    static bool changes(const canvas::HttpPost& post) {
        const Json envelope = Json::parse(net::unpackRequest(post.body).value_or("{}")).value();
        return !post.tag.empty() &&
               !net::onlyAsks(net::Request(envelope["m"]["c"].number()), envelope["p"]["action"].text());
    }
    void end() {
        if (m_cut.isKilled)
            std::raise(SIGKILL);
    }
    void carry(canvas::HttpPost post, canvas::HttpAnswer answer) {
        const auto fail = [=] { answer({}); };
        if (isCut)
            return canvas::app::post(fail);
        if (m_cut.request == 0 && !m_cut.isAtLogin)
            canvas::app::post([this] { moments.push(fortune()); });
        const bool counts = changes(post);
        if (m_cut.wrongStatus && (counts || m_isWrongUntil)) {
            m_isWrongUntil = m_isWrongUntil.value_or(canvas::app::nowMs() + 1000);
            if (canvas::app::nowMs() < *m_isWrongUntil)
                return canvas::app::post([=, status = m_cut.wrongStatus, tag = post.tag] {
                    answer({.ok = status == 200, .status = status, .body = "<html>", .tag = tag, .error = "wrong"});
                });
        }
        if (counts && m_cut.losesAnswers && (m_isLost = !m_isLost))
            return m_carry(std::move(post), [=](const canvas::HttpReply&) { fail(); });
        if (!counts || ++requests != m_cut.request)
            return m_carry(std::move(post), std::move(answer));
        isCut = true;
        if (m_cut.isTaken)
            return m_carry(std::move(post), [=, this](const canvas::HttpReply&) { end(), fail(); });
        canvas::app::post([=, this] { end(), fail(); }); // with the step, in which the deed's other requests are made
    }

    const Cut m_cut;
    bool m_isLost = false;
    std::optional<int64_t> m_isWrongUntil;
    std::function<void(canvas::HttpPost, canvas::HttpAnswer)> m_carry;
};

// One start of the game in a process of its own. Null: it failed, and has said why.
std::optional<Played> play(const std::string& folder, int64_t after, void (*deed)(Hands&), const Cut& cut) {
    const std::string told = folder + "/played.json";
    const auto work = [&] {
        Diary diary;
        std::unique_ptr<app::RunningGame> game;
        canvas::Options options = canvas::Pilot::headless({1280, 720});
        options.package = app::packFolder();
        options.writable = folder;
        options.startMs += after;
        std::optional<Line> line;
        canvas::Pilot pilot(
            [&] {
                game = std::make_unique<app::RunningGame>(net::ServerChoice{});
                if (cut.isAtLogin)
                    line.emplace(cut);
                return game->firstScene();
            },
            options);
        Hands he(pilot, diary, "");
        try {
            goOnUntil(
                he, [] { return vqStateManager::the().getCurrentState() == "st_game"; }, "the town");
            returnToTown(he);
            if (!cut.isAtLogin)
                line.emplace(cut);
            he.atPause = [&] {
                const bool isToldSo = pilot.showing("The connection is lost");
                line->isCut |= isToldSo;
                if (isToldSo || (line->isCut && !cut.goesOn))
                    throw Failure("has no connection");
            };
            he.patience = cut.goesOn ? 60 : he.patience;
            if (deed) {
                deed(he);
                returnToTown(he);
            }
            if (cut.isKilled && cut.request == 0)
                std::raise(SIGKILL);
        } catch (const Failure& failure) {
            if (!line || !line->isCut) {
                std::cout << "With " << nameOf(front()) << " in front, the player " << failure.what() << std::endl;
                return pilot.shot(folder + "/failure.png"), false;
            }
        }
        std::ofstream(told)
            << Json().set("requests", line->requests).set("fortune", fortune()).set("moments", line->moments).dump();
        return true;
    };
    const Ending ending = inOwnProcess(work);
    if (!ending.isWell && !(cut.isKilled && ending.signal == SIGKILL))
        return {};
    std::ifstream file(told);
    const std::string text(std::istreambuf_iterator<char>(file), {});
    const Json played = Json::parse(text).value_or(Json());
    return Played{int(played["requests"].number()), played["fortune"], played["moments"]};
}

bool isSame(const std::string& what, const Json& now, const Json& then) {
    constexpr int coinsByChance = 10; // which a win's last blocks bring
    if (what != "assets")
        return now.dump() == then.dump() || what == "streak"; // it lies still while a stage runs
    std::vector<int> has = now.numbers();
    const std::vector<int> had = then.numbers();
    if (constexpr size_t coin = vqGameResourceData::Coin; std::min(has.size(), had.size()) > coin)
        if (std::abs(has[coin] - had[coin]) <= coinsByChance)
            has[coin] = had[coin];
    return has == had;
}

std::string difference(const Json& now, const Json& then) {
    std::string text;
    for (const auto& [what, value] : then.members())
        if (!isSame(what, now[what], value))
            text += "\n    " + what + ": " + now[what].dump() + " in place of " + value.dump();
    return text;
}

class Table {
public:
    explicit Table(std::string folder)
        : m_folder(std::move(folder)) {}

    bool prepare() { // a player who has won once, and can afford and claim much
        fs::remove_all(home());
        fs::create_directories(home());
        return change(home(), {{"stage", "1070"}, {"coin", "30000"}}) && play(home(), 0, gainExperience, {}) &&
               change(home(), {{"star", "0"},
                               {"heart", "2"},
                               {"InGameItem_01", "0"},
                               {"SolarCell", "30"},
                               {"WaterCell", "30"},
                               {"ThunderCell", "30"},
                               {"EcoCell", "30"},
                               {"MultiCell", "30"}});
    }

    bool survives(const Deed& deed) {
        m_deed = &deed;
        renew(start(), home());
        if (!change(start(), deed.changes) || (deed.prepare && !play(start(), 0, deed.prepare, {})))
            return false;
        const auto before = startAgainAfter(nullptr, {}), whole = playOnCopy(deed.run, {});
        const auto after = whole ? startAgain() : std::nullopt,
                   repeated = startAgainAfter(deed.run, {.losesAnswers = true}),
                   killed = startAgainAfter(deed.run, {.isKilled = true});
        if (!before || !after || !repeated || !killed)
            return false;
        m_before = before->fortune;
        m_after = after->fortune;
        m_moments = whole->moments;
        m_times = {};
        note("with each request sent twice", *repeated);
        note("killed after it", *killed);
        for (int request = 1; request <= whole->requests; ++request)
            for (const auto& [isTaken, isKilled] :
                 {std::pair{false, false}, {false, true}, {true, false}, {true, true}}) {
                const auto now = startAgainAfter(deed.run, {request, isTaken, isKilled});
                const std::string cut = std::string(isKilled ? "killed " : "cut off ") +
                                        (isTaken ? "after" : "before") + " request " + std::to_string(request);
                if (!now || !note(cut, *now))
                    return false;
            }
        if (!playOnCopy(deed.run, {.request = 1, .goesOn = true}))
            return false;
        renew(waiting(), copy());
        for (const int status : {500, 404, 200}) {
            const std::string wrong = "with " + std::to_string(status) + " for a second at ";
            const auto atDeed = startAgainAfter(deed.run, {.wrongStatus = status});
            renew(copy(), waiting());
            const auto atLogin = startAgain({.wrongStatus = status, .isAtLogin = true});
            if (!atDeed || !atLogin || !note(wrong + "the deed", *atDeed) || !note(wrong + "the login", *atLogin))
                return false;
        }
        const auto both = startFirstDevice();
        if (!both)
            return false;
        const std::string onTwo = noteTwo(*both);
        std::cout << deed.name << ": " << whole->requests << " requests; all was there " << m_times[All]
                  << " times, a part " << m_times[Part] << ", nothing had happened " << m_times[None] << ", lost "
                  << m_times[Lost] << "; on two devices " << onTwo << std::endl;
        return m_times[Lost] == 0;
    }

private:
    enum Outcome { All, Part, None, Lost, Outcomes };

    // With all of the deed still on the disk of the first device, and done on the second, too.
    std::optional<Played> startFirstDevice() {
        if (!playOnCopy(m_deed->run, {}))
            return {};
        const std::string books = "/server";
        renew(m_folder + books, copy() + books);
        renew(copy(), waiting());
        renew(copy() + books, m_folder + books);
        return startAgain();
    }

    std::string noteTwo(const Played& now) {
        const auto withoutCounts = [](Json all) { // of two devices the higher one holds
            all.erase("counted");
            return all;
        };
        const std::string notOnce = difference(now.fortune, withoutCounts(m_after));
        if (notOnce.empty())
            return "once";
        const std::string notTwice = difference(now.fortune, withoutCounts(twice(m_before, m_after)));
        if (notTwice.empty())
            return "twice, with its price";
        ++m_times[Lost];
        return "neither once:" + notOnce + "\n  nor twice:" + notTwice;
    }

    static Json twice(const Json& before, const Json& after) {
        if (after.isNumber())
            return 2 * after.number() - before.number();
        Json all = after;
        if (after.isObject())
            for (const auto& [key, value] : after.members())
                all.set(key, key == "stage" ? value : twice(before[key], value));
        else if (after.isArray() && after.items().size() == before.items().size()) {
            all = Json::array();
            for (size_t i = 0; i < after.items().size(); ++i)
                all.push(twice(before.items()[i], after.items()[i]));
        }
        return all;
    }

    Outcome judge(const Played& now, std::string& missing) const {
        missing = difference(now.fortune, m_after);
        if (missing.empty())
            return All;
        const std::string gained = difference(now.fortune, m_before);
        if (gained.empty())
            return None;
        for (const Json& moment : m_moments.items())
            if (m_deed->count == Deed::Several && difference(now.fortune, moment).empty())
                return Part;
        missing += "\n  and not as before:" + gained;
        return Lost;
    }

    bool note(const std::string& cut, const Played& now) { // false: the game failed
        std::string missing;
        Outcome outcome = judge(now, missing);
        if (outcome == None && m_deed->count == Deed::One) { // then he does it now
            const auto done = play(copy(), clock() + minute, m_deed->run, {}) ? startAgain() : std::nullopt;
            if (!done)
                return false;
            if (std::string still; judge(*done, still) != All) {
                outcome = Lost;
                missing = "\n    and when he does it again:" + still;
            }
        }
        ++m_times[outcome];
        if (outcome == Lost)
            std::cout << m_deed->name << ", " << cut << ":" << missing << std::endl;
        return true;
    }

    static bool change(const std::string& folder, const std::map<std::string, std::string>& amounts) {
        return std::ranges::all_of(amounts, [&](const auto& change) {
            const auto work = [&] {
                canvas::Options options = canvas::Pilot::headless({1280, 720});
                options.package = app::packFolder();
                options.writable = folder;
                canvas::Pilot pilot({}, options);
                std::cout.setstate(std::ios::failbit); // it would print the player
                return devtools::runDataWords(std::vector{std::string("progress"), change.first, change.second}, {}) ==
                       0;
            };
            return inOwnProcess(work).isWell;
        });
    }

    static void renew(const std::string& to, const std::string& from) {
        fs::remove_all(to);
        fs::copy(from, to, fs::copy_options::recursive);
    }
    std::optional<Played> playOnCopy(void (*deed)(Hands&), const Cut& cut) {
        renew(copy(), start());
        return play(copy(), minute, deed, cut);
    }
    std::optional<Played> startAgain(const Cut& cut = {}) { return play(copy(), clock() + 2 * minute, nullptr, cut); }
    std::optional<Played> startAgainAfter(void (*deed)(Hands&), const Cut& cut) {
        return playOnCopy(deed, cut) ? startAgain() : std::nullopt;
    }
    int64_t clock() const { return m_deed->hours * hour + 6 * minute; } // when he is back

    std::string home() const { return m_folder + "/home"; }       // before any deed
    std::string start() const { return m_folder + "/start"; }     // before this one
    std::string copy() const { return m_folder + "/copy"; }       // during it, and after
    std::string waiting() const { return m_folder + "/waiting"; } // after it, without a connection from its start

    const std::string m_folder;
    const Deed* m_deed = nullptr;
    Json m_before, m_after;
    Json m_moments; // what he had meanwhile
    std::array<int, Outcomes> m_times{};
};
}

bool surviveCuts(const std::string& folder, std::string_view name) {
    if (!name.empty() && !std::ranges::count(deeds(), name, &Deed::name)) {
        std::cout << "There is no such deed. These are known:\n";
        for (const Deed& deed : deeds())
            std::cout << "  " << deed.name << "\n";
        return false;
    }
    Table table(folder);
    bool isWell = table.prepare();
    for (const Deed& deed : deeds())
        if (isWell && (name.empty() || name == deed.name))
            isWell &= table.survives(deed);
    return isWell;
}
}
