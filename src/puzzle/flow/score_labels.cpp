#include "puzzle/flow/score_labels.h"
#include "canvas/motion.h"
#include "engine/label.h"
#include "engine/screen_metrics.h"

using namespace canvas;

namespace puzzle {
void ScoreLabels::show(Vec2 at, int points) {
    if (children().size() >= 40)
        return;
    const float scale = getGameUiScale();
    auto* label = add(build<vqLabelShadow>(std::to_string(points), 62, Align::Centre, Align::Centre,
                                           vqColorF{115, 62, 12, 1}, vqColorF{231, 255, 61, 1}, false,
                                           CVector2<float>{-1, -1}, true, 2, "font/BMHANNAPro.ttf"));
    label->setPosition(at);
    label->setScale(scale * (points < 10 ? 0.6f : 0.8f));
    if (points < 16) {
        label->start(inOrder({wait(0.8f), leaveParent()}));
        return;
    }
    label->setScale(scale * 1.2f);
    label->start(inOrder({scaleTo(scale * 1.8f, 0.15f), scaleTo(scale * 1.2f, 0.15f)}));
    label->start(inOrder({moveTo(at + Vec2{0, 120}, 1.2f), leaveParent()}));
}
}
