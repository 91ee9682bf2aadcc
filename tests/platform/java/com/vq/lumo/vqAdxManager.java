package com.vq.lumo;

import static standins.App.*;

/** Plays its ads as the setting "ads" says: watch, leave or none. */
public class vqAdxManager {
    public static native void nativeSetAdxManager(Object service);
    public static native void nativeOnAdxRewardVideoCompleted(String rewardName, int amount);
    public static native void nativeOnAdxRewardVideoClosed();
    public static native void nativeOnAdxInterstitialDismissed();
    public static native void nativeOnInterstitialClicked();
    public static native void nativeOnInterstitialFailed();
    public static native void nativeOnInterstitialShown();

    public void showInterstitial() {
        note();
        later(vqAdxManager::nativeOnInterstitialShown);
        later(vqAdxManager::nativeOnAdxInterstitialDismissed);
    }
    public boolean isCanShowInterstitial() { return answer(!setting("ads").equals("none")); }
    public void interstitialLoadRequest() { note(); }

    public void showRewardBanner() {
        note();
        if (setting("ads").equals("watch"))
            later(() -> nativeOnAdxRewardVideoCompleted("reward", 1));
        later(vqAdxManager::nativeOnAdxRewardVideoClosed);
    }
    public boolean isCanShowRewardBanner() { return answer(!setting("ads").equals("none")); }
    public void rewardLoadRequest() { note(); }
}
