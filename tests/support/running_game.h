#pragma once
#include "app/running_game.h"
#include "canvas/files.h"
#include "canvas/json.h"
#include "canvas/pilot.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "engine/state_manager.h"
#include "framework/kit/popup_window_manager.h"
#include "framework/scenes/game_result.h"
#include "framework/tutorial.h"
#include "net/network.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "support/seen_offers.h"
#include "support/source_dir.h"
#include <filesystem>
#include <gtest/gtest.h>

// A folder for several runs of the program, one after the other.
struct Device {
    const std::string folder;
    Device()
        : folder(std::filesystem::temp_directory_path() / ("lumo-device-" + std::to_string(getpid())) / "") {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
    }
    ~Device() { std::filesystem::remove_all(folder); }
    void write(const std::string& name, std::string_view text) const {
        std::filesystem::create_directories(std::filesystem::path(folder + name).parent_path());
        canvas::files::replaceSafely(folder + name, text);
    }
};

// The program from its first logo on, without a window. `log` holds what it wrote, one line each.
struct GameRun {
    std::unique_ptr<app::RunningGame> game;
    std::vector<std::string> log;
    canvas::Pilot pilot;

    explicit GameRun(
        const Device& device, const canvas::Task& prepare = [] {}, const net::ServerChoice& server = {.offline = true})
        : pilot([&] { return start(prepare, server); }, options(device)) {}

    static std::string state() { return vqStateManager::the().getCurrentState(); }

    size_t count(std::string_view text) const {
        return size_t(
            std::ranges::count_if(log, [&](const std::string& line) { return line.find(text) != line.npos; }));
    }
    std::string phases() const { // of the last start
        constexpr std::string_view word = "setLoadingPhase ";
        std::string found;
        for (const std::string& line : log)
            if (const size_t at = line.find(word); at != line.npos) {
                const std::string phase = line.substr(at + word.size());
                found = phase == "0" ? phase : found + " " + phase;
            }
        return found;
    }
    bool untilPhase(int phase) {
        return pilot.until([&] { return phases().ends_with(" " + std::to_string(phase)); });
    }
    void agree() { // to the terms
        ASSERT_TRUE(untilPhase(5)) << phases();
        pilot.steps(40);
        pilot.press(1);
        pilot.press(0);
    }
    void beGuest() {
        ASSERT_TRUE(untilPhase(13)) << phases();
        pilot.press(net::GuestLogin);
        pilot.steps(30); // the note rests first
        pilot.press(framework::answer::Right);
    }
    void goToTown() { // a new player agrees to the terms, and is a guest
        const auto inTown = [] { return state() == "st_game"; };
        const auto asksForLogin = [&] { return phases().ends_with(" 13"); };
        if (!pilot.until([&] { return inTown() || asksForLogin(); }, 400))
            agree();
        if (pilot.until([&] { return inTown() || asksForLogin(); }) && asksForLogin())
            beGuest();
        ASSERT_TRUE(pilot.until(inTown)) << phases();
        markOffersSeen();
        pilot.steps(30);
    }

private:
    canvas::Ptr<canvas::Scene> start(const canvas::Task& prepare, const net::ServerChoice& server) {
        game = std::make_unique<app::RunningGame>(server);
        vqSave::the().setLanguage(0); // whatever this machine speaks
        vqSave::the().setShowDebugFlag(lesson::NoneAtAll);
        prepare();
        vqLogger::the().setLogLevel(vqLogger::Debug);
        vqLogger::the().setOutput([this](int, const char*, std::string_view line) { log.emplace_back(line); });
        return game->firstScene();
    }
    static canvas::Options options(const Device& device) {
        canvas::Options options = canvas::Pilot::headless({1280, 720});
        options.package = packDir;
        options.writable = device.folder;
        return options;
    }
};

// The same with a server of its own, whose books are in the device's folder. Requests are answered before the next
// step.
struct OnlineRun : GameRun {
    explicit OnlineRun(
        const Device& device, const canvas::Task& prepare = [] {})
        : GameRun(device, prepare, {}) {}
};
