/*
 * Checks that progress survives a restart, damaged files, a missing key, a full disk and being
 * killed. `play` fills the player with a little of everything, and the tests compare
 * `makeJsonValue().dump()` before and after, so that a forgotten field shows up. Between saving
 * and loading they call `initGame`, which empties the memory: what is equal afterwards came from
 * the disk. `saveGame(true)` saves in any situation, while `saveGame(false)` may decline. Some
 * tests go below `save` and use `progress::pack`, `unpack`, `readSave` and `writeSave` on the
 * bytes themselves.
 */
#include "engine/file.h"
#include "framework/tutorial.h"
#include "maps/map_data.h"
#include "progress/save_file.h"
#include "support/game_fixture.h"
#include "support/progress_fixture.h"
#include <csignal>
#include <filesystem>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {
struct Save : NewGame {
    // A missing file reads as an empty text, so comparing with "" also checks that there is none.
    std::string file(const char* name) { return vqFile::getAppFileData(name).value_or(""); }
    void play(); // a little of everything that is saved
};

void Save::play() {
    // More than 32 bits can hold, as is the number of the game event below; a narrower type on the
    // way to the file would show.
    player.asset.setValue(vqGameResourceData::Coin, 5'000'000'000);
    player.setClearStage(1001, 3);
    player.addStageRetryCount(1002);
    player.currentStage = 1002;
    bool opened;
    player.setClearStory(1, true, true);
    player.setClearChapter(1001, true, true, opened);
    player.setOpenNpc(7, true);
    player.setCompleteTutorial(1000, true);
    player.setDecoLevel(3, 2);
    player.addProductSellCount(10, 4);
    player.equipUnit(1, -1);
    auto employee = std::make_unique<vqGameProgressDataEmployee>();
    // A fraction that a float holds exactly, so the text is the same after loading.
    employee->produceTime = 1.25f;
    employee->currentRank = 102;
    player.addGameProgressDataInventory(std::move(employee), -1, true);
    player.addGameProgressDataInventory(std::make_unique<vqGameProgressDataDeco>(), -1, false);
    player.setPurchasedShopItem(7, false);
    player.setCharacterSkin(0, "Skin_2");
    player.setReceiveRewardAchievement(4, true);
    player.getDailyQuestStaticsRef().addQuestCount(23, 150);
    player.setClearGameEvent(int64_t(1) << 40, false);
    player.portrait = 20;
}

TEST_F(Save, keepsAllProgressOverARestart) {
    play();
    auto before = player.makeJsonValue().dump();
    EXPECT_TRUE(save.saveGame(false));
    save.initGame();
    // Makes sure that `initGame` has really emptied the player, or the comparison after loading
    // would prove nothing.
    EXPECT_NE(player.makeJsonValue().dump(), before);
    EXPECT_FALSE(player.isExistCollectionForNew()) << "somebody else may have logged in";
    EXPECT_TRUE(save.loadGame());
    EXPECT_EQ(player.makeJsonValue().dump(), before);
    EXPECT_EQ(save.getAsset(vqGameResourceData::Coin), 5'000'000'000);
    // The count for achievements comes back, while the one for daily quests is 0 after loading.
    EXPECT_TRUE(player.getDailyQuestStatics().getAchievementCount(23) == 150 &&
                player.getDailyQuestStatics().getQuestCount(23) == 0);
    EXPECT_EQ(before.find("5000000000"), before.npos) << "amounts don't stand plain in the file";
}

TEST_F(Save, writesItsFilesAsEver) {
    save.setCurrentLoginType(-1);
    std::string hex;
    for (uint8_t byte : file("gld.vq"))
        hex += canvas::formatText("%02x", {byte});
    // The first four bytes are the length, lowest byte first: hexadecimal 17 is 23, and 23 bytes
    // follow. A change here means that files already on devices can no longer be read.
    EXPECT_EQ(hex, "170000004b135146464753594c750e050a0a31494157110e18074a");
    // So short a text stays plain behind its length, 14. The explicit 4 is needed because the zero
    // bytes would otherwise end the string.
    EXPECT_EQ(*progress::pack("{\"short\":1234}"), std::string("\x0e\0\0\0", 4) + "{\"short\":1234}");
    save.setLanguage(2);
    save.setUseBgm(false);
    EXPECT_TRUE(save.saveConfig() && file("config.vq").size() == 20);
    // A second object knows nothing but what it reads from the file.
    vqSave again;
    EXPECT_TRUE(again.loadConfig() && again.getLanguage() == 2 && !again.isUseBgm() && again.isUseSound());
    canvas::files::replaceSafely("config.vq", "short");
    EXPECT_FALSE(again.loadConfig());
    // There are three states: accepted, refused and not asked yet. The last one shows in
    // `notAsked`, and `setGCSignIn` ends it.
    bool notAsked = false;
    EXPECT_TRUE(!again.isGCSignInSuccess(notAsked) && notAsked);
    again.setGCSignIn(true);
    EXPECT_TRUE(again.isGCSignInSuccess(notAsked) && !notAsked);
}

TEST_F(Save, setsADamagedFileAside) {
    play();
    const auto good = player.makeJsonValue();
    auto units = canvas::Json::array();
    for (int i = 0; i < 31; ++i)
        units.push("-1");
    auto without = good;
    without.set("companyData", {});
    save.initGame();
    const auto fresh = player.makeJsonValue().dump();
    int kept = 0;
    // Each document breaks one thing: lists of 31 entries, a size that doesn't match its map, text
    // in place of a number, `companyData` emptied, and nothing in it at all. Each is written as a
    // readable file, so the check of the contents has to refuse it.
    for (auto& broken :
         {canvas::Json(good).set("equippedDefenseUnit", units), canvas::Json(good).set("stageClearDataMap_size", 3),
          canvas::Json(good).set("currentStage", "1005"), canvas::Json(good).set("asset", units), without,
          canvas::Json::object()}) {
        ASSERT_TRUE(progress::writeSave("gp.vq", broken.dump()));
        auto bytes = file("gp.vq");
        EXPECT_FALSE(save.loadGame());
        EXPECT_EQ(player.makeJsonValue().dump(), fresh) << "nothing of it is loaded";
        // The damaged file stays byte for byte under the next free name: first `gp.vq.bk`, then
        // `gp.vq.bk2`, `gp.vq.bk3` and so on. The save just made must not write over it.
        auto aside = "gp.vq.bk" + (++kept > 1 ? std::to_string(kept) : "");
        EXPECT_TRUE(save.saveGame(true));
        EXPECT_EQ(file(aside.c_str()), bytes) << aside;
    }
    auto list = [](std::initializer_list<int> numbers) {
        auto json = canvas::Json::array();
        for (int number : numbers)
            json.push(number);
        return json;
    };
    EXPECT_TRUE(save.deleteAllSaveFile());
    EXPECT_EQ(file("gp.vq") + file("gp.vq.bk") + file("gp.vq.bk3"), "");

    EXPECT_TRUE(save.saveGame(true));
    auto edited = *progress::readSave("gp.vq"); // by another program, which knows nothing of the checksum
    // Both lists hold a key and its value in turn. Of the two levels for 1001 the first one holds.
    // The second list ends with a key that has no value, so nothing of it is taken, not even the
    // pair before.
    edited.set("decoLevelMap", list({1001, 2, 1001, 5})).set("productSellCount", list({1, 2, 3}));
    progress::writeSave("gp.vq", edited.dump());
    EXPECT_TRUE(save.loadGame() && player.getDecoLevel(1001) == 2 && player.getProductSellCount(1) == 0);
}

TEST_F(Save, theOneBeforeIsLoadedWhenTheNewestIsDamagedOrMissing) {
    // Two saves, so that there is one before the newest: stage 1005 behind 1006.
    for (const int stage : {1005, 1006}) {
        player.currentStage = stage;
        ASSERT_TRUE(save.saveGame(true));
    }
    const auto newest = file("gp.vq");
    auto damaged = newest;
    // A single flipped bit must be enough for the file to be refused.
    damaged[damaged.size() / 2] ^= 1;
    canvas::files::replaceSafely("gp.vq", damaged);
    EXPECT_TRUE(save.loadGame() && player.currentStage == 1005);
    EXPECT_EQ(file("gp.vq.bk"), damaged);
    // Loading doesn't put the older save in place of the damaged one, so the second load has to
    // find its way back again.
    EXPECT_TRUE(save.loadGame() && player.currentStage == 1005) << "and again, until the next save";
    canvas::files::replaceSafely("gp.vq", newest);
    EXPECT_TRUE(save.loadGame() && player.currentStage == 1006);
    // The save before has to go too, or a deleted game would come back.
    save.deleteAllSaveFile();
    EXPECT_FALSE(save.isExistSaveFile() || save.loadGame());
}

TEST_F(Save, tenThousandDamagedFilesLoadWholeOrNotAtAll) {
    play();
    const auto text = player.makeJsonValue().dump(), whole = *progress::pack(progress::seal(text));
    // A fixed seed, so that a failure can be repeated.
    lib.initRandomSeed(11);
    int loaded = 0;
    for (int i = 0; i < 10'000; ++i) {
        auto bytes = whole;
        switch (i % 3) {
        case 0: bytes.resize(lib.nextRandom(0, int(bytes.size()) - 1)); break;
        case 1: bytes[lib.nextRandom(0, int(bytes.size()) - 1)] ^= char(1 << lib.nextRandom(0, 7)); break;
        // The new byte may happen to equal the old one, which leaves the file whole. That is to be
        // expected in about one of 256 among some 3333 tries, or 13 times, and is part of why a
        // few loads are allowed at the end.
        case 2: bytes[lib.nextRandom(0, 3)] = char(lib.nextRandom(0, 255)); break;
        }
        auto plain = progress::unpack(bytes);
        auto document = plain ? canvas::Json::parse(*plain) : std::nullopt;
        // A new object each time, so nothing left by an earlier round can make a partial load look
        // complete.
        vqGameProgressData game;
        if (!document || !game.initFromJsonValue(*document))
            continue;
        ++loaded;
        // Whatever does load must be the whole game; a value that differs is worse than a refusal.
        ASSERT_EQ(game.makeJsonValue().dump(), text);
    }
    EXPECT_LT(loaded, 50) << "only a seal that is no seal any more goes unseen";
}

TEST_F(Save, touchesNothingWithoutItsKey) {
    play();
    EXPECT_TRUE(save.saveGame(true));
    auto good = file("gp.vq");
    const std::string key = engine::settings::text("save_key");
    // A key of the wrong length stops loading and saving alike, and the file on the disk stays as
    // it was.
    engine::settings::set("save_key", "short");
    EXPECT_FALSE(save.loadGame() || save.saveGame(true));
    EXPECT_EQ(file("gp.vq"), good);
    // The setting is global, so it has to be put back for the tests that follow.
    engine::settings::set("save_key", key);
    EXPECT_TRUE(save.saveGame(true));
}

TEST(SaveThatFails, isToldOnceUntilOneWorksAgain) {
    Game game;
    game.save.initGame();
    const std::string key = engine::settings::text("save_key");
    for (int time = 0; time < 2; ++time) {
        engine::settings::set("save_key", "short");
        // Two failures in a row, but one message: once it is dismissed, it must not show again.
        EXPECT_FALSE(game.save.saveGame(true) || game.save.saveGame(true));
        game.pilot.steps(20);
        EXPECT_TRUE(game.pilot.showing("can't be saved") && game.pilot.press(1)) << time;
        game.pilot.steps(20);
        EXPECT_FALSE(game.pilot.showing("can't be saved")) << time;
        engine::settings::set("save_key", key);
        // A successful save arms the message again, which is why the second round has to see it
        // once more.
        EXPECT_TRUE(game.save.saveGame(true));
    }
}

TEST_F(Save, sparesADiskThatIsFull) {
    EXPECT_TRUE(save.saveGame(false));
    auto old = file("gp.vq");
    player.currentStage = 1500;
    save.reserveSaveGame();
    EXPECT_EQ(save.getReservedSaveTimeMs(), vqLib::getTimeMilliSec() + 3000);
    // Two of the three seconds, so the reserved save is still waiting when the next one fails.
    pilot.steps(120);

    // Writing beyond the limit raises this signal, which would end the process. Ignored, it lets
    // the write fail with an error, as on a full disk.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit normal{}, full{};
    getrlimit(RLIMIT_FSIZE, &normal);
    full = normal;
    full.rlim_cur = 1000; // the disk takes no more of any file
    setrlimit(RLIMIT_FSIZE, &full);
    bool saved = save.saveGame(false);
    // Lifted before the checks, because the limit holds for every file of the process, including
    // one that takes the test's output.
    setrlimit(RLIMIT_FSIZE, &normal);
    EXPECT_FALSE(saved);
    EXPECT_EQ(file("gp.vq"), old);
    // A failed save counts like any other: it sets the time and drops the reservation, so the game
    // doesn't try again at each step.
    EXPECT_TRUE(save.getLastSaveGameMs() == vqLib::getTimeMilliSec() && save.getReservedSaveTimeMs() == -1);
    EXPECT_TRUE(save.saveGame(false));
}

// A process that saves all the time is killed again and again, half of the time with a disk that takes little.
// LUMO_KILLS sets how often.
TEST_F(Save, outlivesBeingKilled) {
    play();
    // These 299 stages and the two from `play`, 1001 and 1002, make the 301 entries counted at the
    // end.
    for (int stage = 1; stage < 300; ++stage)
        player.setClearStage(stage, 3);
    ASSERT_TRUE(save.saveGame(true));
    const char* wish = std::getenv("LUMO_KILLS");
    std::signal(SIGXFSZ, SIG_IGN);
    for (int kill = 0, kills = wish ? std::atoi(wish) : 60; kill < kills; ++kill) {
        // `saved` begins with the stage loaded last, which holds if the child is killed before its
        // first report.
        int reports[2], saved = player.currentStage;
        ASSERT_EQ(pipe(reports), 0);
        const pid_t child = fork();
        ASSERT_GE(child, 0); // and never kill(-1)
        if (child == 0) {
            for (int n = saved + 1;; ++n) {
                rlimit size{RLIM_INFINITY, RLIM_INFINITY};
                // In every second round each odd number gets a limit below 20,000 bytes: 1003
                // times 997 is 999,991, which leaves 19,991. Only the soft limit changes, so the
                // child can raise it again for the next number.
                if (kill % 2 && n % 2)
                    size.rlim_cur = rlim_t(n * 997 % 20000);
                setrlimit(RLIMIT_FSIZE, &size);
                player.currentStage = n;
                // The number is reported after the save has succeeded, so whatever the parent
                // reads is a promise. `_exit` ends the child without running the cleanup it shares
                // with the parent.
                if (save.saveGame(true) && ::write(reports[1], &n, sizeof n) != sizeof n)
                    _exit(1);
            }
        }
        // As long as the parent holds this end open, reading would wait for ever instead of coming
        // to an end.
        close(reports[1]);
        usleep(useconds_t(lib.nextRandom(0, 20'000)));
        ::kill(child, SIGKILL);
        // The child must be gone before the files are read, or it could still be writing them.
        waitpid(child, nullptr, 0);
        // Leaves the last reported number in `saved`.
        while (read(reports[0], &saved, sizeof saved) == sizeof saved) {}
        close(reports[0]);
        ASSERT_TRUE(save.loadGame()) << kill;
        // Greater is possible, if the child was killed between a save and its report. Smaller
        // would mean that a finished save was lost.
        ASSERT_GE(player.currentStage, saved) << kill;
        ASSERT_EQ(player.stageClearDataMap.size(), 301u);
    }
}

TEST_F(Save, withAServerOnlyLocalFlagsComeBack) {
    IS_SINGLE_MODE = false;
    player.unsent = {};
    player.isSeeIntro = true;
    player.winningStreakCount = 4;
    player.currentStage = 1200;
    player.setDecoLevel(3, 1);
    player.setDecoLevel(3, 2);
    player.setOpenChapter(1002, true, false);
    sent.clear();
    EXPECT_TRUE(save.saveGame(true));
    // The deco stands there once, with its last level 2; the level 1 before it is not sent.
    EXPECT_EQ(sent,
              (std::vector<std::string>{
                  R"(15 {"action":"clear_info_story","chapter_list":[{"chapterIndex":1002,"isClear":0,"isOpened":1}],)"
                  R"("current_chapter":1002,"story_list":[]})",
                  R"(18 {"action":"deco_level","deco_list":[{"index":3,"level":2}]})", "13 {}"}));
    EXPECT_TRUE(player.unsent.decos.contains(3)) << "no server took it";
    // What no server has confirmed is sent once more before the lists are emptied.
    save.initGame();
    EXPECT_EQ(sent.back(), R"(18 {"action":"deco_level","deco_list":[{"index":3,"level":2}]})") << "before it is gone";
    EXPECT_TRUE(player.unsent.decos.empty());
    EXPECT_TRUE(save.loadGame());
    // The two flags come from the file. The stage doesn't: 1200 is back at the first one, 1001.
    EXPECT_TRUE(player.isSeeIntro && player.winningStreakCount == 4 && player.currentStage == 1001);
}

TEST_F(Save, loadsTheTownAsItIsDecorated) {
    write("deco", "index,deco_id,deco_type,set_id,level,variation,tag\nBEGIN\n"
                  "1,Bench,decoration,3,0,0,\n2,Bench,decoration,3,1,0,\n3,Bench,property,3,1,0,x\nEND\n");
    tables.init();
    // Of set 3 the level 1 is wanted. The layers are named after id, level and variation, with the
    // tag behind, so `Bench_1_0` is the one to stay. `Bench_0_0` has the wrong level, and
    // `Bench_1_0_x` belongs to the row with a tag.
    player.setDecoLevel(3, 1);
    std::filesystem::create_directory(canvas::files::writableFolder() + "map");
    auto layer = [](const char* name) {
        return std::string("<layer name='") + name + "' width='1' height='1'><data encoding='csv'>0</data></layer>";
    };
    canvas::files::replaceSafely("map/Marro_Town_New2.tmx",
                                 "<map orientation='isometric' width='1' height='1' tilewidth='64' tileheight='32'>" +
                                     layer("Bench_0_0") + layer("Bench_1_0") + layer("Bench_1_0_x") + "</map>");
    // Makes the small map just written the one that is found.
    canvas::files::setSearchPaths({canvas::files::writableFolder()});
    save.loadGameMap();
    ASSERT_EQ(save.getMapData().getMapLayers().size(), 1u) << log;
    EXPECT_EQ(save.getMapData().getMapLayers()[0].name, "Bench_1_0");
}

TEST_F(Save, comesWithWhatQuestsCount) { // whoever is killed after a video can't see it again
    player.getDailyQuestStaticsRef().addQuestCount(QUEST_COUNT_AD_WATCHED);
    // Nobody calls `saveGame` here: the count itself must lead to a save within one step.
    pilot.steps(1);
    save.initGame();
    EXPECT_TRUE(save.loadGame());
    EXPECT_EQ(player.getDailyQuestStatics().getAchievementCount(QUEST_COUNT_AD_WATCHED), 1);
}

TEST_F(Save, waitsForTheEndOfATutorial) {
    vqTutorial tutorial;
    tutorial.setTutorialMode(true);
    // An ordinary save is declined during a tutorial and writes no file at all, while `true`
    // overrides this.
    EXPECT_FALSE(save.saveGame(false));
    EXPECT_EQ(file("gp.vq"), "");
    EXPECT_TRUE(save.saveGame(true));
}

TEST_F(Save, assetsAreCountedAndNeverNegative) {
    player.asset.init();
    save.addAsset(vqGameResourceData::Coin, 30);
    save.useAsset(vqGameResourceData::Coin, 50);
    // Spending 50 of 30 ends at 0, but the full 50 are counted as used. The sum of 1030 holds the
    // 1000 counted before and the 30 added here; emptying the assets doesn't touch it.
    EXPECT_TRUE(save.getAsset(2) == 0 && player.assetUse.getValue(2) == 50 && player.assetSum.getValue(2) == 1030);
    vqGameResourceData bundle;
    bundle.setValue(vqGameResourceData::Star, 2);
    EXPECT_FALSE(save.isCanUseAsset(bundle));
    save.addAsset(bundle);
    EXPECT_TRUE(save.isCanUseAsset(bundle) && player.assetSum.getValue(1) == 0);
}
}
