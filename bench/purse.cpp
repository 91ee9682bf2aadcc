// How a player's hearts and coins come and go, day by day. Boards, server, sheets and bookings are the game's own; only
// its screens are left out. He plays longer on two days of each week, and spends what he can well afford.
//     bench-purse [--sees MOVES] [--days N] [--eager TIMES] [--seed N]
// An average player sees 10 moves, which is the default, and a beginner 4. An eager one plays so many times as much.
#include "app/running_game.h"
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "devtools/server_player.h"
#include "gamedata/quests.h"
#include "gamedata/rewards.h"
#include "gamedata/shop.h"
#include "gamedata/stages.h"
#include "gamedata/stories.h"
#include "maps/map_files.h"
#include "net/broken_stage.h"
#include "net/requests.h"
#include "net/server_news.h"
#include "net/trade.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/board/player/player.h"
#include "puzzle/flow/clear/rewards.h"
#include "puzzle/flow/entry_fee.h"
#include "puzzle/flow/luggage.h"
#include "puzzle/flow/out_of_moves.h"
#include "puzzle/flow/stage_events.h"
#include "puzzle/flow/stage_progress_puzzle.h"
#include "puzzle/start/items.h"
#include "shop/fortune/fortune.h"
#include "shop/rewards/grants.h"
#include <filesystem>

using Assets = vqGameResourceData;
using canvas::Json;
using net::Request;

namespace {
constexpr int64_t msPerMinute = 60'000, msPerHour = 60 * msPerMinute, msPerDay = 24 * msPerHour;
constexpr struct {
    int hour; // after the day has begun
    int games, gamesOnFreeDay;
} sittings[] = {{8, 1, 3}, {13, 2, 3}, {20, 3, 14}};
constexpr int minutesOfAGame = 3;

struct Habits {
    int sight = 10, days = 28, eagerness = 1, seed = 1;
};

int64_t coins() { return player().asset.getValue(Assets::Coin); }
int64_t hearts() { return player().asset.getValue(Assets::Heart); }

void hearAnswers() {
    player().sendGameDataToServer();
    while (vqNetwork::the().isWaiting())
        canvas::awaitReplies(10'000);
}

void ask(Request request, const Json& parameters) {
    vqNetwork::the().connect(request, parameters);
    hearAnswers();
}

void count(int kind, int amount = 1) { player().getDailyQuestStaticsRef().addQuestCount(kind, amount); }

class Life {
public:
    explicit Life(const Habits& habits, canvas::Pilot& pilot)
        : m_habits(habits)
        , m_pilot(pilot)
        , m_begin((canvas::app::nowMs() / msPerDay + 1) * msPerDay + net::DAILY_REWARD_RESET_GMT_HOUR * msPerHour) {}

    void live() {
        std::printf("day  level  games  won  hearts: least, most, games without  waited  "
                    "bought: hearts, moves, items, outfits  coins: earned, spent, left\n");
        int day = 0;
        while (day < m_habits.days && vqGameDataStageManager::the().getCommonGameDataByIndex(player().currentStage))
            liveDay(day++);
        std::printf("\nin %2d days %26s %8s\n", day, "coins", "hearts");
        for (const auto& [deed, sum] : m_sums)
            std::printf("  %-34s %+8lld %+8lld\n", deed.c_str(), (long long)sum.coins, (long long)sum.hearts);
    }

private:
    struct Sum {
        int64_t coins = 0, hearts = 0;
    };
    struct Day {
        int games = 0, won = 0, gamesWithoutHeart = 0, waited = 0, heartsBought = 0, movesBought = 0, itemsBought = 0,
            outfitsBought = 0;
        int64_t leastHearts = 99, mostHearts = 0, earned = 0, spent = 0;
    };

    void liveDay(int day) {
        m_day = {};
        const int64_t weekday = (m_begin / msPerDay + 1 + day) % 7; // from a Thursday, as the server counts
        const bool isFree = weekday == 2 || weekday == 3;
        for (const auto& sitting : sittings) {
            m_pilot.setClock(m_begin + day * msPerDay + sitting.hour * msPerHour);
            if (!devtools::ServerPlayer().login())
                throw std::runtime_error("the server doesn't answer");
            hearAnswers();
            lookAfterTown();
            play(m_habits.eagerness * (isFree ? sitting.gamesOnFreeDay : sitting.games));
            lookAfterTown();
        }
        dress();
        std::printf("%3d  %5d  %5d  %3d  %13lld %5lld %14d  %6d  %14d %6d %6d %8d  %13lld %6lld %5lld\n", day + 1,
                    player().currentStage - stages::base, m_day.games, m_day.won, (long long)m_day.leastHearts,
                    (long long)m_day.mostHearts, m_day.gamesWithoutHeart, m_day.waited, m_day.heartsBought,
                    m_day.movesBought, m_day.itemsBought, m_day.outfitsBought, (long long)m_day.earned,
                    (long long)m_day.spent, (long long)coins());
        std::fflush(stdout);
    }

    // What it brings and costs is booked under that name.
    void book(const std::string& name, const canvas::Task& deed) {
        const int64_t coinsBefore = coins(), heartsBefore = hearts();
        deed();
        hearAnswers();
        const int64_t more = coins() - coinsBefore;
        m_sums[name].coins += more;
        m_sums[name].hearts += hearts() - heartsBefore;
        (more > 0 ? m_day.earned : m_day.spent) += std::abs(more);
        m_day.mostHearts = std::max(m_day.mostHearts, hearts());
    }

    // --- the town ---

    void lookAfterTown() {
        book("gifts", [] { takeGifts(); });
        book("fortune", [] { drawFortune(); });
        book("free coins", [] { takeFreeCoins(); });
        book("rents", [] { collectRents(); });
        book("stories", [] { listenToStories(); });
        book("achievements", [] { claimAchievements(); });
        book("quests", [] { claimQuests(); });
    }

    static void takeGifts() {
        ask(Request::GiftList, Json::object());
        Json keys = Json::array();
        for (const vqGiftData& gift : g_news.giftList)
            keys.push(gift.db_key);
        if (!keys.items().empty())
            ask(Request::ReceiveGifts, Json::object().set("received_key_list", keys));
        g_news.giftList.clear();
    }

    static void drawFortune() {
        const auto fortune = shop::hasDrawnToday() ? std::nullopt : shop::drawFortune(1);
        if (!fortune)
            return;
        ask(Request::DailyReward, net::action("receive")
                                      .set("daily_reward_index", fortune->sign)
                                      .set("received_reward_order", fortune->order)
                                      .set("reward_index", fortune->reward));
        shop::recordFortune(*fortune);
    }

    static void takeFreeCoins() {
        for (const int row : {int(ad::ShopFreeCoins), int(ad::FirstProduct)})
            if (player().getAdWatchData().isCanSeeAd(row)) {
                player().getAdWatchDataRef().addAdWatchCount(row);
                shop::claimRewards(vqGameDataShopManager::the().getCommonGameDataByIndex(row)->rewardIndex, "");
                count(row == ad::ShopFreeCoins ? QUEST_COUNT_SHOP_FREE_CARD : -1);
            }
    }

    static void collectRents() {
        g_news.buildingReward = {};
        ask(Request::BuildingRewards, net::action("get_reward_all").set("reward_index_list", Json::array()));
        count(QUEST_COUNT_BUILDING_COINS, int(g_news.buildingReward.getValue(Assets::Coin)));
    }

    static void listenToStories() {
        vqGameProgressData& he = player();
        for (bool goesOn = true; goesOn;) {
            goesOn = false;
            for (const int story : he.getCurrentOpenedStoryIndexList())
                goesOn |=
                    net::trade({.price = vqGameDataStoryManager::the().getCommonGameDataByIndex(story)->requireStar,
                                .reason = "story",
                                .handOver = [&] { he.setClearStory(story, true, true); }});
            const int chapter = he.getCurrentProgressChapter();
            if (bool openedNext = false; he.isClearedChapterByIndex(chapter) && !he.isClearedChapter(chapter)) {
                he.setClearChapter(chapter, true, true, openedNext);
                shop::claimRewards(vqGameDataChapterManager::the().getCommonGameDataByIndex(chapter)->rewardIndexList,
                                   "chapter_clear");
                goesOn = openedNext;
            }
        }
    }

    static void claimAchievements() {
        for (const vqGameDataAchievement& one : vqGameDataAchievementManager::the())
            if (one.isOpenedAchiement() && one.isCompletedAchievement() && !one.isRewardReceived()) {
                player().setReceiveRewardAchievement(one.index, true);
                hearAnswers();
                shop::claimRewards(
                    vqGameDataQuestManager::the().getCommonGameDataByIndex(one.questIndex)->rewardIndexList,
                    "achievement");
            }
    }

    static void claimQuests() {
        for (int slot = 0; slot < vqGameProgressData::dailyQuests; ++slot) { // the last one counts the others
            vqDailyQuestDataProgress& quest = player().dailyQuestProgress[size_t(slot)];
            if (!quest.isCompleted() || quest.isReceivedReward)
                continue;
            quest.isReceivedReward = true;
            shop::claimRewards(quest.getDataQuest()->rewardIndexList, "daily_quest", shop::Goal{"inventory", slot});
            ask(Request::Quests, net::action("get_reward").set("inventory", slot));
        }
    }

    void dress() { // whatever he can well afford, the cheapest first
        auto offers = vqGameDataShopManager::the().getGameDataShopListSkin();
        std::erase_if(offers, [](const vqGameDataShop* one) {
            return player().isPurchasedSkin(one->characterIndex, one->skinId) ||
                   !player().isClearedStageByStageOrder(one->spawnCondition1);
        });
        std::ranges::sort(offers, {}, [](auto* one) { return one->priceCoin.getValue(Assets::Coin); });
        if (offers.empty() || !canWellAfford(offers[0]->priceCoin.getValue(Assets::Coin)))
            return;
        book("outfits", [&] {
            const auto handOver = [&] { player().setPurchasedShopItem(offers[0]->index, true); };
            net::trade({.price = offers[0]->priceCoin, .reason = "buy_skin", .handOver = handOver});
        });
        ++m_day.outfitsBought;
    }

    // --- the stages ---

    void play(int games) {
        for (int game = 0; game < games; ++game) {
            vqBuffManager::the().init(); // some may have ended
            ask(Request::ServerCheck, net::action("check_hearts"));
            if (!player().isCanStartPuzzle() && !findHearts()) {
                ++m_day.waited;
                return;
            }
            playStage();
            m_pilot.setClock(canvas::app::nowMs() + minutesOfAGame * msPerMinute);
        }
    }

    bool findHearts() {
        if (player().getAdWatchData().getAdWatchCount(ad::Hearts) < 1 &&
            player().getAdWatchData().isCanSeeAd(ad::Hearts)) {
            book("heart for a video", [] {
                player().getAdWatchDataRef().addAdWatchCount(ad::Hearts);
                net::trade({.goods = net::amountOf(Assets::Heart, 1), .reason = "add_hearts_ads"});
            });
            return true;
        }
        const Assets price = player().getAssetForPurchaseHeart(g_limits.maxHearts);
        if (!canWellAfford(price.getValue(Assets::Coin)))
            return false;
        book("bought hearts", [&] {
            net::trade({.price = price,
                        .goods = net::amountOf(Assets::Heart, g_limits.maxHearts),
                        .reason = "buy_hearts",
                        .isCountedByQuests = false});
        });
        ++m_day.heartsBought;
        return true;
    }

    static bool canWellAfford(int64_t price) { return coins() >= 2 * price; }

    void chooseItems(int stage) { // who fails twice takes what he has, or buys some
        player().puzzleStartFlags = {};
        if (player().getStageRetryCount(stage) < 2)
            return;
        for (const prestage::Item& item : prestage::items) {
            if (!item.isOpenOn(stage))
                continue;
            const puzzle::Deal deal{item, false};
            if (!item.owned() && deal.price() && canWellAfford(*deal.price()))
                book("bought items", [&] { m_day.itemsBought += deal.close(); });
            player().puzzleStartFlags[size_t(item.flag)] = item.owned() > 0;
        }
    }

    void playStage() {
        vqGame& game = vqGame::the();
        const int stage = player().currentStage;
        if (!vqGameDataStageManager::the().getCommonGameDataByIndex(stage))
            return;
        chooseItems(stage);
        game.startStage(stage);
        const auto rules = canvas::build<vqStageProgressPuzzle>();
        rules->initStage();
        const puzzle::Luggage luggage = puzzle::luggageFor(stage);
        const tiled::Map map =
            maps::openMap("puz_map/", game.getCurrentStageDataPuzzle()->stageFile + ".tmx").value().read();
        puzzle::Player board(map, rules->stage(), uint64_t(m_habits.seed * 10'000 + m_games++), false,
                             [](const std::string& line) { std::fprintf(stderr, "%s\n", line.c_str()); });
        board.start(luggage.specials);
        board.addMoves(luggage.moreMoves);

        puzzle::EntryFee fee(rules->stage(), luggage.moreMoves);
        book("stages", [&] {
            player().addStageRetryCount(stage);
            fee.takeNow();
        });
        m_day.leastHearts = std::min(m_day.leastHearts, hearts());
        m_day.gamesWithoutHeart += !fee.isHeartSpent();
        board.playToVerdict(m_habits.sight);
        buyMoves(board);
        for (const int what : board.counted())
            count(what);
        ++m_day.games;
        if (board.board().progress.isClear()) {
            fee.returnStreak();
            win(board, fee.isHeartSpent());
        } else
            player().winningStreakCount = 0;
        hearAnswers();
    }

    void buyMoves(puzzle::Player& board) {
        const puzzle::Progress& progress = board.board().progress;
        constexpr float nearly = 0.08f;
        const int price = puzzle::priceOfMoves(0);
        if (progress.isClear() || progress.shareLeft() > nearly || !canWellAfford(price))
            return;
        book("bought moves",
             [&] { net::trade({.price = net::amountOf(Assets::Coin, price), .reason = net::movesBought}); });
        ++m_day.movesBought;
        board.addMoves(5);
        board.playToVerdict(m_habits.sight);
    }

    void win(puzzle::Player& board, bool isHeartSpent) {
        const int level = vqGame::the().getCurrentStageData().stageOrder;
        ++m_day.won;
        ++player().winningStreakCount;
        book("stages", [&] {
            puzzle::applyClear(isHeartSpent);
            puzzle::Winnings winnings;
            winnings.generateCellBonus(vqGame::the().getCurrentStageIndex(), player().winningStreakCount);
            winnings.give(board.playBonus());
        });
        book("reward events", [&] {
            puzzle::EventReport report;
            report.send(level);
            hearAnswers();
        });
    }

    const Habits m_habits;
    canvas::Pilot& m_pilot;
    const int64_t m_begin;
    Day m_day;
    std::map<std::string, Sum> m_sums;
    int m_games = 0;
};

Habits readHabits(std::span<char*> words) {
    Habits habits;
    for (size_t i = 0; i + 1 < words.size(); i += 2) {
        const std::string_view word = words[i];
        const int number = std::atoi(words[i + 1]);
        (word == "--sees"    ? habits.sight
         : word == "--days"  ? habits.days
         : word == "--eager" ? habits.eagerness
                             : habits.seed) = number;
    }
    return habits;
}
}

int main(int argc, char** argv) {
    const Habits habits = readHabits({argv + 1, size_t(argc - 1)});
    canvas::Options options = canvas::Pilot::headless({1280, 720});
    options.package = std::filesystem::absolute("build/release/pack");
    options.seed = uint64_t(habits.seed);
    auto pilot = std::make_unique<canvas::Pilot>(nullptr, options);
    const app::RunningGame game(net::ServerChoice{});
    canvas::files::setSearchPaths({"res/"});
    vqGame::the().init();
    Life(habits, *pilot).live();
    pilot.reset(); // what it still holds needs the game
}
