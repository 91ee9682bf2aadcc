// The ad networks that the phone's side wires in beside the game's own. The game shows nothing through them, and the
// desktop has none.
#pragma once
#include "platform/listener.h"

struct vqUnityAdsListener : platform::Listener<vqUnityAdsListener> {
    virtual void onVideoCompleted(const std::string& placement, bool flag) = 0;
};
void vqUnityAds_showAd();
bool vqUnityAds_isCanShowUnityAd();

struct vqVungleAdsListener : platform::Listener<vqVungleAdsListener> {
    virtual void onVideoCompleted(const std::string& placement, bool first, bool second) = 0;
    virtual void onAdStart(const std::string& placement) = 0;
};
bool vqVungleAds_showAd(const std::string& placement, vqVungleAdsListener*);
bool vqVungleAds_isCanShowAd(const std::string& placement);
bool vqVungleAds_loadAd(const std::string& placement);
bool vqVungleAds_isInitialized();

struct vqAdmobListener : platform::Listener<vqAdmobListener> {
    virtual void onVideoCompleted(const std::string& reward, double amount) = 0;
    virtual void onVideoClosed() = 0;
};
void vqAdmob_showAd();
bool vqAdmob_isCanShowAd();
void vqAdmob_loadRequest();

// These two are switched off on the game's side: they only name their listener.
struct vqAdColonyListener : platform::Listener<vqAdColonyListener> {
    virtual void onVideoCompleted(const std::string& zone, bool flag) = 0;
};
void vqAdColony_showInterstitial(vqAdColonyListener*);
inline bool vqAdColony_isCanShowInterstitial() { return false; }

struct vqTapjoyListener : platform::Listener<vqTapjoyListener> {
    virtual void didRequestPurchase(const std::string& placement, const std::string& product) = 0;
    virtual void didRequestReward(const std::string& placement, const std::string& item, int amount) = 0;
    virtual void didRequestCurrency(const std::string& placement, const std::string& currency, int amount) = 0;
    virtual void contentDidDisappear(const std::string& placement) = 0;
};
bool vqTapjoy_showPlacement(const std::string& placement, vqTapjoyListener*);
inline int vqTapjoy_getCurrencyBalance() { return -1; }
void vqTapjoy_setSDKInitSuccess(bool); // any thread
bool vqTapjoy_isSDKInited();
