#include "app/command_line.h"
#include "canvas/app.h"

namespace app {

int start(const std::vector<std::string>&) {
    return canvas::app::run({}, [] {
        auto scene = canvas::build<canvas::Scene>();
        scene->add(canvas::build<canvas::ColorLayer>(canvas::Rgb{255, 246, 227}, uint8_t(255)));
        return scene;
    });
}
}
