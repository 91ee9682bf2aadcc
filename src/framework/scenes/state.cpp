#include "framework/scenes/state.h"
#include "canvas/app.h"
#include "engine/logger.h"
#include "engine/screen_metrics.h"
#include "engine/state_manager.h"
#include "framework/game.h"
#include "framework/kit/window_common.h"
#include "platform/analytics.h"

namespace framework {

bool State::init() {
    if (canvas::app::followWindow())
        initAppSizeInfo();
    listen(canvas::KeyUp{[this](int key) {
        if (isBackButton(key))
            vqGame::the().clickBackButton(this);
    }});
    return true;
}

void noteScene(const std::string& name) {
    vqLogger::the().log(vqLogger::Debug, "createScene %s", name);
    vqStateManager::the().setCurrentState(name);
    analyticsTrackPage(name);
}
}
