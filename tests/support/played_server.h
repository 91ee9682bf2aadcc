// The game in network mode, with the test in place of the server.
#pragma once
#include "net/network.h"
#include "net/network_handle_response.h"
#include "net/server_settings.h"
#include "net/wire.h"
#include "support/game_fixture.h"

struct PlayedServer : Game {
    struct Posted {
        canvas::HttpPost post;
        canvas::HttpAnswer answer;
        canvas::Json envelope() const { return canvas::Json::parse(net::unpackRequest(post.body).value()).value(); }
        canvas::Json parameters() const { // as the caller gave them
            canvas::Json all = envelope()["p"];
            for (const char* stamp : {net::requestId, net::timeOfRequest, net::waitOfRequest, net::dayOfRequest})
                all.erase(stamp);
            return all;
        }
    };
    vqNetwork& network = vqNetwork::the();
    std::vector<Posted> posts;

    PlayedServer() {
        IS_SINGLE_MODE = false;
        SERVER_URL = "http://game.example/access";
        network.carrier = [this](canvas::HttpPost post, canvas::HttpAnswer answer) {
            posts.push_back({std::move(post), std::move(answer)});
        };
    }
    ~PlayedServer() { IS_SINGLE_MODE = true; }

    // These end the newest post.
    void replyRaw(std::string body, bool ok = true) {
        const Posted last = posts.back();
        last.answer({.ok = ok, .body = std::move(body), .tag = last.post.tag, .error = ""});
    }
    void reply(std::string json) { replyRaw(net::packAnswer(std::move(json))); }
    void fail(int status = 0) {
        const Posted last = posts.back();
        last.answer({.status = status, .body = "", .tag = last.post.tag, .error = ""});
    }

    bool run(std::string_view params, int answered = 1) { // one entry, unasked; answers the verdict
        const canvas::Json entry =
            canvas::Json().set("cmd", answered).set("params", canvas::Json::parse(params).value());
        return network.responseHandler().processResponse(canvas::Json().push(entry));
    }
};
