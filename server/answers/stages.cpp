// The game plays and judges; here is only written down how it went.
#include "framework/challenge.h"
#include "progress/records.h"
#include "server/answers/assets.h"
#include "server/answers/challenge.h"
#include "server/answers/game_events.h"
#include "server/feature.h"

namespace server {
namespace {
void changeRecord(Call& call, const auto& change) {
    const int stage = call.params.number("stage_index");
    if (stage == -1)
        return;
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
    Json& account = call.player.at("account");
    const int next = params.number("next_stage_index"); // the last stage has none
    const bool isByHand = params.number("stage_index") == -1;
    if (next > 0 && (isByHand || next > account["current_stage"].number())) // a win may be heard of late
        account.set("current_stage", next);
    if (params.number("next_stage_index") == challengeOpensAt)
        tellEvents(call);
    tellAssets(call);
}

void tellStages(Call& call) { call.say(Command::Stages, Json().set("data_list", listOf(call.player["stages"]))); }

const Feature stages({{Request::StageLog, "start_stage", startStage},
                      {Request::StageLog, "fail_stage", tellAssets}, // the heart is gone already
                      {Request::StageLog, "clear_stage", clearStage}},
                     {.atLogin = tellStages});
}
}
