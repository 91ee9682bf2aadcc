#pragma once
#include "platform/ads.h"

namespace platform {

void loadVideoIfNoneIsReady(); // where one is about to be offered

// A reward video, from its start until it has closed; then the next one is loaded.
class Video final : public vqAdxListener {
public:
    using Closed = std::function<void(bool watched)>;
    bool show(Closed closed); // false: none is ready, and one is asked for
    bool isRunning() const { return bool(m_closed); }

private:
    void OnAdxRewardVideoCompleted(const std::string&, double) override { m_watched = true; }
    void OnAdxRewardVideoClosed() override;
    bool m_watched = false;
    Closed m_closed;
};
}
