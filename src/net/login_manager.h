#pragma once
#include "engine/singleton.h"

// The accounts that this device signed in with, by their type. Type 0 is the guest, whose id is the device's own.
class vqLoginManager : public vqSingleton<vqLoginManager> {
public:
    void login(int type, const std::string& id) { m_ids[type] = id; }
    std::string getLoginData(int type) const { // "" without one
        const auto found = m_ids.find(type);
        return found == m_ids.end() ? "" : found->second;
    }

private:
    std::map<int, std::string> m_ids;
};
