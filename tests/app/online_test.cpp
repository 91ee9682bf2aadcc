// The whole game with its own server, through HTTP.
#include "engine/folder_lock.h"
#include "framework/scenes/state_game.h"
#include "gamedata/town.h"
#include "maps/map_data.h"
#include "net/errand.h"
#include "net/login_manager.h"
#include "net/own_server.h"
#include "net/px_log.h"
#include "net/requests.h"
#include "net/server_settings.h"
#include "progress/buffs.h"
#include "puzzle/board/board.h"
#include "puzzle/flow/clear/result_screen.h"
#include "puzzle/flow/items/item_buttons.h"
#include "puzzle/view/layer_puzzle.h"
#include "shop/store/window_shop.h"
#include "story/windows/window_story.h"
#include "support/failing_server.h"
#include "support/running_game.h"
#include "town/game_map.h"
#include "ui/game_ui_main.h"

using canvas::Json;
using net::Request;
using Assets = vqGameResourceData;

namespace {
struct Online : testing::Test {
    Device device;

    static int64_t have(int slot) { return vqSave::the().getAsset(slot); }
    static std::string books() { // what the game has of all that the server keeps
        const Json all = player().makeJsonValue();
        std::string text = player().asset.makeJsonValue().dump();
        for (const char* key : {"currentStage", "currentProgressChapter", "stageClearDataMap", "storyClearDataMap",
                                "chapterClearDataMap", "npcDataMap", "tutorialSaveMap", "decoLevelMap"})
            text += all[key].dump();
        return text;
    }
    static void begin(GameRun& run, int stage) { // until the heart is taken
        bool isPaid = false;
        vqNetwork::the().onRequest = [&](Request, const Json& what) {
            isPaid |= what["action"].text() == "start_stage";
        };
        vqGame::the().startStage(stage);
        EXPECT_TRUE(run.pilot.until([&] { return isPaid; }));
        vqNetwork::the().onRequest = nullptr;
    }
    static void win(GameRun& run) { // until the step in which it counts
        const int stage = player().currentStage;
        puzzle::Progress& progress = vqLayerPuzzle::the().board().progress;
        progress.done = progress.required;
        EXPECT_TRUE(run.pilot.until([&] { return player().currentStage != stage; }));
    }
    static void give(int slot, int amount) {
        Assets gift;
        gift.setValue(slot, amount);
        vqSave::the().addAsset(gift);
        netSendAddAsset(gift, false, nullptr, "stage_bonus");
    }
};

TEST_F(Online, aGuestFindsAllAgainAfterTheWindowWasClosed) {
    std::string requests, before;
    const auto listen = [&] {
        requests = "";
        vqNetwork::the().onRequest = [&](Request request, const Json&) {
            const bool isOfLogin = request != Request::GiftCount && request != Request::Quests;
            if (isOfLogin && std::ranges::count(requests, ' ') < 5)
                requests += std::to_string(int(request)) + " ";
        };
    };
    int server = 0;
    {
        OnlineRun run(device, listen);
        run.goToTown();
        server = net::OwnServer::the().process();
        EXPECT_EQ(requests, "26 3 1 4 29 ");
        EXPECT_TRUE(have(Assets::Heart) == 5 && have(Assets::Coin) == 1000 && player().nickname == "Player1");
        begin(run, 1001);
        EXPECT_EQ(have(Assets::Heart), 4);
        win(run);
        EXPECT_TRUE(have(Assets::Heart) == 5 && have(Assets::Star) == 1 && player().currentStage == 1002);
        player().setClearStory(player().getCurrentFirstOpenedStoryIndex(), true, true);
        player().setCompleteTutorial(1003, true);
        for (const int person : {0, 7, 35}) // two of them are met in that story
            player().setOpenNpc(person, true);
        player().setDecoLevel(*vqGameDataDecoManager::the().getUniqueSetIdList().begin(), 1);
        before = books();
        EXPECT_EQ(run.count(vqEngineRoot::the().getUUID()) + run.count("session"), 0u) << "in the log";
    }
    EXPECT_EQ(kill(server, 0), -1) << "it has ended with its game";
    OnlineRun run(device, listen);
    run.goToTown();
    EXPECT_TRUE(requests.starts_with("26 1 4 29 ")) << requests;
    EXPECT_EQ(books(), before);
    const auto town = [] {
        std::string names;
        for (const auto& layer : vqSave::the().getMapData().getMapLayers())
            names += layer.name + " ";
        return names;
    };
    const std::string shown = town();
    vqGame::the().startStage(1002);
    run.pilot.steps(5);
    vqSave::the().loadGameMap();
    EXPECT_EQ(shown, town()) << "the town was built with its decorations";
}

TEST_F(Online, nothingIsPaidTwiceOrLost) {
    std::string before, events;
    {
        OnlineRun run(device);
        run.goToTown();
        vqPXLog::the().onRecord = [&](const vqPXLogData_V2& record) { events += record.code + " "; };
        // Each first answer is lost after the server has done its work.
        vqNetwork::the().carrier = [isLost = false](canvas::HttpPost post, canvas::HttpAnswer answer) mutable {
            const bool cuts = !post.tag.empty() && (isLost = !isLost);
            canvas::post(post, {}, [=](const canvas::HttpReply& reply) { answer(cuts ? canvas::HttpReply() : reply); });
        };
        const auto settle = [&] { return run.pilot.until([] { return !vqNetwork::the().isWaiting(); }); };
        give(Assets::PreItem2, 1);
        give(Assets::PreItem2, 1);
        player().currentStage = 1008; // no lesson
        player().puzzleStartFlags[vqGameProgressData::selectItemPotato] = true;
        begin(run, 1008);
        vqLayerPuzzle::the().board().progress.movesLeft = 0;
        EXPECT_TRUE(run.pilot.until([&] { return events.ends_with("Puzzle_Stage_ClearFail "); }) && settle()) << events;
        EXPECT_TRUE(have(Assets::Heart) == 4 && have(Assets::PreItem2) == 3 + 2 - 1);
        EXPECT_EQ(player().getDailyQuestStatics().getQuestCount(QUEST_COUNT_USE_PRE_ITEM_2), 1);

        netOpenBuff(4, nullptr);
        ASSERT_TRUE(settle() && vqBuffManager::the().endlessHearts());
        begin(run, 1008);
        win(run);
        EXPECT_TRUE(settle());
        EXPECT_TRUE(have(Assets::Heart) == 4 && have(Assets::Star) == 1 && events.starts_with("Puzzle_Stage_Entered "));
        before = books();
    }
    OnlineRun run(device);
    run.goToTown();
    EXPECT_EQ(books(), before);
    ASSERT_TRUE(vqBuffManager::the().endlessHearts());
    EXPECT_NEAR(vqBuffManager::the().endlessHearts()->getRemainTime(), 3600, 60);
    run.pilot.setClock(canvas::app::nowMs() + 3'700'000);
    run.pilot.steps(2);
    EXPECT_TRUE(have(Assets::Heart) == 5 && !vqBuffManager::the().endlessHearts());
}

TEST_F(Online, aServerThatIsKilledCostsNothing) {
    const auto settle = [](GameRun& run) { return run.pilot.until([] { return !vqNetwork::the().isWaiting(); }); };
    std::string before;
    {
        OnlineRun run(device);
        run.goToTown();
        FailingServer server(FailingServer::Fine, 1);
        begin(run, 1001);
        ASSERT_TRUE(settle(run));
        server.kill();
        run.pilot.steps(120);
        ASSERT_TRUE(vqLayerPuzzle::ifAny()) << "the stage needs no server";
        win(run);
        run.pilot.steps(5);
        server.startAgain(); // it still knows the session
        ASSERT_TRUE(settle(run));
        EXPECT_FALSE(run.pilot.showing("The connection is lost"));

        server.kill(); // for good
        give(Assets::Coin, 50);
        run.pilot.steps(120);
        EXPECT_FALSE(run.pilot.showing("The connection is lost")) << "nobody waits for it";
        before = books();
        net::Errand errand;
        errand.send(Request::GiftList, Json::object(), [](bool) {});
        ASSERT_TRUE(run.pilot.until([&] { return run.pilot.showing("The connection is lost"); }));
        run.pilot.steps(30);
        run.pilot.press(1);
        EXPECT_TRUE(run.pilot.until([&] { return run.pilot.ended(); }, 10));
    }
    OnlineRun run(device);
    run.goToTown();
    EXPECT_EQ(books(), before);
    EXPECT_EQ(player().currentStage, 1002);
}

TEST_F(Online, newsThatCameLateDoNotOpenBelowTheStories) {
    OnlineRun run(device);
    run.goToTown();
    g_server.shopEventData.iap_index = {101};
    player().shopEventSeeCount = 0;
    ASSERT_TRUE(run.pilot.press(vqGameUiMain::Story));
    run.pilot.steps(30);
    EXPECT_TRUE(g_windowStory && !g_windowShop);
    vqGameMap* town = vqGame::the().getCurrentGameMap();
    run.pilot.key(canvas::backKey);
    run.pilot.steps(30);
    town->nextCheckTutorial();
    EXPECT_TRUE(run.pilot.until([] { return bool(g_windowShop); }, 30));
}

TEST_F(Online, aNewerLoginRestartsTheGameIntoTheSameAccount) {
    OnlineRun run(device);
    run.goToTown();
    give(Assets::Coin, 5);
    const std::string session = SERVER_URL;
    vqNetwork::the().connect(Request::Access, vqLoginManager::the().getLoginData(net::GuestLogin).makeJsonValue());
    run.pilot.steps(1);
    SERVER_URL = session; // as if another game had made that login
    give(Assets::Coin, 100);
    ASSERT_TRUE(run.pilot.until([&] { return run.pilot.showing("on another device"); }, 10));
    run.pilot.steps(20);
    run.pilot.press(1);
    ASSERT_TRUE(run.pilot.until([] { return GameRun::state() == "st_loading"; }, 10));
    run.goToTown();
    EXPECT_EQ(have(Assets::Coin), 1105) << "nothing that was won without a session is lost";
    EXPECT_FALSE(run.pilot.showing("on another device"));
}

// Whoever saves something new as shared and forgets the server would lose it at each login: all that the save leaves to
// the server takes the account's value again, whatever stood there.
TEST_F(Online, aLoginTellsAllThatTheSaveLeavesToTheServer) {
    const std::string withoutServer = "assetCash assetSum assetUse companyData creditedPayments currentDailyReward "
                                      "currentDate currentOpenedUnitEquipInventorySize equippedDefenseUnit "
                                      "gameProgressDataMap lastDailyResetTime lastInventoryUniqueIndex "
                                      "lastReceivedHeartTime offlineDay productProduceCount productSellCount";
    OnlineRun run(device);
    run.goToTown();
    const auto whole = [](const vqGameProgressData& progress) {
        IS_SINGLE_MODE = true;
        const Json all = progress.makeJsonValue();
        IS_SINGLE_MODE = false;
        return all;
    };
    const auto login = [&] {
        vqNetwork::the().connect(Request::Access, vqLoginManager::the().getLoginData(net::GuestLogin).makeJsonValue());
        run.pilot.steps(2);
        return whole(player());
    };
    const Json before = login();
    Json others =
        Json::parse(canvas::files::readWhole(sourceDir + "/tests/progress/saves/2026-12.json").value()).value();
    for (const auto& [key, value] : before.members())
        if (!others.has(key) && value.isNumber())
            others.set(key, value.number() + 1);
        else if (!others.has(key) && value.isText())
            others.set(key, value.text() + "1");
    IS_SINGLE_MODE = true;
    EXPECT_TRUE(player().initFromJsonValue(others));
    IS_SINGLE_MODE = false;
    vqGameProgressData own;
    own.initFromJsonValue(others);
    const Json kept = whole(own);

    const Json after = login();
    for (const auto& [key, value] : before.members())
        if (kept[key].dump() != others[key].dump() && withoutServer.find(key) == std::string::npos) {
            EXPECT_EQ(after[key].dump(), value.dump()) << key;
        }
}

TEST_F(Online, twoRunsAreTheSameStepForStep) {
    const auto play = [] {
        const Device fresh;
        OnlineRun run(fresh);
        run.goToTown();
        begin(run, 1001);
        run.pilot.steps(2);
        std::erase_if(run.log, [](const std::string& line) { // the town's map is read on a thread of its own
            return line.find(" mem = ") != line.npos || line.find("vqMapData::") != line.npos;
        });
        std::string all; // in one text, of which a failure shows the lines that differ
        for (const std::string& line : run.log)
            all += line + "\n";
        return all + std::to_string(canvas::app::nowMs());
    };
    EXPECT_EQ(play(), play());
}

TEST_F(Online, theProgramSaysWhyItCannotStart) {
    device.write("wait.txt", "steps 600\n");
    const std::string game = "lumo --headless --data " + device.folder + " --script " + device.folder + "wait.txt";
    {
        const engine::FolderLock firstGame(device.folder);
        Program second(game + " --offline");
        EXPECT_TRUE(second.end() == 1 && second.rest.find("another game") != std::string::npos) << second.rest;
    }
    device.write("server/lumo.db", "This is no database, and it is long enough for SQLite to see that.");
    Program broken(game);
    EXPECT_EQ(broken.end(), 1);
    EXPECT_TRUE(broken.rest.find("lumo.db") < broken.rest.find("--offline") &&
                broken.rest.find("--offline") != std::string::npos)
        << broken.rest;
}
}

TEST_F(Online, anItemThatWasUsedStaysUsed) {
    int64_t stock = 0;
    {
        OnlineRun run(device);
        run.goToTown();
        give(Assets::InGameItem2, 2);
        begin(run, 1001);
        stock = have(Assets::InGameItem2);
        puzzle::Board& board = vqLayerPuzzle::the().board();
        takeItem(board, puzzle::Item::Buddy);
        press(board, {6, 6});
        ASSERT_TRUE(run.pilot.until([&] { return board.tally.buddies; }));
        run.pilot.steps(10);
    }
    OnlineRun run(device);
    run.goToTown();
    EXPECT_EQ(have(Assets::InGameItem2), stock - 1);
}

TEST_F(Online, whatAStageChargedAndPaidIsThereAfterTheNextLogin) {
    constexpr int buyMoves = 100;
    std::string before;
    {
        OnlineRun run(device);
        run.goToTown();
        engine::settings::set("ads", "watch");
        const auto press = [&](int button) {
            ASSERT_TRUE(run.pilot.until([&] { return run.pilot.press(button); }, 600));
        };
        give(Assets::Coin, 5000);
        const int64_t coins = have(Assets::Coin), hammers = have(Assets::InGameItem1);
        begin(run, player().currentStage = 1028);
        puzzle::Deal{goodsOf(puzzle::Item::Hammer), false}.close();
        vqLayerPuzzle::the().board().progress.movesLeft = 0;
        press(buyMoves);
        win(run);
        press(puzzle::ResultScreen::Double);
        ASSERT_TRUE(run.pilot.until([] { return !vqLayerPuzzle::ifAny() && !vqNetwork::the().isWaiting(); }));
        EXPECT_EQ(have(Assets::Coin), coins - 600 - 1000 + 2 * 55);
        EXPECT_EQ(have(Assets::InGameItem1), hammers + 3);
        before = books();
    }
    OnlineRun run(device);
    run.goToTown();
    EXPECT_EQ(books(), before);
    EXPECT_EQ(player().getAdWatchData().getAdWatchCount(ad::DoubleCoins), 1);
}
