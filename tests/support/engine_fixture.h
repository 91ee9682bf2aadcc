#pragma once
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "engine/engine_root.h"
#include "engine/language.h"
#include "engine/logger.h"
#include "platform/back_end.h"

struct Engine { // all that stands below the game, without a window; errors are collected
    canvas::Pilot pilot;
    std::unique_ptr<engine::Device> device = platform::makeDevice();
    vqEngineRoot root;
    std::vector<std::string> errors;

    explicit Engine(canvas::Vec2 window = {1280, 720})
        : pilot([] { return canvas::build<canvas::Scene>(); }, canvas::Pilot::headless(window)) {
        engine::setLanguage(engine::English);
        vqLogger::the().setLogLevel(0);
        vqLogger::the().setOutput([this](int, const char*, std::string_view line) { errors.emplace_back(line); });
    }
    std::string write(const std::string& name, std::string_view text) { // answers the path
        canvas::files::replaceSafely(name, text);
        return canvas::files::writableFolder() + name;
    }
};
