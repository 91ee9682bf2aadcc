// What the game asks of the machine that it runs on. src/platform/desktop/ fills it.
#pragma once
#include "engine/singleton.h"

class vqEnginePopupListener;

namespace engine {

struct MessageBox {
    std::string title, message;
    std::string first, second; // its buttons; an empty second one is left out
};

class Device : public vqSingleton<Device> {
public:
    virtual ~Device() = default;

    struct Facts {
        std::string id, name, model, uniqueId;
        std::string country; // two letters
        std::string phoneNumber, networkOperator;
        int sdkVersion = 0;
    };
    virtual Facts facts() = 0;
    virtual int networkStatus() = 0;   // 4: connected
    virtual int64_t totalMemory() = 0; // in bytes
    virtual int64_t freeMemory() = 0;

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

    virtual void startRemoteValues() = 0;
    virtual void refreshRemoteValues() = 0;
    virtual std::string remoteValue(const std::string& key) = 0; // "" when nobody set it
};
}
