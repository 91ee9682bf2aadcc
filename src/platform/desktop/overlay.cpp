#include "platform/desktop/overlay.h"
#include "canvas/app.h"

using namespace canvas;

namespace platform {

void Overlay::cover(OverlayHeight height, uint8_t darkness) {
    ColorLayer::init({0, 0, 0}, darkness);
    setZ(height);
    listen(everyFinger());
    const auto released = [this](int key) {
        if (key == canvas::backKey)
            backKey();
    };
    listen(KeyUp{.released = released, .swallow = true});
}

void Overlay::show() {
    if (!m_isOpen)
        return;
    if (Scene* scene = app::scene())
        scene->add(Ptr<Node>(this));
    else
        app::post(this, [this] { show(); });
}

void Overlay::dismiss() {
    m_isOpen = false;
    leave();
}

void Overlay::exited() {
    if (parent() && parent() != app::scene()) // the next scene stands already
        show();
    else if (m_isOpen)
        app::post(this, [this] { show(); });
}
}
