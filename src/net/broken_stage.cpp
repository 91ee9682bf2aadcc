#include "net/broken_stage.h"
#include "net/trade.h"

using canvas::Json;

namespace net {
namespace {
bool endsStage(const KeptRequest& one) {
    return one.request == Request::StageLog && one.parameters["action"].text() != "start_stage";
}

Json takenBy(const KeptRequest& one) { // null: nothing for a stage, or for a challenge, whose run keeps what it brought
    const std::string action = one.parameters["action"].text();
    if (one.parameters["event_index"].number() > 0)
        return {};
    if (one.request == Request::AssetChange && (action == itemUsed || action == movesBought))
        return one.parameters["asset"];
    if (one.request == Request::StageLog && one.parameters["use_heart"].flag())
        return amountOf(vqGameResourceData::Heart, 1).makeJsonValue();
    return {};
}
}

std::vector<KeptRequest> refundsFor(const std::vector<KeptRequest>& unanswered) {
    const auto lastEnd = std::ranges::find_if(unanswered.rbegin(), unanswered.rend(), endsStage).base();
    std::vector<KeptRequest> refunds;
    for (const KeptRequest& one : std::ranges::subrange(lastEnd, unanswered.end())) {
        const Json taken = takenBy(one);
        const std::string id = one.id + "-back";
        if (!taken.isArray() || std::ranges::count(unanswered, id, &KeptRequest::id))
            continue;
        Json parameters = action("stage_lost").set("asset", taken).set("is_use", false);
        parameters.set(timeOfRequest, one.parameters[timeOfRequest]); // later, a heart would come back twice
        refunds.push_back({one.userId, id, Request::AssetChange, parameters});
    }
    return refunds;
}
}
