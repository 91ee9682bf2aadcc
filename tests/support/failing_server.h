// Lets the game's own server fail, from now until this ends. For any game under a Pilot; it repeats from its seed.
#pragma once
#include "canvas/app.h"
#include "canvas/files.h"
#include "engine/settings.h"
#include "net/network.h"
#include "net/own_server.h"
#include "net/wire.h"
#include "support/programs.h"
#include <random>

class FailingServer {
public:
    enum Mood {
        Fine,
        Killed,   // now and then, before a request or between its commit and its answer; it is back for a retry
        Nonsense, // now and then in place of an answer
    };
    static std::optional<Mood> moodNamed(std::string_view name) {
        constexpr std::string_view names[] = {"fine", "killed", "nonsense"};
        const auto found = std::ranges::find(names, name);
        return found == std::end(names) ? std::nullopt : std::optional(Mood(found - names));
    }

    FailingServer(Mood mood, uint64_t seed)
        : mood(mood)
        , m_chance(seed)
        , m_carry(std::exchange(vqNetwork::the().carrier, std::bind_front(&FailingServer::carry, this))) {}
    ~FailingServer() { vqNetwork::the().carrier = m_carry; }

    void kill() {
        siginfo_t end{};
        if (m_successor)
            m_successor.reset();
        else if (const int own = net::OwnServer::the().process(); ::kill(own, SIGKILL) == 0)
            waitid(P_PID, id_t(own), &end, WEXITED | WNOWAIT); // its owner buries it
        m_isDead = true;
    }

    void startAgain() { // at its address, with its books
        const std::string address = engine::settings::text("game_server");
        m_successor.emplace("lumo-server --test-clock --seed " + std::to_string(m_chance()) + " --port " +
                            address.substr(address.rfind(':') + 1) + " --pack '" + canvas::files::packageFolder() +
                            "' --data '" + canvas::files::writableFolder() + "server'");
        if (const std::string said = m_successor->line(); !said.starts_with(net::greeting))
            throw std::runtime_error("the server does not start again: " + said);
        m_isDead = false;
    }

    static bool isAboutNonsense(std::string_view logLine) {
        return logLine.ends_with("network error status") || logLine.ends_with("unknown server command:1");
    }

    Mood mood;
    std::function<bool()> isSpared = [] { return false; }; // the request that goes out now
    int failures = 0;

private:
    static constexpr int requestsPerKill = 60, requestsPerNonsense = 8;

    bool onceIn(int times) { return m_chance() % unsigned(times) == 0; }

    bool isItsTurn() {
        if (mood == Killed)
            return !std::exchange(m_isRetry, false) && onceIn(requestsPerKill);
        return mood == Nonsense && onceIn(requestsPerNonsense);
    }

    void carry(canvas::HttpPost post, canvas::HttpAnswer answer) {
        if (post.tag.empty()) // a record for the log, whose answer nobody reads
            return m_carry(std::move(post), std::move(answer));
        if (mood == Killed && m_isDead)
            startAgain();
        if (isSpared() || !isItsTurn())
            return m_carry(std::move(post), std::move(answer));
        ++failures;
        if (mood == Killed && onceIn(2))
            kill();
        m_carry(std::move(post), [this, answer](canvas::HttpReply reply) {
            if (mood == Nonsense && reply.ok)
                reply.body = nonsenseFor(reply.body);
            if (mood == Killed) {
                if (!m_isDead)
                    kill();
                reply.ok = false;
                m_isRetry = true;
            }
            answer(reply);
        });
    }

    std::string nonsenseFor(const std::string& body) {
        switch (m_chance() % 6) {
        case 0: return "<html><body>Welcome to the hotel's network</body></html>";
        case 1: return body.substr(0, body.size() / 2);
        case 2: return net::packAnswer(R"({"cmd":1})");
        case 3: return net::packAnswer(R"([7,null,{"params":"x"},{"params":{"server_cmd":1}},{"params":{"ret":-1}}])");
        default: return net::packAnswer(garbled(canvas::Json::parse(net::unpackAnswer(body).value()).value()).dump());
        }
    }

    canvas::Json garbled(const canvas::Json& entries) { // its commands stay, but what they carry is of the wrong kind
        using canvas::Json;
        Json all = Json::array();
        for (Json entry : entries.items()) {
            for (const Json params = entry["params"]; const auto& [key, value] : params.members())
                if (key != "server_cmd" && (value.isArray() || value.isObject()))
                    entry.at("params").set(key, onceIn(2) ? Json("what?") : Json(-1));
            all.push(entry);
        }
        return all;
    }

    std::mt19937 m_chance;
    std::function<void(canvas::HttpPost, canvas::HttpAnswer)> m_carry;
    std::optional<Program> m_successor;
    bool m_isDead = false, m_isRetry = false;
};
