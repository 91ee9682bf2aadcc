#include "canvas/extras.h"
#include "canvas/files.h"
#include "canvas/skeleton.h"
#include "framework/kit/loading_circle.h"
#include "framework/kit/status_texts.h"
#include "gamedata/string_table.h"
#include "platform/community.h"
#include "ui/options/support_mail.h"
#include "ui/options/window_option.h"
#include "ui/options/window_web_view.h"
#include "ui/screen_fixture.h"

namespace {
using namespace canvas;
using enum vqWindowOption::ButtonNumber;

struct OpenOptions : Screen {
    Weak<vqWindowOption> window;
    explicit OpenOptions(int language = vqSave::English, Vec2 size = {1920, 1080})
        : Screen(size, language) {
        goOnline();
        game.initNaverCafe();
        game.initGameCenter(&game);
        window = openWindow<vqWindowOption>(layer);
    }
    std::string switchesInFile() { return files::readWhole(files::writableFolder() + "config.vq")->substr(0, 3); }
    void answer(int button) { // of the popup, whose numbers the switches have too
        ASSERT_TRUE(one<vqPopupWindow>());
        pilot.press(button);
    }
};

TEST(Options, SwitchesAreKeptAtOnceAndHeardOnlyWithSoundsOn) {
    OpenOptions options;
    struct Tap {
        int button;
        std::string file;
        bool heard;
    };
    const Tap taps[] = {{MusicOff, {0, 1, 1}, true}, {SoundOff, {0, 0, 1}, false}, {PushOff, {0, 0, 0}, false},
                        {SoundOn, {0, 1, 0}, true},  {PushOn, {0, 1, 1}, true},    {MusicOn, {1, 1, 1}, true}};
    for (const Tap& tap : taps) {
        options.sounds.clear();
        ASSERT_TRUE(options.pilot.press(tap.button));
        EXPECT_EQ(options.switchesInFile(), tap.file) << tap.button;
        EXPECT_EQ(options.sounds, tap.heard ? Lines{tabSound} : Lines{}) << tap.button;
        EXPECT_FALSE(options.button(tap.button)) << "its twin shows now";
        EXPECT_FALSE(options.pilot.press(tap.button ^ 1)) << "the second of two taps turns nothing back";
        options.pilot.steps(30);
    }
    EXPECT_EQ(options.sent, (Lines{R"(5 {"use_push":false})", R"(5 {"use_push":true})"}));
    EXPECT_TRUE(options.pilot.until(
        [&] { return options.pilot.showing(getCurrentDateString() + "\n" + options.texts.getString("msg_131")); },
        600));
    EXPECT_FALSE(isExistLoadingCircle());
}

TEST(Options, TheMailTellsWhoWritesAndTheLogDoesNot) {
    EXPECT_EQ(ui::encodeForMail("a-Z.9 _\n가&"), "a-Z.9%20%5F%0A%EA%B0%80%26");
    OpenOptions options;
    player().userId = "4711";
    const std::string url = ui::supportMailUrl(), start = "mailto:" + engine::settings::text("support_address");
    EXPECT_TRUE(url.starts_with(start + "?subject=A%20question"));
    EXPECT_NE(url.find("%0APlayer%20ID%3A%204711%0A"), url.npos) << url;
    vqLogger::the().setLogLevel(vqLogger::All);
    options.pilot.press(Support);
    std::string log;
    for (const std::string& line : options.errors)
        log += line;
    EXPECT_NE(log.find(start), log.npos);
    EXPECT_EQ(log.find("4711"), log.npos) << log;
    options.pilot.press(CopyUserId);
    EXPECT_EQ(app::clipboard(), "4711");
}

TEST(Options, TheCommunityTakesTheirPlace) {
    for (const int language : {vqSave::Japanese, vqSave::Korean}) {
        OpenOptions options(language);
        options.pilot.press(Community);
        options.pilot.steps(2);
        EXPECT_FALSE(options.window);
        EXPECT_EQ(bool(options.pilot.showing("町の掲示板")), language == vqSave::Japanese);
        options.seconds(1);
        EXPECT_EQ(options.game.isNaverCafeOn(), language == vqSave::Korean);
    }
}

TEST(Options, LeavingTakesTheSecondButtonTwice) {
    OpenOptions options;
    options.pilot.press(Leave);
    options.pilot.steps(30);
    options.answer(1);
    options.answer(1); // the second of two taps, on a question that nobody has read
    options.game.clickBackButton(nullptr);
    for (const auto& answers : std::vector<std::vector<int>>{{0}, {1, 0}, {-1}, {1, -1}, {1, 1}}) {
        EXPECT_EQ(options.sent, Lines{});
        options.pilot.press(Leave);
        for (const int answer : answers) {
            options.pilot.steps(30);
            answer < 0 ? options.game.clickBackButton(nullptr) : options.answer(answer);
        }
        options.pilot.steps(2);
        EXPECT_FALSE(options.one<vqPopupWindow>());
    }
    EXPECT_EQ(options.sent, Lines{R"(27 {"action":"leave"})"});
    EXPECT_FALSE(options.pilot.ended()) << "no server said yes";
}

TEST(Options, OfflineWhatNeedsAnAccountSaysSo) {
    OpenOptions options;
    IS_SINGLE_MODE = true;
    for (const int button : {LinkGameService, LinkCommunity, Leave, CopyUserId}) {
        options.pilot.press(button);
        EXPECT_TRUE(options.says("msg_no_account_offline")) << button;
        options.answer(0);
        options.pilot.steps(2);
    }
    EXPECT_TRUE(options.sent.empty() && !isExistLoadingCircle());
}

TEST(Options, UnlinkingIsSavedBeforeTheGameEnds) {
    OpenOptions options;
    options.save.setCurrentLoginType(net::GameServiceLogin);
    options.pilot.press(LinkGameService);
    options.pilot.steps(30);
    options.answer(0);
    EXPECT_EQ(options.save.getCurrentLoginType(), net::GameServiceLogin);
    options.pilot.press(LinkGameService);
    options.pilot.steps(30);
    options.answer(1);
    options.save.loadLoginData();
    EXPECT_EQ(options.save.getCurrentLoginType(), net::NoLogin);
    EXPECT_FALSE(options.pilot.ended());
    options.game.clickBackButton(nullptr);
    EXPECT_TRUE(options.pilot.ended());
}

TEST(Options, ASignInForTheAchievementsLinksNothing) {
    OpenOptions options;
    engine::settings::set("sign_in", "refuse");
    options.pilot.press(LinkGameService);
    EXPECT_TRUE(isExistLoadingCircle());
    ASSERT_TRUE(options.pilot.until([&] { return options.pilot.showing("Signing in with Game service"); }, 120));
    EXPECT_FALSE(isExistLoadingCircle());
    options.pilot.steps(30);
    options.answer(0);

    engine::settings::set("sign_in", "accept");
    options.sounds.clear();
    options.pilot.press(Achievements);
    EXPECT_EQ(options.sounds, Lines{refusingSound});
    EXPECT_TRUE(options.pilot.until([&] { return options.game.isGameCenterSignedIn(); }, 120));
    EXPECT_EQ(options.sent, Lines{});
}

TEST(WebView, BelievesAServerOnlyAnAddressInTheWeb) {
    Screen screen;
    for (const char* sent : {"", "/etc/passwd", "settings.ini", "file:///etc/passwd", "../gpn.vq"})
        EXPECT_EQ(maintenancePage(sent), "community_en.html") << sent;
    EXPECT_EQ(maintenancePage("https://example.org/a"), "https://example.org/a");
}

TEST(WebView, StaysOpenForTheSecondTapOnCommunity) {
    Screen screen;
    openCommunity(screen.layer);
    EXPECT_FALSE(screen.pilot.press(framework::closeNumber));
    screen.pilot.steps(30);
    EXPECT_TRUE(screen.pilot.press(framework::closeNumber));
}

TEST(WebView, LetsTouchesBesideItsPageThroughAndClosesWithEveryButton) {
    Screen screen;
    int reached = 0;
    screen.layer->listen(Finger{.began = [&](const Touch&) { return ++reached, false; }, .moved = {}, .ended = {}});
    for (const int button : {100, framework::closeNumber}) {
        const Weak<Node> window = openWindow<vqWindowWebView>(screen.layer, "Note", "no such page.html");
        reached = 0;
        screen.pilot.tap({960, 540});
        screen.pilot.tap({20, 20});
        EXPECT_EQ(reached, 1);
        screen.pilot.press(button);
        EXPECT_FALSE(window);
    }
    EXPECT_EQ(screen.sounds, (Lines{tabSound, tabSound}));
}

TEST(Credits, RollWithEverNewPeopleUntilATap) {
    OpenOptions options(vqSave::English, {960, 640});
    options.pilot.press(Credits);
    const Weak<vqLayerTextRoll> roll = options.one<vqLayerTextRoll>();
    ASSERT_TRUE(roll);
    options.pilot.tap({10, 10});
    ASSERT_TRUE(roll) << "too early";
    Lines last;
    for (int turn = 0; turn < 33; ++turn) {
        const Skeleton* figure = options.one<Skeleton>();
        const Lines now{figure->skin(), figure->track() ? figure->track()->animation : ""};
        EXPECT_NE(now, last);
        last = now;
        options.seconds(3);
    }
    options.seconds(1);
    EXPECT_NEAR(options.one<Text>()->position().y, 4200, 3);
    EXPECT_EQ(options.errors, Lines{});
    options.pilot.tap({10, 10});
    EXPECT_FALSE(roll);
    EXPECT_TRUE(options.window);
}

TEST(Credits, SpeakThePlayersLanguage) {
    OpenOptions options(vqSave::Korean);
    const std::string page = files::read("res/staff_roll.txt").value();
    options.pilot.press(Credits);
    EXPECT_TRUE(options.pilot.showing("- 마을 사람들 -\n\n마일로"));
    EXPECT_FALSE(options.pilot.showing("{") || options.pilot.showing("|"));
    for (size_t at = 0; (at = page.find('{', at)) != page.npos; ++at)
        EXPECT_NE(textOf(page.substr(at + 1, page.find('}', at) - at - 1)), "") << page.substr(at, 30);
}

TEST(Credits, EndByThemselvesOrByTheBackKey) {
    OpenOptions options;
    options.pilot.press(Credits);
    options.game.clickBackButton(nullptr);
    options.pilot.steps(1);
    EXPECT_FALSE(options.one<vqLayerTextRoll>());
    ASSERT_TRUE(options.pilot.press(Credits));
    options.one<vqLayerTextRoll>()->update(2019);
    options.seconds(0.9f);
    EXPECT_TRUE(options.one<vqLayerTextRoll>());
    options.seconds(0.2f);
    EXPECT_FALSE(options.one<vqLayerTextRoll>());
}
}
