#include "finger/sitting.h"
#include "app/command_line.h"
#include "app/running_game.h"
#include "devtools/battle_start.h"
#include "engine/string_helper.h"
#include "finger/random_finger.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "server/books.h"
#include <iostream>
#include <sys/time.h>

namespace finger {
using Assets = vqGameResourceData;

namespace {
constexpr int actionsBetweenBreaths = 100, actionsBetweenWaysToTown = 700, mostActionsOfStart = 5000;
constexpr int secondsOfHang = 60; // of the processor, for one action

struct Find : std::runtime_error {
    using runtime_error::runtime_error;
};

void watchForHang() { // from now on; its signal ends the process
    const itimerval once{{}, {secondsOfHang, 0}};
    setitimer(ITIMER_VIRTUAL, &once, nullptr);
}

std::string textOf(const Assets& assets) { return assets.makeJsonValue().dump(); }
int64_t user() { return vqStringHelper::parseLongLong(player().userId); }

Tally::Belongings belongings() {
    Assets assets = vqSave::the().getAsset();
    assets.setValue(Assets::Heart, 0); // they come by themselves
    return {user(), player().currentStage, assets};
}

class Sitting {
public:
    Sitting(const Plan& plan, Tally& tally, canvas::Pilot& pilot, FailingServer& server)
        : m_plan(plan)
        , m_tally(tally)
        , m_pilot(pilot)
        , m_server(server)
        , m_finger(pilot, canvas::app::seed()) {}

    void play() {
        if (m_pilot.until([] { return !isAtTitle(); }, 600))
            findEverythingAgain();
        m_tally.atTheEnd = {};
        if (m_plan.tellsAll)
            vqNetwork::the().onRequest = [](net::Request request, const canvas::Json& parameters) {
                std::cout << "  request " << int(request) << " " << parameters["action"].text() << "\n";
            };
        const int last = std::min(m_plan.actions, m_tally.actions + mostActionsOfStart);
        while (m_tally.actions < last && !m_pilot.ended()) {
            act();
            if (m_tally.actions % actionsBetweenWaysToTown == 0 || m_tally.actions == m_plan.actions)
                goToTown();
        }
        close();
    }

    void tellLastActions() const {
        for (const std::string& action : m_lastActions)
            std::cout << "  " << action << "\n";
    }

private:
    void act() {
        constexpr size_t remembered = 12;
        watchForHang();
        m_server.mood = m_plan.server;
        std::string action = std::to_string(++m_tally.actions) + " on " + whatIsInFront() + ": ";
        action += m_finger.act();
        if (m_plan.tellsAll)
            std::cout << action << " " << textOf(vqSave::the().getAsset()) << std::endl;
        m_lastActions.push_back(action);
        if (m_lastActions.size() > remembered)
            m_lastActions.pop_front();
        m_tally.serverFailures += std::exchange(m_server.failures, 0);
        if (m_tally.actions % actionsBetweenBreaths == 0)
            letServerCatchUp();
        compareWithServer();
    }

    void letServerCatchUp() { // the finger asks far more than a slow one can answer
        constexpr int fiveMinutes = 5 * 60 * 60;
        if (!m_pilot.until([] { return !vqNetwork::the().isWaiting(); }, fiveMinutes) && !m_pilot.ended())
            throw Find("the requests never come to an end");
    }

    bool hasHeardAll() const { // what the server has to say
        return m_plan.server != FailingServer::Nonsense && !vqNetwork::the().isWaiting() && !isAtTitle() &&
               (m_plan.isOffline || !SERVER_URL.empty());
    }

    void compareWithServer() {
        if (m_plan.isOffline || !hasHeardAll())
            return;
        if (!m_books)
            m_books.emplace(m_plan.data + "/server/lumo.db");
        Assets kept, shown = vqSave::the().getAsset();
        kept.initFromJsonValue(m_books->player(user())["assets"]);
        ++m_tally.comparisons;
        if (shown != kept)
            throw Find("the game has " + textOf(shown) + ", the server " + textOf(kept));
    }

    void goToTown() {
        watchForHang();
        if (m_server.mood == FailingServer::Nonsense)
            m_server.mood = FailingServer::Fine;
        if (m_finger.goToTown())
            ++m_tally.waysToTown;
        else if (!m_pilot.ended())
            throw Find("no way leads to the town");
    }

    void findEverythingAgain() const {
        const Tally::Belongings &before = m_tally.atTheEnd, now = belongings();
        if (before.user == now.user && (before.stage != now.stage || before.assets != now.assets))
            throw Find("the game ended before stage " + std::to_string(before.stage) + " with " +
                       textOf(before.assets) + ", and begins before " + std::to_string(now.stage) + " with " +
                       textOf(now.assets));
    }

    void close() {
        letServerCatchUp();
        if (hasHeardAll())
            m_tally.atTheEnd = belongings();
        m_tally.clockMs = canvas::app::nowMs();
    }

    const Plan& m_plan;
    Tally& m_tally;
    canvas::Pilot& m_pilot;
    FailingServer& m_server;
    RandomFinger m_finger;
    std::optional<server::Books> m_books;
    std::deque<std::string> m_lastActions;
};
}

bool playSitting(const Plan& plan, Tally& tally) {
    canvas::Options options = canvas::Pilot::headless(plan.window);
    options.package = app::packFolder();
    options.writable = plan.data;
    options.seed = plan.seed * 1000 + uint64_t(tally.starts++);
    options.startMs = tally.clockMs ? tally.clockMs : options.startMs;
    std::unique_ptr<app::RunningGame> game;
    const auto start = [&] {
        game = std::make_unique<app::RunningGame>(
            net::ServerChoice{.offline = plan.isOffline, .answersAfter = plan.answersAfter});
        canvas::Ptr<canvas::Scene> scene = game->firstScene();
        if (plan.isBattle)
            devtools::prepareBattle();
        return scene;
    };
    std::optional<FailingServer> server; // it hears what the game sends last
    canvas::Pilot pilot(start, options);
    server.emplace(FailingServer::Fine, options.seed).isSpared = [&] { return pilot.ended(); };
    Sitting sitting(plan, tally, pilot, *server);
    try {
        sitting.play();
    } catch (const Find& find) {
        sitting.tellLastActions();
        std::cout << "FOUND on " << whatIsInFront() << ": " << find.what() << std::endl;
        pilot.shot(plan.data + "/found.png");
        return false;
    }
    return true;
}
}
