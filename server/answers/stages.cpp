// The game plays and judges; here is only written down how it went.
#include "gamedata/stages.h"
#include "framework/challenge.h"
#include "progress/records.h"
#include "server/answers/assets.h"
#include "server/answers/challenge.h"
#include "server/answers/game_events.h"
#include "server/feature.h"

namespace server {
namespace {
constexpr int none = -1; // a level that is set by hand is the clear of no stage

void changeRecord(Call& call, const auto& change) {
    if (call.params.number("stage_index") == none)
        return;
    const int stage = call.params.index("stage_index", vqGameDataStageManager::the());
    Json& kept = recordOf(call.player.at("stages"), stage);
    vqStageClearData record;
    record.initFromJsonValue(kept);
    record.stage = stage;
    change(record);
    kept = record.makeJsonValue();
}

void startStage(Call& call) {
    if (call.params.flag("use_heart"))
        takeAssets(call, oneHeart());
    if (call.params.number("event_index") != framework::Challenge::event)
        changeRecord(call, [](vqStageClearData& record) { ++record.retryCount; });
    tellAssets(call);
}

void reachStage(Call& call, int stage) {
    if (!vqGameDataStageManager::the().isOnTheWay(stage))
        throw Refusal{"no stage leads to " + std::to_string(stage)};
    Json& account = call.player.at("account");
    const bool isByHand = call.params.number("stage_index") == none;
    if (isByHand || stage > account["current_stage"].number()) // a win may be heard of late
        account.set("current_stage", stage);
    if (stage == challengeOpensAt)
        tellEvents(call);
}

void clearStage(Call& call) {
    const Fields& params = call.params;
    changeRecord(call, [&](vqStageClearData& record) {
        record.isClear = true;
        record.star = std::max(record.star, params.amount("star"));
        record.retryCount = 0;
    });
    giveAssets(call, params.assets("reward"));
    giveAssets(call, params.assets("bonus"));
    if (params.flag("add_heart"))
        giveAssets(call, oneHeart());
    if (const int next = params.number("next_stage_index"); next > 0)
        reachStage(call, next);
    tellAssets(call);
}

void tellStages(Call& call) { call.say(Command::Stages, Json().set("data_list", listOf(call.player["stages"]))); }

const Feature stages({{Request::StageLog, "start_stage", startStage},
                      {Request::StageLog, "fail_stage", tellAssets}, // the heart is gone already
                      {Request::StageLog, "clear_stage", clearStage}},
                     {.atLogin = tellStages});
}
}
