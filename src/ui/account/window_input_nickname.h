#pragma once
#include "framework/kit/window_common.h"
#include "net/network.h"

namespace canvas {
class TextField;
}

// The player types a new name, confirms it, and hears what the server says to it.
class vqWindowInputNickname : public vqWindowCommon, public vqNetworkListener {
public:
    enum { Ok = 100 };
    void initWindow();
    void connectResult(int sequence, bool ok, const std::string&, const std::string&, const canvas::Json&) override;

private:
    void startInputText();
    void clicked(int) override { clickApply(); }
    void clickApply();
    bool isValidNickname(std::string_view name); // if not, the player is told why
    void warn(const char* key);
    void sendNicknameToServer();
    void tellSuccess();

    canvas::TextField* m_field = nullptr;
    std::string m_entered; // at the last OK
    int m_request = -1;
};
