#include "framework/game.h"
#include "canvas/app.h"
#include "canvas/node.h"
#include "canvas/paint.h"
#include "canvas/sound.h"
#include "engine/logger.h"
#include "framework/kit/back_button.h"
#include "framework/kit/loading_circle.h"
#include "framework/kit/screen_notification_manager.h"
#include "platform/system.h"
#include "progress/save.h"
#include <ranges>

vqBackbuttonAction::~vqBackbuttonAction() {
    if (vqGame* game = vqGame::ifAny())
        game->removeKeyboardListenerForBackButton(this);
}

void vqGame::addKeyboardListenerForBackButton(vqBackbuttonAction* action) {
    if (std::ranges::find(m_backActions, action) == m_backActions.end())
        m_backActions.push_back(action);
}

namespace {
vqBackbuttonAction* topmost(canvas::Node& under, std::span<vqBackbuttonAction* const> asking) {
    if (!under.visible())
        return nullptr;
    for (const canvas::Ptr<canvas::Node>& child : std::views::reverse(under.children()))
        if (vqBackbuttonAction* found = topmost(*child, asking))
            return found;
    auto* self = dynamic_cast<vqBackbuttonAction*>(&under);
    return std::ranges::count(asking, self) ? self : nullptr;
}

// Not what came last: the town may open an offer below the popup before a stage.
vqBackbuttonAction* whoAnswers(std::span<vqBackbuttonAction* const> asking) {
    if (canvas::app::scene())
        if (vqBackbuttonAction* seen = topmost(*canvas::app::scene(), asking))
            return seen;
    for (vqBackbuttonAction* action : std::views::reverse(asking))
        if (!dynamic_cast<canvas::Node*>(action))
            return action;
    return nullptr;
}
}

void vqGame::clickBackButton(vqBackbuttonAction* otherwise) {
    if (m_backBusy)
        return;
    if (isExistLoadingCircle()) {
        vqLogger::the().log(vqLogger::Debug, "vqGame::clickBackButton pass by loading Circle");
        return;
    }
    vqBackbuttonAction* action = whoAnswers(m_backActions);
    if (!action && !(action = otherwise))
        return;
    m_backBusy = true;
    const canvas::Call call; // a window that closes itself may still look at its own members
    action->clickBackbutton();
    m_backBusy = false;
}

unsigned vqGame::playSound(const std::string& name, std::string_view extension, float) {
    const vqSave* save = vqSave::ifAny();
    if (name.empty() || (save && !save->isUseSound()) || (extension != "wav" && extension != "mp3"))
        return 0;
    return canvas::effects::play(name + "." + std::string(extension));
}

void vqGame::stopSound(unsigned id) {
    if (const vqSave* save = vqSave::ifAny(); !save || save->isUseSound())
        canvas::effects::stop(id);
}

void vqGame::updateAllPush() { cancelNotification(heartReminder); }

void vqGame::showGameNotification(std::string_view text) {
    vqScreenNotificationManager::the().addNotification(nullptr, text);
}

void vqGame::initShader() {
    const auto load = [](canvas::Shade& shade, const char* file) {
        if (shade == canvas::Shade::None)
            shade = canvas::shade(file);
    };
    load(m_shades.grey, "shaders/greyScale.fsh");
    load(m_shades.red, "shaders/redScale.fsh");
    load(m_shades.normal, "shaders/normalScale.fsh");
    load(m_shades.black, "shaders/black.fsh");
    load(m_shades.dark, "shaders/drakScale.fsh");
    canvas::setUniform(m_shades.dark, "u_dark", 0);
    canvas::setUniform(m_shades.dark, "u_drak_r", 84 / 255.f);
    canvas::setUniform(m_shades.dark, "u_drak_g", 107 / 255.f);
    canvas::setUniform(m_shades.dark, "u_drak_b", 177 / 255.f);
}
