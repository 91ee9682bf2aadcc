/*
 * Runs a reward video: show() stores the callback and starts it, completion marks it as watched,
 * and closing reports that mark and requests the next video.
 */
#include "platform/video.h"

namespace platform {

void loadVideoIfNoneIsReady() {
    if (!vqAdx_isCanShowRewardBanner())
        vqAdx_rewardLoadRequest();
}

bool Video::show(Closed closed) {
    if (!vqAdx_isCanShowRewardBanner()) {
        vqAdx_rewardLoadRequest();
        return false;
    }
    m_watched = false;
    m_closed = std::move(closed);
    vqAdx_showRewardBanner(this);
    return true;
}

void Video::OnAdxRewardVideoClosed() {
    // Emptied before the call, so isRunning() is already false inside the callback and a second
    // close reports nothing.
    if (const Closed closed = std::exchange(m_closed, {}))
        closed(m_watched);
    vqAdx_rewardLoadRequest();
}
}
