#pragma once
#include "engine/singleton.h"
#include "net/protocol.h"

struct vqLoginData {
    int loginType = net::NoLogin;
    std::string loginId; // proves who the player is: never log it

    canvas::Json makeJsonValue() const; // as requests name an account
};

// The accounts that this device signed in with during this run, one of each net::LoginType at most.
class vqLoginManager : public vqSingleton<vqLoginManager> {
public:
    void login(const vqLoginData&);
    void logout(int type); // spare
    bool isLoginned(int type) const;
    vqLoginData getLoginData(int type) const;                     // an empty one when there is none
    vqLoginData getCurrentUsingLoginnedData(bool& missing) const; // of the type that the player chose
    const std::vector<vqLoginData>& records() const { return m_records; }

private:
    std::vector<vqLoginData> m_records;
};

std::string getLoginTitle(int type); // how the player knows it
