// Accounts as a player meets them: the whole game, with its own server.
#include "canvas/extras.h"
#include "net/server_settings.h"
#include "support/running_game.h"
#include "ui/account/window_input_nickname.h"
#include "ui/game_ui_main.h"
#include "ui/options/window_option.h"

namespace {
void answer(GameRun& run, const std::string& text, int button) {
    ASSERT_TRUE(run.pilot.until([&] { return run.pilot.showing(text); }, 300)) << text;
    run.pilot.steps(30); // he reads it
    run.pilot.press(button);
}

TEST(Maintenance, ShowsItsPageAndThenItsMessage) {
    Device device;
    GameRun run(device);
    g_isServerChecking = true;
    g_serverCheckURL = "settings.ini";
    g_serverCheckingMsgEn = "Back soon";
    run.pilot.steps(2);
    g_serverCheckURL.clear();
    EXPECT_TRUE(run.pilot.showing("The town's notice board")) << "a server may not name a file";
    run.pilot.tap(run.pilot.showing("OK")->toWorld({0, 0}));
    EXPECT_FALSE(run.pilot.showing("The town's notice board") || run.pilot.ended());
    answer(run, "Back soon", framework::answer::Only);
    EXPECT_TRUE(run.pilot.ended());
    g_isServerChecking = false;
}

TEST(OnlineAccount, AGuestLinksALoginTakesANameAndLeaves) {
    Device device;
    {
        OnlineRun run(device);
        run.goToTown();
        EXPECT_EQ(run.count("setLoadingPhase 13"), 1u);
        EXPECT_TRUE(run.pilot.showing("Player1"));

        auto* window = openWindow<vqWindowInputNickname>(vqGameUiMain::the().parent());
        for (const auto& [name, told] : {std::pair{"player1", "has this name"}, {"a|b", "can't be used"}}) {
            run.pilot.tap(window->board()->toWorld({800, 260}));
            run.pilot.type(std::string(20, '\b') + name);
            run.pilot.press(vqWindowInputNickname::Ok);
            answer(run, "Take this name?", 1);
            answer(run, told, 0);
            EXPECT_TRUE(run.pilot.showing(name)) << "the text stays";
        }
        run.pilot.tap(window->board()->toWorld({800, 260}));
        run.pilot.type("\b\b\bさくら");
        run.pilot.press(vqWindowInputNickname::Ok);
        answer(run, "Take this name?", 1);
        answer(run, "You have a new name.", 0);
        EXPECT_TRUE(run.pilot.until([&] { return run.pilot.showing("さくら"); }, 70)) << "in the profile";

        engine::settings::set("sign_in", "accept");
        ASSERT_TRUE(run.pilot.press(vqGameUiMain::Options));
        run.pilot.press(vqWindowOption::LinkCommunity);
        answer(run, "Community ID is linked now.", 0);
        EXPECT_EQ(vqSave::the().getCurrentLoginType(), net::CommunityLogin);

        run.pilot.press(vqWindowOption::Leave);
        answer(run, "a waiting period", 1);
        answer(run, "Do you really want", 1);
        EXPECT_TRUE(run.pilot.until([&] { return run.pilot.ended(); }, 60));
    }
    OnlineRun run(device, [] { engine::settings::set("sign_in", "accept"); });
    EXPECT_TRUE(run.pilot.until([&] { return run.pilot.showing("Do you want to keep it?"); }));
    EXPECT_EQ(run.count("setLoadingPhase 13"), 0u) << "the login isn't asked for again";
}
}
