// New files from a server, while the game starts.
#include "framework/scenes/asset_patch.h"
#include "gamedata/cipher.h"
#include "support/http_server.h"
#include "support/running_game.h"

namespace {
class Patch : public testing::Test {
protected:
    void SetUp() override {
        if (!GameRun::hasPack())
            GTEST_SKIP() << "the pack is not built";
        device.write("marro_down/manifest/gp_real.1.4.2501.manifest", R"({"version": "1.4.2", "files": {}})");
    }
    void offer(const std::string& version, const std::string& files) {
        server.files["/version.json"] = R"({"version": ")" + version + R"("})";
        server.files["/manifest.json"] = R"({"version": ")" + version + R"(", "files": {)" + files + "}}";
    }
    void start() {
        run.emplace(device, [&] {
            engine::settings::set("patching", "1");
            engine::settings::set("patch_server", server.at("/"));
        });
        ASSERT_TRUE(run->untilPhase(4));
    }
    bool until(const std::function<bool()>& done) { // answers take real time
        for (int tries = 0; tries < 500; ++tries) {
            if (done())
                return true;
            run->pilot.steps(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        return false;
    }
    bool accept() {
        return until([&] { return run->pilot.showing("New data is ready."); }) &&
               until([&] { return run->pilot.press(0); });
    }
    Device device;
    Server server;
    std::optional<GameRun> run;
};

std::string entry(const std::string& name, const std::string& bytes) {
    return '"' + name + "\": \"" + sha256(bytes) + '"';
}
}

TEST_F(Patch, newFilesWinOverPackedOnes) {
    offer("1.4.10", entry("terms/term_en.html", "<p>New terms</p>") + "," + entry("new/deep/a.txt", "a"));
    server.files["/terms/term_en.html"] = "<p>New terms</p>";
    server.files["/new/deep/a.txt"] = "a";
    start();
    ASSERT_TRUE(accept()) << testing::PrintToString(run->log);
    ASSERT_TRUE(until([&] { return run->phases().ends_with(" 4 2"); }) || run->phases().ends_with(" 4 2 5"))
        << testing::PrintToString(run->log);
    EXPECT_EQ(canvas::files::read("new/deep/a.txt"), "a");
    ASSERT_TRUE(run->untilPhase(5));
    EXPECT_EQ(canvas::files::read("terms/term_en.html"), "<p>New terms</p>");
    run.reset();

    start(); // nothing is new any more
    EXPECT_TRUE(until([&] { return run->phases().find(" 4 2") != std::string::npos; }));
    EXPECT_EQ(run->count("New version found"), 0u);
    EXPECT_TRUE(canvas::files::exists("new/deep/a.txt"));
    run.reset();
    run.emplace(device); // without patching the package alone counts
    EXPECT_FALSE(canvas::files::exists("new/deep/a.txt"));
}

TEST_F(Patch, damagedFilesAreTriedFiveTimesAndNeverKept) {
    offer("2", entry("a.txt", "what was promised"));
    server.files["/a.txt"] = "something else";
    start();
    ASSERT_TRUE(accept());
    ASSERT_TRUE(until([&] { return run->pilot.showing("Download failed."); }));
    EXPECT_EQ(run->count("Asset a.txt"), 5u);
    EXPECT_FALSE(canvas::files::exists("a.txt"));
}

TEST_F(Patch, missingAndBrokenManifestsAreTold) {
    offer("2", entry("../outside.txt", "x"));
    start();
    ASSERT_TRUE(accept());
    EXPECT_TRUE(until([&] { return run->pilot.showing("Download failed."); }));
    run.reset();
    std::filesystem::remove_all(device.folder + "marro_down");
    start();
    EXPECT_TRUE(until([&] { return run->pilot.showing("Download failed."); }));
    for (const char* name : {"../a", "a/../../b", "/etc/a", "C:\\a", "c:a", "a\\..\\b", "", "a/", "./a"})
        EXPECT_FALSE(canvas::files::isSafeName(name)) << name;
    EXPECT_TRUE(canvas::files::isSafeName("ui/Btn..2.png"));
}
