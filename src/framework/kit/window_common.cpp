/*
 * Turns button clicks and the back key into the closing of a window. A table lays out the widgets,
 * and their numbers come back through click(), which hands them to clicked() or closes at once.
 * Unless a subclass answers otherwise, both ways end in closeWindow(), which does nothing while
 * the window is locked.
 */
#include "framework/kit/window_common.h"
#include "engine/logger.h"
#include "engine/menu_item.h"
#include "engine/screen_metrics.h"
#include "framework/kit/questions.h"
#include "framework/tutorial.h"

using namespace canvas;

std::map<std::string, framework::ListedWindow::Open>& framework::ListedWindow::all() {
    static std::map<std::string, Open> listed;
    return listed;
}

void vqWindowCommon::initWindow(std::span<const framework::Widget> table) { lay(table); }

void vqWindowCommon::lay(std::span<const framework::Widget> table) {
    widgets.start(this, [this](int number) { click(number); });
    widgets.lay(table);
    dim(198);
    greet();
}

void vqWindowCommon::popIn() {
    dim(0); // until it stands
    createPopupScaleAction(board(), getGameUiScale(), [this] { dim(198); });
}

void vqWindowCommon::click(int number) {
    vqLogger::the().log(vqLogger::Debug, "vqWindowCommon::menuCallback click=%d", number);
    if (m_answersCloseButtons || (number != framework::closeNumber && number != framework::okNumber))
        return clicked(number);
    // Only the close and OK buttons get this far, so a tutorial holds back these two and leaves
    // the others to clicked().
    if (vqTutorial::isRunning() && !m_closesInTutorials)
        return;
    closeSound();
    closeWindow();
}

void vqWindowCommon::clicked(int) {
    tabSound();
    closeWindow();
}

void vqWindowCommon::clickBackbutton() {
    if (vqTutorial::isRunning() || !m_backKeyEnabled)
        return;
    closeSound();
    closeWindow();
}

void vqWindowCommon::closeWindow() {
    if (m_locked)
        return;
    // Emptied before it is called, so a listener that closes the window again isn't told a second
    // time.
    if (const auto told = std::exchange(m_told, {}))
        told(*this);
    leave();
}

void vqWindowCommon::closeUnanswered() {
    framework::tellUnanswered(*this, [this] { closeWindow(); });
}

void vqWindowCommon::leave() {
    m_removed = true;
    Modal::leave();
}
