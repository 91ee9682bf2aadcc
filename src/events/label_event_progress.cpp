#include "events/label_event_progress.h"
#include "canvas/picture.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Count = 1 };
constexpr Vec2 fullFill{105, 25};
constexpr Ink onGauge{{255, 255, 255}, {28, 48, 72}, 2};
}

bool vqLabelEventProgress::init(Vec2 size, int current, int max) {
    setSize(size);
    m_widgets.start(this, {});
    m_widgets.lay(table(picture("ui/Board_Gage03.png").anchor(0, 0).size(size.x, size.y),
                        label("", 24, onGauge).at(size.x / 2 - 8, size.y / 2).z(3).as(Count),
                        picture("ui/Icn_RewardBox_S.png").at(size.x, size.y / 2).scale(0.7f).z(4)));
    Ptr<Node> fill = NineSlice::find("ui/Board_Gage04_36_6_36.png", {0, 0, 78, 25}, {36, 0, 6, 25});
    m_fill = add(fill ? std::move(fill) : build<Node>(), 2);
    m_fill->setAnchor({0, 0});
    m_fill->setPosition({6, 5});
    setProgress(current, max);
    return true;
}

void vqLabelEventProgress::setProgress(int current, int max) {
    const int64_t percent = max == 0 ? 0 : int64_t(current) * 100 / max;
    m_fill->setSize({float(percent) * fullFill.x / 100, fullFill.y});
    m_fill->setVisible(percent > 0);
    m_widgets.setText(Count, std::to_string(current) + "/" + std::to_string(max));
}
