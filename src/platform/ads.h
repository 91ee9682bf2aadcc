// Reward videos and interstitials. Tests and scripts choose the outcome with the setting `ads`.
#pragma once
#include "platform/listener.h"

// Hears on the game thread, never inside a call of its own. A watched video is completed and then closed; one that was
// left is only closed. A listener that ends hears nothing more, and needs to do nothing for that.
class vqAdxListener : public platform::Listener<vqAdxListener> {
public:
    virtual void OnAdxRewardVideoCompleted(const std::string& rewardName, double amount) = 0;
    virtual void OnAdxRewardVideoClosed() = 0;
    virtual void OnAdxInterstitialClosed() {} // twice: when it comes, and when it goes

protected:
    ~vqAdxListener() = default;
};

// A show makes its listener the only one. With the debug switch NoAds nothing can be shown.
void vqAdx_showRewardBanner(vqAdxListener*);
bool vqAdx_isCanShowRewardBanner();
void vqAdx_rewardLoadRequest();
inline bool g_isAdOpen = false; // above the game, which goes on; behind a phone's ad it stands still

void vqAdx_showInterstitial(vqAdxListener*);
bool vqAdx_isCanShowInterstitial();
void vqAdx_interstitialLoadRequest();

void vqAdx_initListener(vqAdxListener*); // this one hears no more; another one stays
