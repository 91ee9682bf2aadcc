#include "whole_run/cuts.h"
#include "app/command_line.h"
#include "app/running_game.h"
#include "devtools/data_words.h"
#include "engine/settings.h"
#include "engine/state_manager.h"
#include "net/network.h"
#include "net/wire.h"
#include "progress/game_progress.h"
#include "shop/hearts/hearts_page.h"
#include "shop/store/layer_shop_card.h"
#include "shop/store/window_shop.h"
#include "support/own_process.h"
#include "ui/game_ui_main.h"
#include "whole_run/errands.h"
#include "whole_run/habits.h"
#include <csignal>
#include <filesystem>
#include <fstream>

namespace whole_run {
namespace {
namespace fs = std::filesystem;
using canvas::Json;
using Main = vqGameUiMain;

constexpr int64_t msUntilTheNextStart = 600'000;

void win(Hands& he) {
    he.diary.done.insert("double coins"); // a deed of its own
    he.press(Main::Puzzle);
}

constexpr struct Deed {
    const char* name;
    void (*run)(Hands&);
} deeds[] = {
    {"purchase", [](Hands& he) { runErrand(he, "purchase"); }},
    {"gift", [](Hands& he) { runErrand(he, "gift"); }},
    {"fortune", [](Hands& he) { runErrand(he, "fortune"); }},
    {"outfit", [](Hands& he) { runErrand(he, "outfit"); }},
    {"boost",
     [](Hands& he) {
         runErrand(he, "outfit"); // which it strengthens
         returnToTown(he);
         runErrand(he, "boost");
     }},
    {"name", [](Hands& he) { runErrand(he, "name"); }},
    {"hearts",
     [](Hands& he) {
         tapBar(he, 0);
         he.press(shop::HeartsPage::Buy);
     }},
    {"free coins",
     [](Hands& he) {
         tapBar(he, 1);
         he.waitFor<vqWindowShop>();
         tapShopCard(he, shop::FreeCoinCard);
     }},
    {"win", win},
    {"story", [](Hands& he) { he.press(Main::Story); }},
    {"quest", claimQuest},
    {"achievement", claimAchievement},
};

struct Cut {
    int request = 0; // among those that change something, from 1; 0: none
    bool isTaken = false, isKilled = false;
};

struct Played {
    int requests = 0;
    Json belongings;
    Json moments; // what he had meanwhile: some deeds are several, one after the other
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
        if (m_cut.request == 0)
            canvas::app::post([this] { moments.push(belongingsOfPlayer()); });
        if (!changes(post) || ++requests != m_cut.request)
            return m_carry(std::move(post), std::move(answer));
        isCut = true;
        if (m_cut.isTaken)
            return m_carry(std::move(post), [=, this](const canvas::HttpReply&) { end(), fail(); });
        canvas::app::post([=, this] { end(), fail(); }); // with the step, in which the deed's other requests are made
    }

    const Cut m_cut;
    std::function<void(canvas::HttpPost, canvas::HttpAnswer)> m_carry;
};

// One start of the game in a process of its own. Null: it failed, and has said why.
std::optional<Played> play(const std::string& folder, void (*deed)(Hands&), const Cut& cut) {
    const std::string told = folder + "/played.json";
    const auto work = [&] {
        Diary diary;
        std::unique_ptr<app::RunningGame> game;
        canvas::Options options = canvas::Pilot::headless({1280, 720});
        options.package = app::packFolder();
        options.writable = folder;
        options.startMs += deed ? 0 : msUntilTheNextStart;
        std::optional<Line> line;
        canvas::Pilot pilot(
            [&] {
                game = std::make_unique<app::RunningGame>(net::ServerChoice{});
                return game->firstScene();
            },
            options);
        Hands he(pilot, diary, "");
        try {
            goOnUntil(
                he, [] { return vqStateManager::the().getCurrentState() == "st_game"; }, "the town");
            returnToTown(he);
            line.emplace(cut);
            he.atPause = [&] {
                if (line->isCut)
                    throw Failure("has no connection");
            };
            if (deed) {
                deed(he);
                returnToTown(he);
            }
        } catch (const Failure& failure) {
            if (!line || !line->isCut) {
                std::cout << "With " << nameOf(front()) << " in front, the player " << failure.what() << std::endl;
                return pilot.shot(folder + "/failure.png"), false;
            }
        }
        std::ofstream(told) << Json()
                                   .set("requests", line->requests)
                                   .set("belongings", belongingsOfPlayer())
                                   .set("moments", line->moments)
                                   .dump();
        return true;
    };
    const Ending ending = inOwnProcess(work);
    if (!ending.isWell && !(cut.isKilled && ending.signal == SIGKILL))
        return {};
    std::ifstream file(told);
    const std::string text(std::istreambuf_iterator<char>(file), {});
    const Json played = Json::parse(text).value_or(Json());
    return Played{int(played["requests"].number()), played["belongings"], played["moments"]};
}

std::string difference(const Json& now, const Json& then) {
    std::string text;
    for (const auto& [what, value] : then.members())
        if (now[what].dump() != value.dump() && what != "streak") // it lies still while a stage runs
            text += "\n    " + what + ": " + now[what].dump() + " in place of " + value.dump();
    return text;
}

class Table {
public:
    Table(std::string folder)
        : m_folder(std::move(folder))
        , m_home(m_folder + "/home") {}

    bool prepare() { // a player who has won once, and can afford and claim much
        fs::create_directories(m_home);
        return changePlayer({{"stage", "1060"}, {"coin", "30000"}}) && play(m_home, win, {}) &&
               changePlayer({{"star", "1"},
                             {"heart", "2"},
                             {"SolarCell", "30"},
                             {"WaterCell", "30"},
                             {"ThunderCell", "30"},
                             {"EcoCell", "30"},
                             {"MultiCell", "30"}});
    }

    bool survives(const Deed& deed) {
        const auto before = playOnCopy(nullptr, {}), whole = playOnCopy(deed.run, {});
        const auto after = whole ? startAgain() : std::nullopt;
        if (!before || !after)
            return false;
        int had = 0, has = 0;
        for (int request = 1; request <= whole->requests; ++request)
            for (const auto& [isTaken, isKilled] :
                 {std::pair{false, false}, {false, true}, {true, false}, {true, true}}) {
                const auto now = playOnCopy(deed.run, {request, isTaken, isKilled}) ? startAgain() : std::nullopt;
                if (!now)
                    return false;
                std::string missing = difference(now->belongings, after->belongings);
                for (const Json& moment : whole->moments.items()) // what is nearest
                    if (const std::string other = difference(now->belongings, moment); other.size() < missing.size())
                        missing = other;
                if (difference(now->belongings, before->belongings).empty())
                    ++had;
                else if (missing.empty())
                    ++has;
                else {
                    std::cout << deed.name << ", " << (isKilled ? "killed " : "cut off ")
                              << (isTaken ? "after" : "before") << " request " << request << ":" << missing
                              << std::endl;
                    m_isWell = false;
                }
            }
        std::cout << deed.name << ": " << whole->requests << " requests; " << has << " times all was there, " << had
                  << " times nothing had happened" << std::endl;
        return m_isWell;
    }

private:
    bool changePlayer(const std::map<std::string, std::string>& amounts) const {
        return std::ranges::all_of(amounts, [&](const auto& change) {
            const auto work = [&] {
                canvas::Options options = canvas::Pilot::headless({1280, 720});
                options.package = app::packFolder();
                options.writable = m_home;
                canvas::Pilot pilot({}, options);
                std::cout.setstate(std::ios::failbit); // it would print the player
                return devtools::runDataWords(std::vector{std::string("progress"), change.first, change.second}, {}) ==
                       0;
            };
            return inOwnProcess(work).isWell;
        });
    }
    std::optional<Played> playOnCopy(void (*deed)(Hands&), const Cut& cut) {
        fs::remove_all(copy());
        fs::copy(m_home, copy(), fs::copy_options::recursive);
        return play(copy(), deed, cut);
    }
    std::optional<Played> startAgain() { return play(copy(), nullptr, {}); }
    std::string copy() const { return m_folder + "/copy"; }

    std::string m_folder, m_home;
    bool m_isWell = true;
};
}

bool surviveCuts(const std::string& folder, std::string_view name) {
    Table table(folder);
    bool isWell = table.prepare();
    for (const Deed& deed : deeds)
        if (isWell && (name.empty() || name == deed.name))
            isWell &= table.survives(deed);
    return isWell;
}
}
