// The least that sheets, texts and saves need; a plain sheet in the writable folder is read before a packed one.
#pragma once
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "gamedata/string_table.h"
#include "progress/save.h"
#include <gtest/gtest.h>

class GameData : public testing::Test {
protected:
    GameData() {
        logger.setOutput([this](int, const char*, std::string_view text) { log += std::string(text) + '\n'; });
        logger.setLogLevel(vqLogger::Error);
    }
    void write(const std::string& sheet, std::string_view text) {
        ASSERT_TRUE(canvas::files::replaceSafely("kq - " + sheet + ".csv", text));
    }

    canvas::Pilot pilot;
    vqLogger logger;
    vqLib lib;
    vqSave save;
    vqStringManager texts;
    std::string log;
};
