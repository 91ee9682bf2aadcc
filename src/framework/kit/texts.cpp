#include "framework/kit/texts.h"
#include "gamedata/string_table.h"

namespace {
const vqStringManager& texts() { return vqStringManager::the(); }
std::string days(int64_t n) { return texts().format("msg_time_day", n); }
std::string hours(int64_t n) { return texts().format("msg_time_hour", n); }
std::string minutes(int64_t n) { return texts().format("msg_time_minute", n); }
std::string seconds(int64_t n) { return texts().format("msg_time_second", n); }
}

std::string getSmallTimeString(int64_t time) {
    if (time < 0)
        return "0";
    const int64_t h = time / 3600, m = time / 60 % 60, s = time % 60;
    if (h == 0)
        return m == 0 ? seconds(s) : s == 0 ? minutes(m) : minutes(m) + " " + seconds(s);
    if (h < 24)
        return m == 0 ? hours(h) : hours(h) + " " + minutes(m);
    return h >= 240 || h % 24 == 0 ? days(h / 24) : days(h / 24) + " " + hours(h % 24);
}

std::string getSmallTimeStringForGift(int64_t time) {
    if (time < 0)
        return "0";
    const int64_t h = time / 3600;
    return texts().format("msg_192", h >= 24 ? days(h / 24) : hours(h));
}

std::string number_fmt(int64_t value, char separator) {
    std::string text = std::to_string(value);
    if (value >= 0)
        for (size_t left = text.size(); left > 3; left -= 3)
            text.insert(left - 3, 1, separator);
    return text;
}

std::string getMoneyString(int64_t amount) {
    struct Unit {
        int64_t worth;
        const char* word;
    };
    constexpr Unit units[] = {{10'000'000'000'000'000, "msg_6"},
                              {1'000'000'000'000, "msg_5"},
                              {100'000'000, "msg_4"},
                              {10'000, "msg_3"},
                              {1, ""}};
    std::string text = amount == 0 ? "0" : "";
    for (const Unit& unit : units)
        if (amount >= unit.worth) {
            text += (text.empty() ? "" : " ") + std::to_string(amount / unit.worth) + textOf(unit.word);
            amount %= unit.worth;
        }
    return text + textOf("msg_28");
}

std::string getOpenAtEpisodeString(int episode, bool colored) {
    const std::string text = texts().format("msg_open_at_episode", episode);
    return colored ? "<color=0xff0000ff>[" + text + "]</color>" : text;
}

float getLabelScale(std::string_view text, float widthOfSign, float mostWidth) {
    const float signs = mostWidth / widthOfSign;
    return text.size() > size_t(std::max(0.f, signs)) ? signs / float(text.size()) : 1;
}

void updateShowNumber(int64_t& shown, int64_t target) {
    const int64_t gap = std::abs(target - shown);
    constexpr int64_t steps[][2] = {{100000, 100000}, {10000, 10000}, {5000, 5000}, {1000, 1000}, {100, 100},
                                    {50, 50},         {10, 10},       {5, 5},       {0, 1}};
    for (const auto& [above, step] : steps)
        if (gap > above) {
            shown += target > shown ? step : -step;
            return;
        }
}

bool isUpdateShowNumber(float dt, float& gathered) {
    constexpr float beat = 0.05f;
    if ((gathered += dt) < beat - 1e-5f) // three steps are a beat, whatever their sum is rounded to
        return false;
    gathered -= beat;
    return true;
}
