// The one way to the machine that the game runs on. src/platform/ has its two back ends, desktop/ and jni/.
#pragma once
#include "engine/singleton.h"

namespace platform { // see platform/back_end.h
class Ads;
class Analytics;
class Community;
class GameService;
class Store;
}

namespace engine {

struct MessageBox {
    std::string title, message;
    std::string first, second; // its buttons; an empty second one is left out
};

class Device : public vqSingleton<Device> {
public:
    virtual ~Device() = default;

    enum class Fact { Id, Name, Model, UniqueId, Country, PhoneNumber, NetworkOperator };
    virtual std::string fact(Fact) = 0; // "": it has none
    virtual int sdkVersion() = 0;
    static constexpr int connected = 4;
    virtual int networkStatus() = 0;
    virtual int64_t totalMemory() = 0; // in bytes
    virtual int64_t freeMemory() = 0;
    virtual bool hasPackagedFile(const std::string& path) = 0;

    // Answers an id at once. The player's answer comes later, on the game thread, through
    // vqEngineRoot::answerMessageBox: 1 for the first button, 0 for the second.
    virtual int showMessageBox(const MessageBox&) = 0;
    virtual void showToast(const std::string& text, int duration) = 0; // 0: short, else longer
    virtual void openUrl(const std::string& url) = 0;                  // already checked
    virtual void copyToClipboard(const std::string& text) = 0;
    virtual void keepScreenOn(bool) = 0;
    virtual void collectGarbage() = 0;
    virtual float volume() = 0; // 0..1
    virtual void setVolume(float) = 0;

    struct Reminder {
        int id = 0;
        std::string title, text, item;
        int seconds = 0;
    };
    virtual void scheduleReminder(const Reminder&) = 0;
    virtual void cancelReminder(int id) = 0;

    // These wait for the other side. A failure is "" or false.
    virtual std::string httpGet(const std::string& url, bool wantsAnswer) = 0;
    virtual std::string httpPost(const std::string& url, const std::string& body, bool wantsAnswer) = 0;
    virtual bool download(const std::string& url, const std::string& file) = 0; // into the writable folder

    virtual void startRemoteValues() = 0;
    virtual void refreshRemoteValues() = 0;
    virtual std::string remoteValue(const std::string& key) = 0; // "" when nobody set it

    virtual platform::Ads& ads() = 0;
    virtual platform::Store& store() = 0;
    virtual platform::Analytics& analytics() = 0;
    virtual platform::GameService& gameService() = 0;
    virtual platform::Community& community() = 0;
};
}
