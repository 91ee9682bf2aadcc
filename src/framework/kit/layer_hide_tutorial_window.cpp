#include "framework/kit/layer_hide_tutorial_window.h"
#include "framework/kit/layer_tutorial_popup_window.h"

bool vqLayerLayerHideTutorialWindow::init() {
    constexpr uint8_t dim = 178;
    return ColorLayer::init({0, 0, 0}, dim);
}

void vqLayerLayerHideTutorialWindow::initLayer(bool touchPass, vqLayerTutorialPopupWindowListener* listener) {
    if (!touchPass)
        return;
    listen(canvas::everyFinger());
    after(lesson::untilPageTurns, [this, listener] {
        ignoreInput();
        listen(lesson::everyFingerFor(listener));
    });
}
