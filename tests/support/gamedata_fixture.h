// The least that sheets, texts and saves need; a plain sheet in the writable folder is read before a packed one.
#pragma once
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "gamedata/string_table.h"
#include "gamedata/tables.h"
#include "net/network.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/time_actions.h"
#include <gtest/gtest.h>

class GameData : public testing::Test {
protected:
    GameData() {
        logger.setOutput([this](int, const char*, std::string_view text) { log += std::string(text) + '\n'; });
        logger.setLogLevel(vqLogger::Error);
        network.onRequest = [this](net::Request protocol, const canvas::Json& request) {
            sent.push_back(std::to_string(int(protocol)) + " " + request.dump());
        };
        engine::settings::set("save_key", "0123456789abcde");
        IS_SINGLE_MODE = true;
    }
    ~GameData() override { IS_SINGLE_MODE = true; }

    void write(const std::string& sheet, std::string_view text) {
        ASSERT_TRUE(canvas::files::replaceSafely("kq - " + sheet + ".csv", text));
    }

    canvas::Pilot pilot;
    vqLogger logger;
    vqLib lib;
    vqNetwork network;
    gamedata::Tables tables;
    vqStringManager texts;
    vqSave save;
    vqBuffManager buffs;
    vqTimeActionManager timers;
    vqGameProgressData& player = save.getGameProgressDataRef();
    std::string log;
    std::vector<std::string> sent;
};
