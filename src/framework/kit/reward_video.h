#pragma once
#include "canvas/node.h"
#include "gamedata/ad_slots.h"
#include "gamedata/quest_count.h"
#include "platform/ads.h"
#include "platform/analytics.h"

namespace framework {

void loadVideoIfNoneIsReady(); // where one is about to be offered

struct VideoOffer {
    int place = 0; // of ad_slots.h; 0: nobody counts it
    enum { Tapped, Started, Earned } countsWhen = Earned;
    QuestCount quest = QUEST_COUNT_NONE;       // grows beside QUEST_COUNT_AD_WATCHED
    std::optional<platform::AdOffer> report{}; // that it started, and how it ended
    bool paysWithoutVideo = false;             // none is ready, and that isn't the player's fault
    bool isAroundStage = false;                // a season ticket brings the reward at once
};
bool areStagesWithoutVideos(); // the player has such a ticket

// A video that is watched for a reward: shown, counted, reported, and followed by the loading of the next.
class RewardVideo final : public vqAdxListener {
public:
    using Ended = std::function<void(bool earned)>;

    // When none is needed or ready the player is told so above the window: false. He then has the reward without it, or
    // nothing happened at all and `ended` isn't called.
    bool show(canvas::Node& window, const VideoOffer&, Ended ended);
    bool isRunning() const { return bool(m_ended) || m_isTelling; }

private:
    void OnAdxRewardVideoCompleted(const std::string&, double) override { m_isWatched = true; }
    void OnAdxRewardVideoClosed() override;
    void waitForIt(canvas::Node& window);
    void tellThatNoneIsReady(canvas::Node& window);
    void tellBefore(canvas::Node& window, const char* text, canvas::Task then);
    void earn(); // by a video, or by the ticket that spares it
    void pay();

    VideoOffer m_offer;
    Ended m_ended;
    std::shared_ptr<int> m_showing; // whoever waits for this video holds it weakly
    bool m_isWatched = false, m_isTelling = false;
};
}
