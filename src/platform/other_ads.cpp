/*
 * Forwards each network's calls to the device's ads under a fixed kind, with an empty placement
 * for Unity and Admob. Functions that take a listener put it in the one place for its type, so a
 * new listener replaces the former and null clears it. The Tapjoy flag is separate from both.
 */
#include "platform/other_ads.h"
#include "platform/back_end.h"
#include <atomic>

using platform::Ads;
using platform::listening;

namespace {
// Atomic because it may be set on any thread and read on another without a lock.
std::atomic<bool> isTapjoyReady = false;
Ads& ads() { return engine::Device::the().ads(); }
}

void vqUnityAds_showAd() { ads().show(Ads::Unity, ""); }
bool vqUnityAds_isCanShowUnityAd() { return ads().canShow(Ads::Unity, ""); }

bool vqVungleAds_showAd(const std::string& placement, vqVungleAdsListener* listener) {
    // Registered before the ad starts, so that its events find the listener. It stays registered
    // even if show() returns false.
    listening<vqVungleAdsListener> = listener;
    return ads().show(Ads::Vungle, placement);
}
bool vqVungleAds_isCanShowAd(const std::string& placement) { return ads().canShow(Ads::Vungle, placement); }
bool vqVungleAds_loadAd(const std::string& placement) { return ads().load(Ads::Vungle, placement); }
bool vqVungleAds_isInitialized() { return ads().isVungleReady(); }

void vqAdmob_showAd() { ads().show(Ads::Admob, ""); }
bool vqAdmob_isCanShowAd() { return ads().canShow(Ads::Admob, ""); }
void vqAdmob_loadRequest() { ads().load(Ads::Admob, ""); }

void vqAdColony_showInterstitial(vqAdColonyListener* listener) { listening<vqAdColonyListener> = listener; }

bool vqTapjoy_showPlacement(const std::string&, vqTapjoyListener* listener) {
    listening<vqTapjoyListener> = listener;
    return false;
}
void vqTapjoy_setSDKInitSuccess(bool on) { isTapjoyReady = on; }
bool vqTapjoy_isSDKInited() { return isTapjoyReady; }
