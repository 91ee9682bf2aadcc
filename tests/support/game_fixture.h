#pragma once
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "engine/settings.h"
#include "framework/game.h"
#include "framework/kit/popup_window_manager.h"
#include "framework/kit/screen_notification_manager.h"
#include "framework/tutorial.h"
#include "gamedata/string_table.h"
#include "progress/save.h"
#include "support/engine_fixture.h"
#include "support/source_dir.h"
#include <filesystem>

// The game with the built pack. Languages: 0 English, 1 Korean, 2 Japanese.
struct Game : Engine {
    vqGame game;
    vqSave& save = vqSave::the();
    vqStringManager& texts = vqStringManager::the();
    vqPopupWindowManager& popups = vqPopupWindowManager::the();
    vqScreenNotificationManager& notices = vqScreenNotificationManager::the();
    vqTutorial& tutorial = vqTutorial::the();

    explicit Game(canvas::Vec2 window = {1280, 720}, int language = 0)
        : Engine(window) {
        canvas::files::setPackage(packDir);
        canvas::files::setSearchPaths({"res/", "res/spine_data/", "res/spine_ui/", "res/spine_fx/"});
        engine::settings::load();
        IS_SINGLE_MODE = true;
        save.setLanguage(language);
        save.setShowDebugFlag(lesson::NoneAtAll);
        texts.init();
        initAppSizeInfo();
        game.initShader();
    }
    canvas::Scene* scene() const { return canvas::app::scene(); }
};
