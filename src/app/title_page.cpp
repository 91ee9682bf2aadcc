/*
 * Builds a scene with a plain background, on which the word "lumo" floats up and down by 10 units
 * without end, 1.6 seconds each way, while any released key quits the app.
 */
#include "app/title_page.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "canvas/text.h"

namespace app {

canvas::Ptr<canvas::Scene> titlePage() {
    using namespace canvas;
    auto scene = build<Scene>();
    scene->add(build<ColorLayer>(Rgb{255, 246, 227}, uint8_t(255)));
    auto* name = scene->add(Text::of("lumo", {.size = 110}));
    name->setColor({240, 128, 96});
    name->setOutline(6, {255, 255, 255});
    name->setPosition(canvas::app::window() * 0.5f);
    const Vec2 up{0, 10}, middle = name->position();
    name->start(forever(inOrder({easeOut(moveTo(middle + up, 1.6f), 2), easeIn(moveTo(middle, 1.6f), 2)})));
    scene->listen(KeyUp{[](int) { canvas::app::quit(); }});
    return scene;
}
}
