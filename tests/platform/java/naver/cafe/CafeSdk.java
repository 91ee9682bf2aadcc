package naver.cafe;

public class CafeSdk {
    public static native void nativeOnSdkStarted();
    public static native void nativeOnSdkStopped();
    public static native void nativeOnClickAppSchemeBanner(String link);
    public static native void nativeOnLoggedIn(boolean ok);
    public static native void nativeOnNaverIdLoginResult(boolean ok, int code, String response);
    public static native void nativeOnGetProfileResult(String profile);

    // The game reads no argument of these.
    public static native void nativeOnJoined();
    public static native void nativeOnPostedArticle(int first, int second, int third);
    public static native void nativeOnPostedComment(int article);
    public static native void nativeOnVoted(int article);
    public static native void nativeOnWidgetScreenshotClick();
    public static native void nativeOnRecordFinished(String file);
    public static native void nativeOnStartRecord();
    public static native void nativeOnErrorRecord();
    public static native void nativeOnFinishRecord(String file);
}
