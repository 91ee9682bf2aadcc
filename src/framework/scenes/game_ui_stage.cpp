#include "framework/scenes/game_ui_stage.h"

void vqGameUiStage::setReceiveEvent() {
    listen(canvas::Finger{.began = [this](const canvas::Touch& touch) { return onTouchBegan(touch); },
                          .moved = [this](const canvas::Touch& touch) { onTouchMoved(touch); },
                          .ended = [this](const canvas::Touch& touch) { onTouchEnded(touch); }});
}
