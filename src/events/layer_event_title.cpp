#include "events/layer_event_title.h"
#include "framework/kit/widgets.h"

using namespace framework;

void vqLayerEventTitle::initTitle(const std::string& text) {
    Widgets widgets;
    widgets.start(this, {});
    widgets.add(picture("ui/event_title_back_1.png").anchor(0, 0).z(0));
    widgets.add(label("", 48, {{255, 255, 255}, {59, 53, 126}, 3}).at(333, 134).fit(480), text);
}
