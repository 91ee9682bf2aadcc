// Turns the server's answers into effects, shows the boxes that they call for, and runs what is sent by the clock.
#pragma once
#include "net/network.h"
#include "net/network_popup_listener.h"

class vqNetworkHandleResponse : public vqEnginePopupListener, public vqNetworkListener {
public:
    bool processResponse(const canvas::Json& entries); // the verdict; an entry that fails doesn't stop the others
    // One of its boxes waits for the player, and ends or restarts the game.
    bool hasLastWord() const;
    void update(float dt);
    void clickPopupWindow(int64_t box, int button) override;
    void connectResult(int sequence, bool ok, const std::string&, const std::string&, const canvas::Json&) override;

private:
    // These answer their verdict.
    bool takeResult(int code);
    bool runCommand(int command, const canvas::Json& params, net::Request answered);
    bool takeError(const canvas::Json& params);
    bool takeLeavingOrBlocked(const canvas::Json& params);

    void takePushToken(const canvas::Json& params);
    void checkAndUpdatBuild(const canvas::Json& params);
    int showError(const std::string& message);
    void updateCheckAndSendPushToken(float dt);
    void updateCheckAndSendConnectionLog();

    int64_t m_exitBoxId = 0, m_blockBoxId = 0, m_restartBoxId = 0, m_leaveQuestionBoxId = 0; // the newest of each kind
    vqActionNetworkPopupListener m_updateAnswer;
    std::optional<float> m_pushTokenTimer; // seconds until the device's token is looked at
    std::string m_serverPushToken;
    int m_leaveCancelSequence = -1;
    std::optional<int64_t> m_connectionLogTime;
};
