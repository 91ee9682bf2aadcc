// The desktop's stand-ins, as a player meets them.
#include "canvas/motion.h"
#include "framework/kit/loading_circle.h"
#include "net/login_manager.h"
#include "net/server_settings.h"
#include "platform/ads.h"
#include "platform/desktop/journal.h"
#include "platform/outside.h"
#include "platform/store.h"
#include "platform/system.h"
#include "support/game_fixture.h"
#include "support/http_server.h"
#include "support/running_game.h"

using engine::settings::set;
using platform::Journal;
using platform::Store;

// The lines are copied before the journal is cleared, so each call is handed out once.
outside::Calls outside::takeCalls() {
    const Calls calls = Journal::the().lines();
    Journal::the().clear();
    return calls;
}

// Twelve steps are a fifth of a second, enough for a sheet to open or close before the next key or
// press.
void outside::settle(canvas::Pilot& pilot) { pilot.steps(12); }
void outside::leaveCommunity(canvas::Pilot& pilot) { pilot.key(canvas::backKey); }

// Signing out is button 1 of the achievements sheet, so that sheet has to be open first.
void outside::signOut(canvas::Pilot& pilot) {
    gcShowAchievement();
    settle(pilot);
    pilot.press(1);
}

namespace {
// The values are the button numbers that pilot.press takes, so their order matters: 0 declines, 1
// accepts.
enum Button { No, Yes };
const std::string product = "lumo.sample";

// Adds all it hears to one text, so that a single comparison checks what came, how often and in
// which order.
struct Customer : vqAdxListener, vqPurchaseListener {
    std::string heard;
    void OnAdxRewardVideoCompleted(const std::string&, double) override { heard += "completed "; }
    void OnAdxRewardVideoClosed() override { heard += "closed "; }
    void purchaseSuccess(const std::string& id) override { heard += "paid " + id; }
    void purchaseFail(const std::string& id) override { heard += "failed " + id; }
};

// A reset game whose sign-in asks the player, with the customer listening to the store. Tests that
// change the store's mode or listener do so for themselves.
struct StandIn : testing::Test, Game {
    Customer customer;
    StandIn() {
        game.resetGameData();
        set("sign_in", "ask");
        Store::setListener(&customer);
    }
    // Settles before the press, as a sheet just opened may not take it yet, and again afterwards,
    // so that the result has been heard on return.
    void answer(Button button) {
        outside::settle(pilot);
        EXPECT_TRUE(pilot.press(button));
        outside::settle(pilot);
    }
};

TEST_F(StandIn, aVideoPaysAfterFiveSecondsThatThePlayerSaw) {
    vqAdx_showRewardBanner(&customer);
    // 150 steps are 2.5 of the 5 seconds; the 2.5 left are shown rounded up to 3.
    pilot.steps(150);
    EXPECT_TRUE(pilot.showing("Reward in 3 s"));
    pilot.key(canvas::backKey);
    pilot.steps(400); // the question stops the clock
    // No to leaving goes back to the video, whose clock still stands at 150 steps.
    EXPECT_TRUE(pilot.press(No));
    // 150 + 140 = 290 steps, ten short of the 300 that five seconds take, so nothing may be heard
    // yet. The next 70 pass that mark.
    pilot.steps(140);
    EXPECT_EQ(customer.heard, "");
    pilot.steps(70);
    EXPECT_EQ(customer.heard, "completed closed ");
    EXPECT_TRUE(scene()->children().empty());

    customer.heard.clear();
    vqAdx_showRewardBanner(&customer);
    answer(No); // its close button
    // Confirms leaving early: the customer hears of the close but not of a completed video, and so
    // owes no reward.
    answer(Yes);
    EXPECT_EQ(customer.heard, "closed ");
    EXPECT_TRUE(scene()->children().empty());
}

TEST_F(StandIn, everySheetSaysSoCoversTheGameOutlivesItsSceneAndIsLeftByTheBackKey) {
    // Each pair is a text found only on that sheet and the call that opens it. A new sheet needs
    // just a line here.
    const std::pair<const char*, canvas::Task> sheets[] = {
        {"Advertisement", [&] { vqAdx_showInterstitial(&customer); }},
        {"$0.99", [] { Store::the().pay(product); }},
        {"Game service", gcSignIn},
        {"Fifty stages strong", gcShowAchievement},
        {"Community ID", [] { cafe::NaverIdLogin::requestLogin(nullptr); }},
        {"Who has my mug?", cafe::CafeSdk::startHome},
        {"Article no. 12", [] { cafe::CafeSdk::startArticle(12); }}};
    // Counts the keys and touches that reach the scene below a sheet; it has to stay 0 over all
    // the rounds.
    int slippedThrough = 0;
    for (const auto& [text, open] : sheets) {
        SCOPED_TRACE(text);
        open();
        open(); // an open sheet is not opened again
        outside::settle(pilot);
        // The scene changes while the sheet is open. The new one listens to keys and fingers just
        // to notice what the sheet lets through.
        const auto next = canvas::build<canvas::Scene>();
        next->listen(canvas::KeyUp{.released = [&](int) { ++slippedThrough; }});
        next->listen(canvas::Finger{.began = [&](auto&) { return ++slippedThrough > 0; }, .moved = {}, .ended = {}});
        canvas::app::show(next);
        pilot.steps(1);
        EXPECT_TRUE(pilot.showing(text)); // in the new scene's first picture
        // A tap near the corner neither closes the sheet nor reaches the game.
        pilot.tap({5, 5});
        EXPECT_TRUE(pilot.showing(text) && pilot.showing("Stand-in"));
        // One back key must leave the scene empty, which also shows that the second open() stacked
        // nothing.
        pilot.key(canvas::backKey);
        outside::settle(pilot);
        EXPECT_TRUE(scene()->children().empty());
    }
    EXPECT_EQ(slippedThrough, 0);
    EXPECT_EQ(errors, outside::Calls());
}

TEST_F(StandIn, toastsMakeRoomForEachOtherOutliveTheirSceneAndGo) {
    vqEngineRoot::the().showToast("first", 0);
    vqEngineRoot::the().showToast("second", 0);
    canvas::app::show(canvas::build<canvas::Scene>());
    // Half a second in, both toasts are still up; 150 steps later, three seconds in all, both must
    // be gone.
    pilot.steps(30);
    const canvas::Node *first = pilot.showing("first"), *second = pilot.showing("second");
    ASSERT_TRUE(first && second);
    // World y grows upwards: the lower edge of the first toast lies above the upper edge of the
    // second, so they don't overlap.
    EXPECT_GT(first->toWorld({}).y, second->toWorld(second->size()).y);
    pilot.steps(150);
    EXPECT_TRUE(scene()->children().empty());
}

TEST_F(StandIn, theStoreEndsEachPaymentOnce) {
    // A case without a choice is a mode that ends the payment by itself. reserved is the number of
    // purchases left waiting in the store instead of being told to the listener.
    const struct {
        const char* mode;
        std::optional<Button> choice;
        std::string heard;
        size_t reserved = 0;
    } cases[] = {{"ask", Yes, "paid " + product},
                 {"ask", No, "failed " + product},
                 {"pay", {}, "paid " + product},
                 {"cancel", {}, "failed " + product},
                 {"restore", {}, "", 1}};
    Store& store = Store::the();
    Store::onReserved = {};    // or the game would take them
    showGlobalLoadingCircle(); // the sheet lies above it
    for (const auto& one : cases) {
        SCOPED_TRACE(one.mode);
        customer.heard.clear();
        set("store", one.mode);
        EXPECT_TRUE(store.pay(product));
        // While a payment is under way a second one is turned down, and the first goes on
        // undisturbed.
        EXPECT_FALSE(store.pay(product));
        // The listener must not be called from within pay(), but only in a later step.
        EXPECT_TRUE(store.isUsingStore() && customer.heard.empty());
        one.choice ? answer(*one.choice) : outside::settle(pilot);
        EXPECT_FALSE(store.isUsingStore());
        EXPECT_EQ(customer.heard, one.heard);
        // Taking the reserved purchases also empties the list for the next case.
        EXPECT_EQ(store.takeReservedPurchases().size(), one.reserved);
    }

    set("store", "pay");
    // A product without a price is refused at once and leaves one line in the errors.
    EXPECT_FALSE(store.pay("without.a.price"));
    EXPECT_EQ(errors.size(), 1u);
    // This customer dies at the end of the statement. The payment then finds no listener and has
    // to wait among the reserved ones, so that the player does not lose what he paid for.
    Store::setListener(std::make_unique<Customer>().get());
    store.pay(product);
    outside::settle(pilot);
    EXPECT_EQ(store.takeReservedPurchases().at(0).productId, product);
    set("store", "refuse");
    // A refused payment must not leave the store marked as in use, or no later one could start.
    EXPECT_FALSE(store.pay(product) || store.isUsingStore());
}

TEST(Desktop, remembersTheAccountAndItsRecordsOverARestart) {
    // Outlives both runs and so carries what was saved from the first to the second; the end of
    // the inner block is the restart.
    const Device device;
    // Given to both runs, as the sign-in mode is not taken for granted after a restart.
    const auto asks = [] { set("sign_in", "ask"); };
    const auto account = [] { return vqLoginManager::the().getLoginData(net::GameServiceLogin).loginId; };
    std::string id;
    {
        GameRun run(device, asks);
        ASSERT_TRUE(run.untilPhase(5)); // by now the game has tried twice by itself, and shown nothing of it
        EXPECT_FALSE(run.pilot.showing("Stand-in"));
        gcSignIn();
        outside::settle(run.pilot);
        EXPECT_TRUE(run.pilot.press(Yes));
        run.pilot.steps(30);
        EXPECT_FALSE(run.pilot.showing("Stand-in"));
        // Noted while the first run is alive, to be compared with what the second one loads.
        id = account();
        vqGame::the().unlockAchievement(platform::FiftyStages, 34);
        // The lower value must not replace the higher one: 34, then 8, still shows as 34% after
        // the restart.
        vqGame::the().unlockAchievement(platform::FiftyStages, 8); // an earlier stage, played again
        vqGame::the().registerScore(platform::BestStage, 17);
    }
    GameRun run(device, asks);
    run.pilot.steps(30);
    EXPECT_FALSE(id.empty());
    EXPECT_EQ(account(), id);
    gcShowAchievement();
    EXPECT_TRUE(run.pilot.showing("34%") && run.pilot.showing("17"));

    run.pilot.steps(10);
    run.pilot.press(Yes); // signs out
    // After signing out the question comes again, but accepting it leads to the same account and
    // not to a new one.
    gcSignIn();
    outside::settle(run.pilot);
    EXPECT_TRUE(run.pilot.showing("Collect achievements?"));
    run.pilot.press(Yes);
    EXPECT_EQ(gc_getGameCenterId(), id);
}

// Each type gets a device and a run of its own, so that the second cannot profit from the first
// one's login. The type is saved before the game starts, as if the player had chosen it earlier. A
// userId that isn't empty shows that the login gave the player an account.
TEST(Desktop, itsAccountsLogInAtTheServer) {
    for (const int type : {net::GameServiceLogin, net::CommunityLogin}) {
        const Device device;
        OnlineRun run(device, [=] {
            set("sign_in", "accept");
            vqSave::the().setCurrentLoginType(type);
            vqSave::the().saveLoginData();
        });
        run.goToTown();
        EXPECT_EQ(vqSave::the().getCurrentLoginType(), type);
        EXPECT_FALSE(player().userId.empty());
    }
}

TEST(Desktop, showsKoreanPlayersTheArticleAboutAMaintenance) {
    const Device device;
    GameRun run(device, [] { vqSave::the().setLanguage(vqSave::Korean); });
    g_CafeBoardIndex = 31;
    g_isServerChecking = true;
    outside::settle(run.pilot);
    // Set back before the check, since a global outlives this test and would put the next ones
    // into maintenance.
    g_isServerChecking = false;
    EXPECT_TRUE(vqGame::the().isNaverCafeOn() && run.pilot.showing("게시글 31번"));
}

// Both rounds use the same seed, so an id drawn from the game's own random numbers would come out
// twice.
TEST(Desktop, idsCanBeNeitherGuessedNorReadByOthers) {
    std::string before;
    for (int run = 0; run < 2; ++run) { // with the same seed
        Engine engine;
        const std::string id = engine.root.getUUID();
        // exchange stores the new id and returns the previous one. In the first round that is
        // empty, so this also refuses an empty id.
        EXPECT_NE(id, std::exchange(before, id));
        // A second device object must read the stored id back instead of making a new one.
        EXPECT_EQ(platform::makeDevice()->fact(engine::Device::Fact::UniqueId), id);
        using std::filesystem::perms;
        // Only the owner may read or write the file; an exact comparison also refuses any further
        // permission.
        EXPECT_EQ(std::filesystem::status(canvas::files::writableFolder() + "device.id").permissions(),
                  perms::owner_read | perms::owner_write);
    }
}

// The account hangs on this id, so a new one made after damage would lock the player out. Even an
// empty file must give the old id, which therefore cannot rest on this file alone.
TEST(Desktop, aDamagedIdCostsNobodyHisAccount) {
    Engine engine;
    const std::string id = engine.root.getUUID(), file = canvas::files::writableFolder() + "device.id";
    // Makes a new device each time, so that the file is looked at again.
    const auto idNow = [] { return platform::makeDevice()->fact(engine::Device::Fact::UniqueId); };
    std::string text = canvas::files::readWhole(file).value();
    // Flips a single bit, the smallest damage that there can be.
    text[3] ^= 1;
    for (const std::string& damaged :
         {text, std::string(), id.substr(9), id}) { // the last is how the first ones stood there
        // Each round replaces the whole file, so the damages do not add up.
        canvas::files::replaceSafely(file, damaged);
        EXPECT_EQ(idNow(), id);
    }
}

TEST(Desktop, answersTheRequestsThatWait) {
    Engine engine;
    Server server;
    server.files["/sheet"] = "a,b";
    EXPECT_EQ(connectHttpServerAndReceiveStringViaGet(server.at("/sheet")), "a,b");
    // Only the end is compared, as the echo may put more before the body.
    EXPECT_TRUE(connectHttpServerAndReceiveStringViaPost(server.at("/echo"), "hello").ends_with("hello"));
    EXPECT_TRUE(downloadFileFromUrl(server.at("/sheet"), "got.csv"));
    // A file address is refused, and the check below shows that the refusal left the earlier
    // download as it was.
    EXPECT_FALSE(downloadFileFromUrl("file:///etc/passwd", "got.csv"));
    EXPECT_EQ(canvas::files::readWhole(canvas::files::writableFolder() + "got.csv"), "a,b");
}
}
