// How long it takes to make what a board needs at its start, and to draw and step a window full of widgets.
#include "canvas/app.h"
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "canvas/skeleton.h"
#include "engine/engine_root.h"
#include "engine/resource_manager.h"
#include "engine/sprite_manager.h"
#include "platform/desktop/device.h"
#include <chrono>
#include <filesystem>

int main(int argc, char** argv) {
    using Clock = std::chrono::steady_clock;
    const auto ms = [](Clock::time_point since) {
        return std::chrono::duration<double, std::milli>(Clock::now() - since).count();
    };
    canvas::Pilot pilot([] { return canvas::build<canvas::Scene>(); });
    canvas::files::setPackage(std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack"));
    canvas::files::setSearchPaths({"res/"});
    platform::Desktop device;
    vqEngineRoot root;
    canvas::files::replaceSafely("list.xml",
                                 R"(<resource><sprite id="a" texturename="ui/Icn_Potato.png" cx="-1" cy="-1"/>
        <spritelist id="b"><listdata id="x" sprite="a"/><listdata id="y" sprite="a"/></spritelist></resource>)");
    vqResourceManager::the().loadResourceFile(canvas::files::writableFolder() + "list.xml");

    const auto start = Clock::now();
    for (int i = 0; i < 4700; ++i)
        canvas::app::scene()->add(vqSpriteManager::the().makeVwsprite("a"));
    const double sprites = ms(start);
    for (int i = 0; i < 360; ++i)
        canvas::app::scene()
            ->add(canvas::Skeleton::load("spine_ui/Icn_Heart.json", "spine_ui/Spine_Gui.atlas"))
            ->play("Idle", true);
    std::printf("4,700 sprites made in %.1f ms, with 360 skeletons %.1f ms\n", sprites, ms(start));
}
