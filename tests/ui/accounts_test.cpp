#include "canvas/extras.h"
#include "framework/kit/loading_circle.h"
#include "net/login_manager.h"
#include "support/played_server.h"
#include "ui/account/window_input_nickname.h"
#include "ui/account/window_select_login.h"
#include "ui/options/window_option.h"
#include "ui/screen_fixture.h"

namespace {
using namespace canvas;

struct LoginChoice : Screen {
    LoginChoice() {
        game.initGameCenter(&game);
        vqLoginManager::the().login({net::GuestLogin, "this device"});
        openWindow<vqWindowSelectLogin>(layer);
    }
    int choose(int loginType, const char* providerSays) { // answers the saved type
        engine::settings::set("sign_in", providerSays);
        pilot.press(loginType);
        pilot.until([] { return !isExistLoadingCircle(); }, 120);
        return save.getCurrentLoginType();
    }
};

TEST(LoginChoice, TakesTheGuestOnlyAfterTheWarning) {
    LoginChoice choice;
    for (const auto& [type, y] : {std::pair{1, 505}, {3, 345}, {0, 185}}) {
        const Button* button = choice.button(type);
        EXPECT_EQ(button->position().y + button->parent()->position().y, y);
    }
    for (const int answer : {0, framework::closeNumber, 1}) {
        EXPECT_EQ(choice.save.getCurrentLoginType(), net::NoLogin);
        choice.pilot.press(net::GuestLogin);
        EXPECT_TRUE(choice.says("msg_guest_alert"));
        choice.pilot.press(answer); // the second of two taps
        choice.pilot.steps(30);
        EXPECT_TRUE(choice.pilot.press(answer));
    }
    EXPECT_EQ(choice.save.getCurrentLoginType(), net::GuestLogin);
}

TEST(LoginChoice, KeepsAProviderOnlyWhenHeSignsIn) {
    for (const int type : {net::GameServiceLogin, net::CommunityLogin}) {
        LoginChoice choice;
        EXPECT_EQ(choice.choose(type, "refuse"), net::NoLogin);
        choice.seconds(1);
        EXPECT_EQ(choice.all<vqPopupWindow>([](auto&) { return true; }).size() + choice.popups.waiting(), 1u);
        EXPECT_TRUE(choice.pilot.showing(choice.texts.format("msg_154", getLoginTitle(type))));
        choice.pilot.press(0);
        EXPECT_EQ(choice.choose(type, "accept"), type);
    }
}

TEST(Options, ActOnlyOnTheServersYes) {
    PlayedServer server;
    server.save.setCurrentLoginType(net::GuestLogin);
    server.game.initGameCenter(&server.game);
    engine::settings::set("sign_in", "accept");
    const Weak<vqWindowOption> options = openWindow<vqWindowOption>(server.scene());
    const auto link = [&] {
        const size_t before = server.posts.size();
        server.pilot.press(vqWindowOption::LinkGameService);
        ASSERT_TRUE(server.pilot.until([&] { return server.posts.size() > before; }, 120));
    };
    const auto verdict = [&](const std::string& word) {
        server.reply(R"([{"cmd":6,"params":{"server_cmd":2020,"return_msg":")" + word + R"("}}])");
        server.pilot.steps(2);
        return server.save.getCurrentLoginType();
    };
    link();
    EXPECT_EQ(verdict("exist_login_type"), net::GuestLogin);
    EXPECT_TRUE(server.pilot.showing(server.texts.getString("connect_type_msg_2")));
    server.pilot.steps(30);
    server.pilot.press(framework::answer::Only);

    server.pilot.press(vqWindowOption::Leave);
    server.pilot.steps(30);
    server.pilot.press(framework::answer::Right);
    server.pilot.steps(30);
    server.pilot.press(framework::answer::Right);
    server.reply(R"([{"cmd":27,"params":{"server_cmd":2000,"error_code":10007,"reason":"no"}}])");
    EXPECT_FALSE(server.pilot.ended());

    link();
    options->closeWindow();
    server.pilot.steps(1);
    EXPECT_EQ(verdict("success"), net::GuestLogin) << "closed options hear nothing";
}

TEST(Nickname, IsCheckedOnTheDeviceBeforeItIsSent) {
    Screen screen;
    screen.goOnline();
    openWindow<vqWindowInputNickname>(screen.layer);
    auto* field = screen.one<TextField>();
    struct Case {
        const char *typed, *told;
        bool refusing;
    };
    const Case cases[] = {{"", "msg_211", true},
                          {"A", "msg_211", true},
                          {"Elevensigns", "msg_211", true},
                          {"7up", "msg_212", false},
                          {"up7", "msg_213", false},
                          {"さくら", "msg_213", false},
                          {"가나다라마바사아자차", "msg_213", false}};
    for (const Case& one : cases) {
        field->setText("");
        screen.pilot.tap(field->toWorld(field->size() * 0.5f));
        screen.pilot.type(one.typed + std::string("\n"));
        screen.pilot.steps(1);
        EXPECT_FALSE(screen.one<vqPopupWindow>()) << "Return sends nothing";
        screen.sounds.clear();
        screen.pilot.press(vqWindowInputNickname::Ok);
        EXPECT_TRUE(screen.says(one.told)) << one.typed;
        EXPECT_EQ(screen.sounds, one.refusing ? Lines{refusingSound} : Lines{}) << one.typed;
        screen.pilot.steps(30);
        screen.pilot.press(0);
    }
    EXPECT_EQ(screen.sent, Lines{});
    screen.pilot.press(vqWindowInputNickname::Ok);
    EXPECT_FALSE(screen.pilot.press(1)) << "the second of two taps takes no name for good";
    screen.pilot.steps(30);
    screen.pilot.press(1);
    EXPECT_EQ(screen.sent, Lines{R"(9 {"nickname":"가나다라마바사아자차"})"});
    EXPECT_FALSE(isExistLoadingCircle());
}
}
