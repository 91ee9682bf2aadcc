// The bottom of the game: makes the engine's managers and asks the device.
#pragma once
#include "engine/singleton.h"
#include "engine/types.h"

class vqLogger;
class vqLib;
class vqStateManager;
class vqResourceManager;
class vqRenderer;
class vqSpriteManager;

class vqAppMain { // hears of the life of the app, if anyone wants to
public:
    virtual ~vqAppMain() = default;
    virtual void startApp() {}
    virtual void onPause() {}
    virtual void onResume() {}
    virtual void onStop() {}
    virtual void onStart() {}
};

class vqEnginePopupListener { // may die before the player answers
public:
    static constexpr int firstButton = 1, secondButton = 0; // as the device reports them
    virtual void clickPopupWindow(int64_t box, int button) = 0;

protected:
    virtual ~vqEnginePopupListener();
};

class vqEngineRoot : public vqSingleton<vqEngineRoot> {
public:
    vqEngineRoot();
    ~vqEngineRoot();

    // Set by the platform: the versions before the start, the id for push messages at any time and on any thread.
    static void setVersion(std::string text) { m_version = std::move(text); }
    static const std::string& getVersion() { return m_version; }
    static void setVersionString(std::string text) { m_versionString = std::move(text); }
    static const std::string& getVersionString() { return m_versionString; }
    static void setGCMID(std::string id);
    static std::string getGCMID();

    CVector2<float> getWindowSize() const;              // spare
    int getCurrentFps() const;                          // spare; 0 while the statistics are hidden
    void setRequireFps(int fps);                        // spare
    int getRequireFps() const { return m_requiredFps; } // spare

    void setMainApp(vqAppMain* app) { m_app = app; } // spare
    void startApp() { tell(&vqAppMain::startApp); }
    void onPause() { tell(&vqAppMain::onPause); }
    void onResume() { tell(&vqAppMain::onResume); }
    void onStop() { tell(&vqAppMain::onStop); }
    void onStart() { tell(&vqAppMain::onStart); }

    // The first one stays.
    void setUserValue(const std::string& key, void* value) { m_userValues.try_emplace(key, value); } // spare
    void* getUservalue(const std::string& key) { return m_userValues[key]; }                         // spare
    void clearUserValue(const std::string& key) { m_userValues.erase(key); }
    void clearUserValue() { m_userValues.clear(); }

    std::string getDeviceID() const;
    std::string getDeviceName() const;
    std::string getDeviceModel() const;
    std::string getDeviceInfo() const; // model/name/id
    std::string getUUID() const;
    std::string getPhoneNumber() const;         // spare
    std::string getNetworkOperatorName() const; // spare
    std::string getCountryCode() const;
    int getNetworkStatus() const;     // 4: connected, 0: not
    int getAndroidSdkVersion() const; // spare
    bool isLowerModel() const;
    bool isDevDevice() const; // spare; its id stands in the settings

    void openUrl(const std::string& url); // web, mail and store addresses alone
    void setIdleTimerDisabled(bool on);   // true keeps the screen on
    void gc();                            // spare
    float getSystemVolume() const;        // spare
    void setSystemVoulme(float volume);   // spare
    void showToast(const std::string& text, int duration);
    void copyToClipboard(const std::string& text);

    void initFirebaseRemoteConfig();
    void updateFirebaseRemoveConfigValue();
    std::string getFirebaseRemoveConfigValue(const std::string& key) const;
    bool getFirebaseRemoveConfigValueBoolean(const std::string& key) const; // spare

    // Boxes of the device. "|" breaks a line; the answer is the box's id.
    int addMessageBox(const std::string& title, const std::string& message, const std::string& button = "OK",
                      vqEnginePopupListener* listener = nullptr);
    int showQuestionMessageBox(const std::string& title, const std::string& message, vqEnginePopupListener* listener);
    int showQuestionMessageBox(const std::string& title, const std::string& message, const std::string& first,
                               const std::string& second, vqEnginePopupListener* listener);
    void answerMessageBox(int box, int button); // by the platform, on the game thread

private:
    friend vqEnginePopupListener;
    void tell(void (vqAppMain::*what)()) {
        if (m_app)
            (m_app->*what)();
    }

    static inline std::string m_version, m_versionString;
    int m_requiredFps = 60;
    vqAppMain* m_app = nullptr;
    std::map<std::string, void*> m_userValues;
    std::unique_ptr<vqLogger> m_logger;
    std::unique_ptr<vqLib> m_lib;
    std::unique_ptr<vqStateManager> m_states;
    std::unique_ptr<vqResourceManager> m_resources;
    std::unique_ptr<vqRenderer> m_renderer;
    std::unique_ptr<vqSpriteManager> m_sprites;
};
