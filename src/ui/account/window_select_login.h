#pragma once
#include "ui/account/sign_in_window.h"

// Asks a player without a login how he wants to log in, and stays until he has. Its buttons are numbered by their
// net::LoginType. When it lies on the loading state, that goes on afterwards.
class vqWindowSelectLogin : public ui::SignInWindow {
public:
    void initWindow();

private:
    void clicked(int loginType) override;
    void signedIn(int loginType) override;
    void addButton(int loginType, float y);
    void warnGuest();
};
