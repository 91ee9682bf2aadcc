#include "framework/kit/layer_hide_tutorial_window.h"
#include "framework/kit/layer_tutorial_popup_window.h"
#include "framework/scenes/layer_loading.h"

bool vqLayerLayerHideTutorialWindow::init() {
    constexpr uint8_t dim = 178;
    return ColorLayer::init({0, 0, 0}, dim);
}

void vqLayerLayerHideTutorialWindow::initLayer(bool touchPass, vqLayerTutorialPopupWindowListener* listener) {
    if (!touchPass)
        return;
    listen(canvas::everyFinger());
    takeTouchesOnceSeen(listener);
}

void vqLayerLayerHideTutorialWindow::takeTouchesOnceSeen(vqLayerTutorialPopupWindowListener* listener) {
    if (framework::isHiddenByLoading())
        after(0, [=, this] { takeTouchesOnceSeen(listener); });
    else
        after(lesson::untilPageTurns, [=, this] {
            ignoreInput();
            listen(lesson::everyFingerFor(listener));
        });
}
