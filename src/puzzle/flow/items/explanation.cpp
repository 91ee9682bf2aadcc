#include "puzzle/flow/items/explanation.h"
#include "canvas/motion.h"
#include "puzzle/view/panel.h"

using namespace canvas;
using namespace framework;

namespace puzzle {
namespace {
constexpr int aboveAll = 1299;
}

void explain(Weak<Node>& shown, Node& on, const char* key, Vec2 at) {
    if (shown && shown->parent())
        shown->leave();
    shown = addPanel(on, at, aboveAll);
    shown->start(inOrder({wait(3), leaveParent()}));
    Widgets widgets;
    widgets.start(shown.get(), {});
    widgets.lay(table(slice("ui/Btn_E", 520, 120), label(key, 30, onPaper).wrap(480).fit(0, 100)));
}
}
