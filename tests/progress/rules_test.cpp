/*
 * Checks the rules by which a player's progress changes: stories and chapters, hearts, dates,
 * units and products, marks for new things, and the lists a server sends. Tests act on `player`
 * directly or let `timers`, `network` and `pilot` move time on, and then read the state back.
 * Where a rule needs data tables, the test writes small ones and calls `tables.init()` before the
 * first use. Setting `IS_SINGLE_MODE` to false switches to playing with a server, whose requests
 * collect in `sent`.
 */
#include "gamedata/collection.h"
#include "support/progress_fixture.h"

namespace {
constexpr int heart = vqGameResourceData::Heart;

struct Progress : NewGame {};

TEST_F(Progress, theNextPlayerOnTheDeviceBeginsWithNothingOfTheLast) {
    player.setClearStory(1, true, true);
    player.unfinishedStory = 1;
    player.winningStreakCount = player.catAssistPuzzleRate = player.challengeCurrentTurn = 3;
    // Taking on "7", and then "7" once more, keeps what was played. The change to "8" is what
    // clears it.
    for (const char* again : {"7", "7"}) {
        player.setUser(again);
        EXPECT_TRUE(player.getUnfinishedStory() == 1 && player.winningStreakCount == 3);
    }
    player.setUser("8");
    // -1 means that no story is unfinished.
    EXPECT_EQ(player.getUnfinishedStory(), -1);
    EXPECT_EQ(player.winningStreakCount + player.catAssistPuzzleRate + player.challengeCurrentTurn, 0);
}

TEST_F(Progress, oneStoryOpensTheNext) {
    EXPECT_EQ(player.getOpenedStoryIndexList(-1, false), std::vector{1}) << "the first chapter begins by itself";
    // The last argument decides whether the following stories are opened as well. Without it 3
    // appears but 2 doesn't.
    player.setClearStory(1, true, false);
    EXPECT_EQ(player.getOpenedStoryIndexList(1001, false), (std::vector{3, 1})) << "the rule for earlier ones alone";
    player.setClearStory(1, true, true);
    // Emptied so that the next check shows what clearing story 2 alone adds.
    player.unsent = {};
    player.setClearStory(2, true, true);
    EXPECT_EQ(player.unsent.stories, (std::set{2, 3, 4})) << "the server is told again what is open already";
    // With `true` the list leaves out what is cleared: 1 and 2 are gone, 3 and 4 still wait.
    EXPECT_EQ(player.getOpenedStoryIndexList(1001, true), (std::vector{3, 4}));
    EXPECT_FALSE(player.isClearedChapterByIndex(1001));
    player.setClearStory(3, true, true);
    player.setClearStory(4, true, true);
    // A chapter counts as cleared once all its stories are. An unknown one such as 7 never does,
    // although it has no story left open.
    EXPECT_TRUE(player.isClearedChapterByIndex(1001) && !player.isClearedChapterByIndex(7));
    bool opened = false;
    player.setClearChapter(1001, true, true, opened);
    EXPECT_TRUE(opened && player.isOpenedStory(5) && player.getCurrentProgressChapter() == 1002);
    // `opened` is still true from the call before, so the method has to write false itself when no
    // further chapter opens.
    player.setClearChapter(1002, true, true, opened);
    EXPECT_FALSE(opened);
    // The chapter becomes the current one even though it is being closed.
    player.setOpenChapter(1001, false, true);
    EXPECT_TRUE(player.getCurrentProgressChapter() == 1001 && !player.isOpenedChapter(1001));
    // A global limit that cuts the list of chapters after 1001. It goes back to -1, no limit,
    // before the test goes on.
    g_limits.lastChapter = 1001;
    EXPECT_TRUE(player.getChapterList(true, true) == std::vector{1001} && player.isOverLastChapter(1002));
    g_limits.lastChapter = -1;
    // This also takes back what lies beyond: 3 and 4 were cleared and no longer are.
    player.forceClearStoryTo(2);
    EXPECT_EQ(player.getClearedStoryIndexList(-1), (std::vector{2, 1}));
}

TEST_F(Progress, heartsFillUpWithTime) {
    struct Case {
        int before, minutes, after;
    };
    // 95 minutes bring three hearts, so 1 becomes 4, but time fills up to 5 at most: 4 becomes 5,
    // and 7 stays 7. 29 minutes bring none, and a stamp 600 minutes in the future takes nothing
    // away.
    for (auto& want :
         {Case{1, 95, 4}, Case{4, 95, 5}, Case{5, 95, 5}, Case{7, 95, 7}, Case{1, 29, 1}, Case{1, -600, 1}}) {
        player.asset.setValue(heart, want.before);
        player.lastReceivedHeartTime = getHNTimeStamp();
        // Moves the stamp into the past instead of moving the clock; 95 minutes are 5,700,000
        // milliseconds.
        player.lastReceivedHeartTime.clientPassMilliSec -= want.minutes * 60'000;
        network.update(0);
        EXPECT_EQ(player.asset.getValue(heart), want.after) << want.before << " and " << want.minutes << " minutes";
        // The stamp begins anew with each update except while a heart is still on its way, as
        // after 29 minutes. What is left over of the 95 minutes is not carried on.
        EXPECT_EQ(player.lastReceivedHeartTime.getPassSeconds(), want.minutes == 29 ? 29 * 60 : 0) << want.minutes;
    }
    player.asset.setValue(heart, 4);
    // A gift may go beyond 5, so 4 and 3 make 7. Once there are that many, a further one needs
    // `true`: 7 stays 7, then becomes 8, and taking 2 leaves 6.
    player.addHearts(3, false);
    EXPECT_EQ(player.asset.getValue(heart), 7);
    player.addHearts(1, false);
    EXPECT_EQ(player.asset.getValue(heart), 7);
    player.addHearts(1, true);
    player.addHearts(-2, false);
    EXPECT_EQ(player.asset.getValue(heart), 6);
    // Taking more than there is ends at 0, and without a heart no puzzle can start.
    player.addHearts(-9, false);
    EXPECT_TRUE(player.asset.getValue(heart) == 0 && !player.isCanStartPuzzle());
}

TEST_F(Progress, aServerIsAskedForHeartsOnlyOnce) {
    IS_SINGLE_MODE = false;
    player.asset.setValue(heart, 1);
    sent.clear();
    // Half a second passes in five updates, and the request goes out once, because its answer is
    // still due.
    for (int i = 0; i < 5; ++i)
        timers.update(0.1f);
    EXPECT_EQ(sent, std::vector<std::string>{R"(20 {"action":"check_hearts"})"});
    // The answer sets the wait before the next request: after 0.1 of 0.15 seconds nothing goes
    // out, after 0.2 the second one does.
    timers.heartCheckAnswered(0.15f);
    timers.update(0.1f);
    EXPECT_EQ(sent.size(), 1u);
    timers.update(0.1f);
    EXPECT_EQ(sent.size(), 2u);
    // Without an answer the request is repeated after about five seconds: not at 4.9, but at 5.1.
    timers.update(4.9f);
    EXPECT_EQ(sent.size(), 2u);
    timers.update(0.2f);
    EXPECT_EQ(sent.size(), 3u) << "no answer came";
}

TEST_F(Progress, datesRunOnAndStampsMeasure) {
    // The third number is the day of the year counted from 0, so 31 December 2023 is 364. The 3661
    // seconds are 1:01:01 and carry through every field up to the year.
    vqDateData date{2023, 12, 364, 31, 23, 59, 30};
    date.addSeconds(3661);
    EXPECT_TRUE(date.year == 2024 && date.month == 1 && date.day == 1 && date.hour == 1 && date.minute == 0 &&
                date.sec == 31);
    for (int year : {2023, 2024}) {
        vqDateData february{year, 2, 58, 28, 0, 0, 0};
        february.addSeconds(86400);
        EXPECT_EQ(february.day, year == 2024 ? 29 : 1);
    }
    IS_SINGLE_MODE = false;
    initHNDateData(10'000'000, "2024-3-5-64-10-0-30");
    vqHNTimeStamp stamp{4'000'000, 0, {2024, 3, 63, 4, 23, 0, 0}};
    pilot.steps(300);
    // 10,000,000 less 4,000,000 milliseconds are 6000 seconds, and the 300 steps add five.
    EXPECT_EQ(stamp.getPassSeconds(), 6005);
    // Counts from the midnight at which the stamp's day began: all of 4 March, and 10:00:30 of 5
    // March, which is 36030 seconds.
    EXPECT_EQ(stamp.getPassSecondsAfterUTC0(), 86400 + 36030);
    // A stamp that was never set answers -1, so callers have to tell it from a real duration.
    EXPECT_EQ(vqHNTimeStamp().getPassSeconds(), -1);
    EXPECT_FALSE(getCurrentDateByString("2024-3-5"));
    stamp.dateData.year = -1;
    // Without a valid date the gap counts as the longest possible one.
    EXPECT_EQ(stamp.getPassSecondsAfterUTC0(), INT32_MAX);
}

TEST(Dates, countDaysAndGaps) {
    // Sunday is 0, so Monday, 1 January 2024, is 1.
    EXPECT_EQ(getDayOfWeek(2024, 1, 1), 1);
    EXPECT_EQ(getDayOfWeek(2023, 12, 31), 0);
    const vqDateData eve{2023, 12, 364, 31, 23, 59, 30}, morning{2024, 1, 0, 1, 1, 0, 31};
    EXPECT_EQ(morning.getSecondsGap(eve), 3661);
    EXPECT_EQ(morning.getSecondsGap({}), -1);
    // The 3,661,900 milliseconds are cut to 3661 seconds; rounding would give 32.
    EXPECT_EQ((vqHNTimeStamp{0, 3'661'900, eve}.getRealDateData().makeJsonValue()["sec"].real()), 31);
}

TEST_F(Progress, unitsAndProductsKeepTheirPlaces) {
    for (int64_t unit : {11, 12, 13, 14})
        player.equipUnit(unit, -1);
    // Makes a gap where 13 stood. Taking 11 away must close both holes, so 12 and 14 move to the
    // front.
    player.equippedDefenseUnit[2] = -1;
    EXPECT_TRUE(player.unequpeUnit(11) && !player.unequpeUnit(99));
    EXPECT_EQ(std::vector(player.equippedDefenseUnit.begin(), player.equippedDefenseUnit.begin() + 4),
              (std::vector<int64_t>{12, 14, -1, -1}));
    EXPECT_FALSE(player.equipUnit(5, 32));

    write("product", "index,name,sell_price,produce_time_sec\nBEGIN\n10,a,150,10\nEND\n");
    tables.init();
    auto employee = player.addGameProgressDataInventory(std::make_unique<vqGameProgressDataEmployee>(), -1, false);
    auto made = std::make_unique<vqGameProgressDataProduct>();
    // The inventory takes over the object, but it stays where it is, so this pointer remains
    // usable below.
    auto* product = made.get();
    product->itemDataIndex = 10;
    product->produceType = vqGameProgressDataProduct::Making;
    player.lastInventoryUniqueIndex = INT64_MAX - 1; // the numbers begin anew, and the first one is taken
    EXPECT_EQ(player.addGameProgressDataInventory(std::move(made), -1, false), employee + 1);
    product->startProduce(3, std::vector{employee});
    EXPECT_TRUE(player.getGameProgressData(employee)->isInAction());
    // Three pieces of 10 seconds need 30, so 33 are enough to complete them in one update.
    product->timeForUpdate -= 33'000; // the game was closed for a while
    player.updateGameProgressData();
    EXPECT_TRUE(product->isProduceCompleted() && product->isNewMark() && product->produceTime == 3);
    // Gathering moves the goods to a separate entry that is selling, and frees the employee.
    product->gatherProduct(true);
    auto* shelf = player.getGameProgressDataProduct(10, vqGameProgressDataProduct::Selling);
    ASSERT_TRUE(shelf);
    EXPECT_TRUE(shelf->stockSize == 3 && !player.getGameProgressData(employee)->isInAction());
    // Four pieces at 150 bring the 600 coins checked below.
    shelf->producedProductSize = 4;
    auto coins = save.getAsset(2);
    shelf->gatherProduct(false);
    EXPECT_TRUE(save.getAsset(2) == coins + 600 && shelf->stockSize == 0 && player.getProductSellCount(10) == 4);
}

TEST_F(Progress, whatIsNewIsMarkedUntilItWasSeen) {
    write("collection", "index,type,id\nBEGIN\n1,building,hall\n2,character,7\n3,loading,1\nEND\n");
    write("deco", "index,building_set_id,opened_episode,set_id\nBEGIN\n4,hall,0,1\n5,hall,0,1\n6,shed,0,1\nEND\n");
    tables.init();
    // 4 and 5 belong to the set `hall`, which is entry 1 of the collection. 6 belongs to `shed`,
    // which no entry has, so it leaves no mark.
    for (int deco : {4, 5, 6})
        player.addOpenedBuildginIndexForNew(deco);
    EXPECT_EQ(player.newItems[1], (std::vector{4, 5}));
    player.setSeeCollectionNew(1, 1);
    EXPECT_EQ(player.newItems[1], std::vector{5});
    player.setOpenNpc(7, true);
    player.addOpenedWebtoonLoadingIndexForNew(3);
    EXPECT_TRUE(player.isExistCoolectionForNew(0, 2) && player.isExistCoolectionForNew(3, 3) &&
                !player.isExistCoolectionForNew(2));
    player.setSeeCollectionNew(-1, -1);
    EXPECT_FALSE(player.isExistCollectionForNew());
}

TEST_F(Progress, listsOfTheServerTakeThePlaceOfTheOldOnes) {
    write("game_event",
          "index,event_sort_order,spawn_by_server,clear_condition\nBEGIN\n3,1,1,0\n5,2,1,0\n8,9,1,0\nEND\n");
    write("shop_ad", "index,timelimit_hour,ad_limit_num_day,spawn_condition1\nBEGIN\n604,1,1,0\nEND\n");
    tables.init();
    auto json = [](const char* text) { return *canvas::Json::parse(text); };
    player.initGameEventData(json(R"([{"event_index":3},{"event_index":5}])"));
    // 3 drops out of the second list below and loses its place. 9 is in neither list and keeps it.
    // 8 is new there and still waits to be shown.
    for (int event : {3, 5, 9})
        player.setShowGameEventInMain(event);
    player.initGameEventData(
        json(R"([{"event_index":5,"expire_seconds":59.75,"is_got_reward":true},{"event_index":8}])"));
    EXPECT_EQ(player.showGameEventInMainList, (std::vector{5, 9}));
    EXPECT_EQ(player.getLastNeedShowGameEventInMain(), 8);
    EXPECT_TRUE(player.getGameEventData(5).isGotReward);
    EXPECT_NEAR(player.getGameEventData(5).expireSeconds, 59, 1);

    // Stage 4 comes twice, and the second entry doesn't undo the clearing of the first. Stage 5
    // has `true` where a number is read, which doesn't count as cleared.
    player.initStageData(
        json(R"([{"stage":4,"isClear":1,"star":2},{"stage":4,"star":1},{"stage":5,"isClear":true,"star":1}])"));
    EXPECT_TRUE(player.stageClearDataMap.at(4).isClear && !player.stageClearDataMap.at(5).isClear);
    player.initDailyQuestProgressData(json(R"([{"inventory":4,"is_received_reward":1},{"inventory":9}])"));
    EXPECT_EQ(player.getClearedDailyQuestCount(), 1);
    player.initShopData(json(R"([{"shop_index":604,"expire_seconds":3}])"));
    // Five seconds on, the offer that had three left has run out.
    pilot.setClock(canvas::app::nowMs() + 5'000);
    EXPECT_TRUE(player.isExistExpiredShop());

    logger.setLogLevel(vqLogger::Debug);
    player.getAdWatchDataRef().initFromJsonValue(json(R"({"all_watch_count":59})"));
    EXPECT_NE(log.find("adwatch30"), log.npos);
    EXPECT_TRUE(player.getAdWatchData().isCanSeeAd(604));
    // The table allows one view a day, so this one uses it up. Number 1 isn't in the table and
    // can't be seen at all.
    player.getAdWatchDataRef().addAdWatchCount(604);
    EXPECT_TRUE(!player.getAdWatchData().isCanSeeAd(604) && !player.getAdWatchData().isCanSeeAd(1));

    std::string counts = "[1";
    // Makes 127 numbers in all, which is too short a list and is refused. The three added below
    // fill the places 127 to 129, so 127 reads 2.
    for (int i = 1; i < 127; ++i)
        counts += ",1";
    auto& counters = player.getDailyQuestStaticsRef();
    EXPECT_FALSE(counters.initFromJsonValueForQuest(json((counts + "]").c_str())));
    EXPECT_TRUE(counters.initFromJsonValueForQuest(json((counts + ",2,3,4]").c_str())));
    EXPECT_EQ(counters.getQuestCount(127), 2);
    player.setClearStory(1, true, false);
    // A cleared story counts for achievements under this number, but not for the daily quests.
    EXPECT_TRUE(counters.getQuestCount(1002) == 0 && counters.getAchievementCount(1002) == 1);
    // An empty text is a valid answer and sets the daily counts back to 0.
    EXPECT_TRUE(counters.initFromJsonValueForQuest("") && counters.getQuestCount(127) == 0);
}
}
