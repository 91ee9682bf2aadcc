// The name that others read in the ranking. A player chooses it once, and no two may look alike.
#include "server/answers/nickname.h"
#include "canvas/utf8.h"
#include "server/feature.h"
#include <strings.h>

namespace server {
namespace {
constexpr std::string_view newcomer = "Player";

// A keyboard adds a blank at the end, and nobody sees whether there are two.
std::u32string tidy(std::u32string name) {
    constexpr char32_t wideBlank = U'\u3000';
    const auto areBlanks = [](char32_t one, char32_t next) { return one == U' ' && next == U' '; };
    std::ranges::replace(name, wideBlank, U' ');
    name.erase(std::unique(name.begin(), name.end(), areBlanks), name.end());
    if (name.ends_with(U' '))
        name.pop_back();
    return name.starts_with(U' ') ? name.substr(1) : name;
}

// These show nothing, or turn the direction in which the signs around them are written.
constexpr std::pair<char32_t, char32_t> unseen[] = {
    {0, 0x1F},          {0x7F, 0xA0},       {0xAD, 0xAD},      {0x34F, 0x34F},   {0x61C, 0x61C},   {0x115F, 0x1160},
    {0x1680, 0x1680},   {0x17B4, 0x17B5},   {0x180B, 0x180F},  {0x2000, 0x200F}, {0x2028, 0x202F}, {0x205F, 0x206F},
    {0x2800, 0x2800},   {0x3164, 0x3164},   {0xFE00, 0xFE0F},  {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFC},
    {0x1BCA0, 0x1BCA3}, {0x1D173, 0x1D17A}, {0xE0000, 0xE0FFF}};

bool isUnfit(char32_t sign) {
    return sign == U'|' || sign == U'\uFFFD' || // a label breaks its line there; stands for broken bytes
           std::ranges::any_of(unseen, [=](auto& range) { return sign >= range.first && sign <= range.second; });
}

bool isFitName(const std::u32string& name) {
    return net::hasNicknameLength(name.size()) && !(name[0] >= U'0' && name[0] <= U'9') &&
           std::ranges::none_of(name, isUnfit);
}

bool isForNewcomers(const std::string& name) {
    return strncasecmp(name.c_str(), newcomer.data(), newcomer.size()) == 0 && name.size() > newcomer.size() &&
           name.find_first_not_of("0123456789", newcomer.size()) == name.npos;
}

void rename(Call& call) {
    const std::u32string signs = tidy(canvas::fromUtf8(call.params.text("nickname")));
    std::string name;
    for (const char32_t sign : signs)
        name += canvas::toUtf8(sign);
    Json& account = call.player.at("account");
    if (!isFitName(signs))
        return call.sayResult(net::NicknameUnfit);
    if (account["change_nickname_cnt"].number() > 0)
        return call.sayResult(net::NicknameChangedBefore);
    if (isForNewcomers(name) || call.books.isNameInUse(name))
        return call.sayResult(net::NicknameTaken);
    account.set("nickname", name).set("change_nickname_cnt", 1);
    call.say(Command::UserInfo, Json().set("nickname", name).set("change_nickname_cnt", 1));
}

void allowRenaming(Call& call) {
    call.player.at("account").set("change_nickname_cnt", 0);
    call.say(Command::UserInfo, Json().set("change_nickname_cnt", 0));
}

const Feature nickname({{Request::Nickname, anyAction, rename},
                        {Request::TestReset, "reset_nickname_cnt", allowRenaming, Answer::ForDevelopers}});
}

std::string firstNameOf(UserId user) { return std::string(newcomer) + std::to_string(user); }
}
