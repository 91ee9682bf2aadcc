// Timed events. A reward event is the player's own and begins after a stage; a hot time is everybody's, by the
// calendar.
#include "server/answers/game_events.h"
#include "gamedata/quests.h"
#include "server/answers/challenge.h"
#include "server/answers/rewards.h"
#include "server/feature.h"

namespace server {
namespace {
struct HotTime {
    const vqGameDataEvent& row;
    int64_t begins, ends; // with its day at the latest
};

// Its row is its calendar: of every spawn_condition1 days, it begins with day spawn_condition2, counted from the first
// of the challenge. So who has cleared all stages has one to play.
std::optional<HotTime> hotTimeOn(int64_t firstDay, int64_t day) {
    const int64_t passed = std::max<int64_t>(day - firstDay, 0);
    const vqGameDataEvent* row = vqGameDataEventManager::the().first([&](const vqGameDataEvent& row) {
        return row.type == "event_go_1" && row.spawnByServer && row.spawnCondition1 > 0 &&
               passed % row.spawnCondition1 == row.spawnCondition2;
    });
    if (!row)
        return {};
    const int64_t begins = Call::beginOf(day);
    return HotTime{*row, begins, begins + std::min(row->eventLimitHour, 24) * msPerHour};
}

int64_t firstDay(const Call& call) { return Call::dayOf(seasonsBegan(call)); }

std::optional<HotTime> hotTime(const Call& call) {
    const std::optional<HotTime> todays = hotTimeOn(firstDay(call), call.today());
    return todays && call.now < todays->ends ? todays : std::nullopt;
}

// The main screen has room for one, so only the newest counts. It is over with its last box. One that began while the
// clock had lost its date begins anew when that is right again.
const vqGameDataEvent* rewardEvent(Call& call) {
    const Json& event = call.player["reward_event"];
    const auto* row = vqGameDataEventManager::the().getCommonGameDataByIndex(int(event["index"].number()));
    if (!row || event["boxes"].number() >= std::ssize(row->rewards))
        return nullptr;
    if (const int64_t lasts = row->eventLimitHour * msPerHour; call.hadLostDate(event["ends"].number() - lasts))
        call.player.at("reward_event").set("ends", call.now + lasts);
    return event["ends"].number() > call.madeAt() ? row : nullptr;
}

Json listed(const Call& call, const vqGameDataEvent& row, int64_t ends, const Json& event = {}) {
    return Json()
        .set("event_index", row.index)
        .set("expire_seconds", call.secondsUntil(ends))
        .set("event_progress", event["progress"].number())
        .set("reward_progress", event["boxes"].number());
}

void activate(Call& call) {
    const vqGameDataEvent& row = call.params.row("event_index", vqGameDataEventManager::the());
    if (row.spawnByServer)
        throw Refusal{"the game doesn't start that event"};
    if (Json& begun = recordOf(call.player.at("events_begun"), row.index); !begun.flag()) {
        begun = true;
        call.player.at("reward_event") =
            Json().set("index", row.index).set("ends", call.now + row.eventLimitHour * msPerHour);
    }
    tellEvents(call);
}

void payBoxes(Call& call, const vqGameDataEvent& row, int progress) {
    Json paid = Json::array();
    auto boxes = size_t(call.player["reward_event"]["boxes"].number());
    for (; boxes < row.rewards.size() && row.rewards[boxes].condition <= progress; ++boxes) {
        payRewards(call, row.rewards[boxes].rewards);
        for (const int reward : row.rewards[boxes].rewards)
            paid.push(reward);
    }
    call.player.at("reward_event").set("progress", progress).set("boxes", int(boxes));
    if (!paid.items().empty())
        call.say(Command::Reward,
                 Json().set("type", "game_event").set("data_index", row.index).set("reward_index_list", paid));
}

// A win that comes too late is no fault: the stage waits for this answer.
void addProgress(Call& call) {
    const int index = call.params.number("event_index"), more = call.params.amount("add_progress");
    if (const vqGameDataEvent* row = rewardEvent(call); row && row->index == index)
        payBoxes(call, *row, checkedSum(call.player["reward_event"]["progress"].number(), more));
    tellEvents(call);
}

void update(Call& call) {
    if (call.params.text("param") == "game_event")
        tellEvents(call);
}

void beginDay(Call& call) {
    if (!hotTime(call) || call.request == Request::Access) // a login tells it later, and it is news only once
        return;
    tellEvents(call);
    tellBuffs(call);
}

const Feature events({{Request::GameEvents, "activate", activate},
                      {Request::GameEvents, "add_progress", addProgress},
                      {Request::ActionUpdate, anyAction, update}},
                     {.atLogin = tellEvents, .atNewDay = beginDay});
}

void tellEvents(Call& call) {
    Json list = Json::array(), news;
    if (const std::optional<HotTime> now = hotTime(call)) {
        list.push(listed(call, now->row, now->ends));
        if (call.player["hot_time_told_on"].number() != call.today())
            news.set("current_activated_game_event", now->row.index);
        call.player.set("hot_time_told_on", call.today());
    }
    if (const vqGameDataEvent* row = rewardEvent(call)) {
        Json& event = call.player.at("reward_event");
        list.push(listed(call, *row, event["ends"].number(), event));
        if (!event.has("told"))
            news.set("current_activated_game_event", row->index);
        event.set("told", true);
    }
    listChallenge(call, list);
    call.say(Command::GameEvents, news.set("data_list", list));
}

std::optional<int64_t> hotTimeEnds(const Call& call) {
    const std::optional<HotTime> now = hotTime(call);
    return now ? std::optional(now->ends) : std::nullopt;
}

int64_t endWithoutHotTimes(const Call& call, int64_t begins, int64_t ends) {
    constexpr int mostDays = 1000; // in case that each day is one
    const int64_t first = firstDay(call);
    for (int64_t day = Call::dayOf(begins), last = day + mostDays; day < last && Call::beginOf(day) < ends; ++day)
        if (const std::optional<HotTime> hot = hotTimeOn(first, day); hot && hot->ends > begins)
            ends += hot->ends - std::max(hot->begins, begins);
    return ends;
}
}
