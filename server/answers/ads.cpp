// How many videos a player has watched: today at each place that has a limit, and ever.
#include "progress/ad_watch.h"
#include "server/feature.h"

namespace server {
namespace {
constexpr const char* totals[] = {"all_watch_count", "promotion_see_cnt"};

void add(Json& count, int more) { count = checkedSum(count.number(), more); }

void tellCounts(Call& call) {
    Json counts;
    for (const int ad : vqAdWatchData::counted)
        recordOf(counts, ad) = call.player["ads_today"][std::to_string(ad)].number();
    for (const char* total : totals)
        counts.set(total, call.player[total].number());
    call.say(Command::AdCounters, Json().set("data", counts));
}

void seeAd(Call& call) {
    const int ad = call.params.number("ad_index"), more = call.params.amount("add_count");
    if (std::ranges::count(vqAdWatchData::counted, ad) && Call::dayOf(call.madeAt()) == call.today())
        add(recordOf(call.player.at("ads_today"), ad), more);
    add(call.player.at("all_watch_count"), more);
    tellCounts(call);
}

void seePromotion(Call& call) {
    add(call.player.at("promotion_see_cnt"), 1);
    tellCounts(call);
}

void forgetPromotion(Call& call) {
    call.player.erase("promotion_see_cnt");
    tellCounts(call);
}

void beginAnew(Call& call) {
    call.player.erase("ads_today");
    tellCounts(call);
}

const Feature ads({{Request::AdCounters, "see_ad", seeAd},
                   {Request::AdCounters, "add_promotion_see_cnt", seePromotion},
                   {Request::TestReset, "reset_promotion", forgetPromotion, Answer::ForDevelopers}},
                  {.atLogin = tellCounts, .atNewDay = beginAnew});
}
}
