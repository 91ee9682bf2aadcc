// The server's answers without a game and without sockets, on the pack's sheets.
//
//     ServerDesk desk; // a guest is logged in
//     EXPECT_EQ(desk.ask(Request::ServerCheck, action("check_hearts"))[Command::Hearts]["next_check_time"].number(),
//     1800);
#pragma once
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "gamedata/assets.h"
#include "gamedata/tables.h"
#include "net/protocol.h"
#include "net/wire.h"
#include "server/desk.h"
#include "support/source_dir.h"
#include <gtest/gtest.h>

struct ServerAnswer {
    canvas::Json entries;
    mutable std::map<net::Command, canvas::Json> joined{};

    const canvas::Json& operator[](net::Command command) const { // the parameters of all such entries in one, or null
        const auto [all, isNew] = joined.try_emplace(command);
        for (const canvas::Json& entry : entries.items())
            if (isNew && entry["params"]["server_cmd"].number() == int(command))
                for (const auto& [key, value] : entry["params"].members())
                    all->second.set(key, value);
        return all->second;
    }
    int64_t error() const { return (*this)[net::Command::Error]["error_code"].number(); }
    bool isRefused() const { return error() == net::Refused || error() == net::UnknownRequest; }
    int asset(int slot) const { return (*this)[net::Command::Assets]["resource"].numbers().at(size_t(slot)); }
};

struct ServerDesk {
    canvas::Pilot pilot; // for its folder
    vqLogger logger;
    vqLib lib;
    gamedata::Tables tables;
    const std::string database = canvas::files::writableFolder() + "lumo.db";
    std::optional<server::Desk> desk;
    int64_t now = 1'700'000'000'000; // 22:13:20 UTC
    std::string session;

    ServerDesk() {
        canvas::files::setPackage(packDir);
        canvas::files::setSearchPaths({"res/"});
        engine::settings::load();
        IS_SINGLE_MODE = true;
        tables.init();
        restart();
        login();
    }
    void restart() { desk.emplace(database, server::Desk::TestClock); }
    void later(int64_t seconds) { now += seconds * 1000; }

    ServerAnswer ask(net::Request request, const canvas::Json& parameters = canvas::Json::object()) {
        const std::string text =
            canvas::Json().set("m", canvas::Json().set("c", int(request))).set("p", parameters).dump();
        const server::Reply reply = desk->takeRequest({net::packRequest(text), session, std::to_string(now)});
        EXPECT_EQ(reply.status, server::Reply::Fine) << text;
        return {json(net::unpackAnswer(reply.body).value_or("null"))};
    }
    ServerAnswer ask(net::Request request, const char* parameters) { return ask(request, json(parameters)); }

    ServerAnswer login(const std::string& guest = "a guest") { // later requests are this one's
        ServerAnswer answer = ask(net::Request::Access, canvas::Json().set("login_type", 0).set("login_id", guest));
        const std::string address = answer[net::Command::GameServer]["game_server"].text();
        session = address.substr(address.find('=') + 1);
        return answer;
    }
    static canvas::Json json(std::string_view text) { return canvas::Json::parse(text).value(); }
};
