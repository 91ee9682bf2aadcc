#include "net/login_manager.h"
#include "gamedata/string_table.h"
#include "progress/save.h"

canvas::Json vqLoginData::makeJsonValue() const {
    return canvas::Json().set("login_type", loginType).set("login_id", loginId);
}

void vqLoginManager::login(const vqLoginData& record) {
    if (record.loginType < 0)
        return;
    const auto found = std::ranges::find(m_records, record.loginType, &vqLoginData::loginType);
    if (found == m_records.end())
        m_records.push_back(record);
    else
        *found = record;
}

void vqLoginManager::logout(int type) {
    std::erase_if(m_records, [&](const vqLoginData& record) { return record.loginType == type; });
}

bool vqLoginManager::isLoginned(int type) const { return net::isLoginType(getLoginData(type).loginType); }

vqLoginData vqLoginManager::getLoginData(int type) const {
    const auto found = std::ranges::find(m_records, type, &vqLoginData::loginType);
    return found == m_records.end() ? vqLoginData() : *found;
}

vqLoginData vqLoginManager::getCurrentUsingLoginnedData(bool& missing) const {
    const int type = vqSave::the().getCurrentLoginType();
    missing = !isLoginned(type);
    return missing ? vqLoginData() : getLoginData(type);
}

std::string getLoginTitle(int type) {
    return net::isLoginType(type) ? textOf("connect_type_name_" + std::to_string(type)) : "";
}
