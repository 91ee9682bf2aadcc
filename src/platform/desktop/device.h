#pragma once
#include "canvas/ref.h"
#include "engine/device.h"

namespace platform {

class MessageBox;

class Desktop : public engine::Device {
public:
    Desktop();
    ~Desktop() override;

    Facts facts() override { return m_facts; }
    int networkStatus() override { return 4; } // the first request tells more
    int64_t totalMemory() override;
    int64_t freeMemory() override;

    int showMessageBox(const engine::MessageBox&) override;
    void showToast(const std::string& text, int duration) override;
    void openUrl(const std::string& url) override;
    void copyToClipboard(const std::string& text) override;
    void keepScreenOn(bool) override {} // a window that draws does so anyway
    void collectGarbage() override {}
    float volume() override { return m_volume; }
    void setVolume(float volume) override;

    void startRemoteValues() override {}
    void refreshRemoteValues() override {}
    std::string remoteValue(const std::string& key) override;

private:
    Facts m_facts;
    float m_volume = 1;
    int m_lastBox = 0;
    std::map<int, canvas::Ptr<MessageBox>> m_boxes; // until they are answered
};
}
