// For people who tap everything twice.
#include "canvas/menu.h"
#include "framework/game.h"
#include "framework/kit/widgets.h"
#include "support/running_game.h"
#include "town/game_map.h"
#include "ui/game_ui_main.h"

namespace {
using canvas::Node, canvas::Vec2;

std::optional<Vec2> placeOf(int number, Node& below) { // of the button that is drawn last
    for (size_t i = below.children().size(); i-- > 0;)
        if (const auto found = placeOf(number, *below.children()[i]))
            return found;
    auto* button = dynamic_cast<canvas::Button*>(&below);
    if (!button || button->z() != number || !button->shown())
        return {};
    return button->toWorld(button->size() * 0.5f);
}

TEST(DoubleTaps, openAWindowOfTheTownAndCloseIt) {
    const Device device;
    GameRun run(device);
    run.goToTown();
    const vqGameMap& town = *vqGame::the().getCurrentGameMap();
    using Main = vqGameUiMain;
    for (const int button :
         {Main::Options, Main::Shop, Main::Community, Main::DailyQuest, Main::MainCharacter, Main::Collection})
        for (const int number : {button, framework::closeNumber}) {
            const auto at = placeOf(number, *canvas::app::scene());
            ASSERT_TRUE(at) << number << " after " << button;
            for (const int pause : {10, 60}) {
                run.pilot.tap(*at);
                run.pilot.steps(pause);
            }
            EXPECT_EQ(town.isPopupOpen(), number == button) << number << " after " << button;
        }
}
}
