#include "collection/book.h"
#include "collection/window_collect_all_activate.h"
#include "net/server_news.h"
#include "shop/rewards/window_shop_purchase_result.h"

namespace {
using Page = Book::Page;
using Videos = vqWindowCollectAllActivate;

struct Town : Book {
    explicit Town(int videosSeen) {
        player().getDailyQuestStaticsRef().addUnsaved(QUEST_COUNT_AD_WATCHED, videosSeen);
        open();
        EXPECT_FALSE(hasButton(Page::CollectAll));
        player().buildRewardDataList = {{.buildingId = 12, .currentRewardCount = 3},
                                        {.buildingId = 13, .currentRewardCount = 0},
                                        {.buildingId = 40, .currentRewardCount = 1}};
        pilot.steps(60);
    }
    static int counted(int counter) { return player().getDailyQuestStatics().getQuestCount(counter); }
    bool hasAsked() const {
        return std::ranges::count(sent, R"(33 {"action":"get_reward_all","reward_index_list":[12,40]})");
    }
};

TEST(CollectAll, theFifthVideoStartsItAndOneThatIsLeftCountsNothing) {
    Town town(3);
    vqAdx_rewardLoadRequest();
    ASSERT_TRUE(town.pilot.press(Page::CollectAll));
    const auto video = [&](const char* outcome) {
        engine::settings::set("ads", outcome);
        town.pilot.steps(60);
        auto* window = find<Videos>();
        window->clickWatchAd();
        window->clickBackbutton();
        EXPECT_TRUE(find<Videos>()) << "it can't be closed during a video";
        town.pilot.steps(10);
    };
    EXPECT_TRUE(town.pilot.showing("3/5"));
    video("watch");
    video("leave");
    EXPECT_TRUE(town.pilot.showing("4/5"));
    EXPECT_FALSE(town.hasAsked());
    video("watch");
    EXPECT_FALSE(find<Videos>());
    EXPECT_TRUE(town.hasAsked());
}

TEST(CollectAll, showsAndCountsWhatCameAndNothingAfterAFailure) {
    Town town(5);
    const auto answer = [&](const std::string& entry) {
        ASSERT_TRUE(town.pilot.press(Page::CollectAll));
        town.pilot.steps(5);
        town.reply("[" + entry + "]");
        town.pilot.steps(5);
    };
    answer(R"({"cmd":33,"params":{"server_cmd":2024,"received_reward":[0,0,500]}})");
    EXPECT_TRUE(town.hasAsked());
    EXPECT_EQ(Town::counted(QUEST_COUNT_BUILDING_COINS), 500);
    ASSERT_TRUE(find<vqWindowShopPurchaseResult>());
    town.back();
    ASSERT_TRUE(town.pilot.until([] { return !find<vqWindowShopPurchaseResult>(); }));

    answer(R"({"cmd":33,"params":{"server_cmd":2000,"error_code":10007}})");
    EXPECT_FALSE(find<vqWindowShopPurchaseResult>());
    EXPECT_EQ(Town::counted(QUEST_COUNT_BUILDING_COINS), 500);
    EXPECT_TRUE(town.showsList());
}
}
