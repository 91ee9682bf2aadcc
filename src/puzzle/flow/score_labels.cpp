#include "puzzle/flow/score_labels.h"
#include "canvas/motion.h"
#include "engine/screen_metrics.h"
#include "framework/kit/ink.h"

using namespace canvas;

namespace puzzle {
void ScoreLabels::show(Vec2 at, int points) {
    constexpr size_t most = 40;
    constexpr int leastSmall = 10, leastLarge = 16; // points
    if (children().size() >= most)
        return;
    const float scale = getGameUiScale();
    Node* label = add(framework::makeLabel(std::to_string(points), 62, {{231, 255, 61}, {115, 62, 12}, 4}));
    label->setPosition(at);
    label->setScale(scale * (points < leastSmall ? 0.6f : 0.8f));
    if (points < leastLarge) {
        label->start(inOrder({wait(0.8f), leaveParent()}));
        return;
    }
    label->setScale(scale * 1.2f);
    label->start(inOrder({scaleTo(scale * 1.8f, 0.15f), scaleTo(scale * 1.2f, 0.15f)}));
    label->start(inOrder({moveTo(at + Vec2{0, 120}, 1.2f), leaveParent()}));
}
}
