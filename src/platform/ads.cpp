#include "platform/ads.h"
#include "platform/back_end.h"
#include "progress/save.h"

using platform::Ads;

namespace {
vqAdxListener*& g_adxListener = platform::listening<vqAdxListener>;

Ads& ads() { return engine::Device::the().ads(); }
bool areAllowed() { return !vqSave::the().isShowDebug(vqSave::NoAds); }
bool canShow(Ads::Kind kind) { return areAllowed() && ads().canShow(kind, ""); }

void show(Ads::Kind kind, vqAdxListener* listener) {
    g_adxListener = listener;
    if (areAllowed())
        ads().show(kind, "");
}
}

void vqAdx_showRewardBanner(vqAdxListener* listener) { show(Ads::RewardVideo, listener); }
bool vqAdx_isCanShowRewardBanner() { return canShow(Ads::RewardVideo); }
void vqAdx_rewardLoadRequest() { ads().load(Ads::RewardVideo, ""); }

void vqAdx_showInterstitial(vqAdxListener* listener) { show(Ads::Interstitial, listener); }
bool vqAdx_isCanShowInterstitial() { return canShow(Ads::Interstitial); }
void vqAdx_interstitialLoadRequest() { ads().load(Ads::Interstitial, ""); }

void vqAdx_initListener(vqAdxListener* listener) {
    if (g_adxListener == listener)
        g_adxListener = nullptr;
}
