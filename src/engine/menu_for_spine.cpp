#include "engine/menu_for_spine.h"

canvas::Button* vqMenuForSpine::hit(canvas::Vec2 world) {
    if (!isOpenAt(world))
        return nullptr;
    for (const canvas::Ptr<canvas::Node>& child : children()) {
        auto* button = dynamic_cast<canvas::Button*>(child.get());
        if (!button || !button->visible() || !button->enabled())
            continue;
        const canvas::Vec2 size = button->size();
        if (canvas::Rect{-size.x / 2, -size.y / 2, size.x, size.y}.contains(button->toLocal(world)))
            return button;
    }
    return nullptr;
}
