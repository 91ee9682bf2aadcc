#include "progress/dates.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "engine/string_helper.h"
#include "gamedata/string_table.h"
#include "progress/json_fields.h"
#include <chrono>
#include <ctime>

namespace {
using progress::json;
constexpr progress::JsonField<vqDateData> dateFields[] = {
    json<&vqDateData::year>("year"), json<&vqDateData::month>("month"), json<&vqDateData::yday>("yday"),
    json<&vqDateData::day>("day"),   json<&vqDateData::hour>("hour"),   json<&vqDateData::minute>("minute"),
    json<&vqDateData::sec>("sec")};
constexpr progress::JsonField<vqHNTimeStamp> stampFields[] = {
    json<&vqHNTimeStamp::dateData>("dateData"), json<&vqHNTimeStamp::serverTimeStamp>("serverTimeStamp"),
    json<&vqHNTimeStamp::clientPassMilliSec>("clientPassMilliSec")};

struct { // when this run began to count
    int64_t serverMs = 0, clientMs = 0;
    vqDateData date;
} login;

int clampedInt(int64_t seconds) { return int(std::clamp<int64_t>(seconds, INT32_MIN, INT32_MAX)); }

int secondsBetween(const vqDateData& from, const vqDateData& to) {
    const int64_t days = (int64_t(to.year) - from.year) * 365 + to.yday - from.yday;
    const int64_t minutes = (days * 24 + to.hour - from.hour) * 60 + to.minute - from.minute;
    return clampedInt(int64_t(double(minutes * 60) + (to.sec - from.sec)));
}

vqDateData dateOf(const tm& t) {
    return {t.tm_year + 1900, t.tm_mon + 1, t.tm_yday, t.tm_mday, t.tm_hour, t.tm_min, float(t.tm_sec)};
}
}

int getGMTOFF() {
    tzset();
    return int(-timezone); // without the summer's hour
}

vqDateData getUTCDayToLocalDay(const vqDateData& utc) {
    using namespace std::chrono;
    const sys_seconds midnight = sys_days(year(utc.year) / utc.month / utc.day);
    const time_t moment = midnight.time_since_epoch().count() + utc.hour * 3600 + utc.minute * 60 + int(utc.sec);
    tm local{};
    tzset();
    localtime_r(&moment, &local);
    return dateOf(local);
}

bool isLeafYear(int year) { return year % 400 == 0 || (year % 4 == 0 && year % 100); }

int getDayOfWeek(int year, int month, int day) {
    return int(std::chrono::weekday(std::chrono::sys_days(std::chrono::year(year) / month / day)).c_encoding());
}

int getDayOfMonth(int year, int month) {
    if (month == 2)
        return isLeafYear(year) ? 29 : 28;
    return month < 1 || month > 12 ? -1 : month == 4 || month == 6 || month == 9 || month == 11 ? 30 : 31;
}

void vqDateData::addSeconds(int seconds) {
    sec += float(seconds % 60);
    minute += seconds / 60 % 60 + int(sec / 60);
    sec = std::fmod(sec, 60.f);
    hour += seconds / 3600 % 24 + minute / 60;
    minute %= 60;
    day += seconds / 86400 + hour / 24;
    hour %= 24;
    for (int length; (length = getDayOfMonth(year, month)) > 0 && day > length;) {
        day -= length;
        if (++month > 12) {
            month = 1;
            ++year;
        }
    }
}

int vqDateData::getSecondsGap(const vqDateData& earlier) const {
    return year < 0 || earlier.year < 0 ? -1 : secondsBetween(earlier, *this);
}

canvas::Json vqDateData::makeJsonValue() const {
    auto object = canvas::Json::object();
    progress::writeFields(object, *this, dateFields);
    return object;
}
bool vqDateData::initFromJsonValue(const canvas::Json& object) {
    return progress::readFields(object, *this, dateFields, progress::FromTheFirst(7));
}

int vqHNTimeStamp::getPassSeconds() const {
    if (serverTimeStamp < 0)
        return -1;
    auto sinceLogin = vqLib::getTimeMilliSec() - login.clientMs - clientPassMilliSec;
    return clampedInt((login.serverMs - serverTimeStamp) / 1000 + sinceLogin / 1000);
}

int vqHNTimeStamp::getPassSecondsAfterUTC0() const {
    if (serverTimeStamp < 0 || login.date.year < 0)
        return -1;
    vqDateData midnight = dateData;
    midnight.hour = midnight.minute = 0;
    midnight.sec = 0;
    return secondsBetween(midnight, login.date);
}

vqDateData vqHNTimeStamp::getRealDateData() const {
    vqDateData date = dateData;
    if (date.year >= 0)
        date.addSeconds(std::max(0, clampedInt(clientPassMilliSec / 1000)));
    return date;
}

canvas::Json vqHNTimeStamp::makeJsonValue() const {
    auto object = canvas::Json::object();
    progress::writeFields(object, *this, stampFields);
    return object;
}
bool vqHNTimeStamp::initFromJsonValue(const canvas::Json& object) {
    return progress::readFields(object, *this, stampFields, progress::FromTheFirst(3));
}

void initHNDateData(int64_t serverMs, std::string_view dateText) {
    auto now = vqLib::getTimeMilliSec();
    login.clientMs = login.serverMs = now;
    if (!IS_SINGLE_MODE) {
        login.serverMs = serverMs;
        if (auto date = getCurrentDateByString(dateText))
            login.date = *date;
        return;
    }
    time_t seconds = now / 1000;
    tm utc{};
    gmtime_r(&seconds, &utc);
    login.date = dateOf(utc);
}

vqHNTimeStamp getHNTimeStamp() { return {login.serverMs, vqLib::getTimeMilliSec() - login.clientMs, login.date}; }

std::optional<vqDateData> getCurrentDateByString(std::string_view text) {
    auto fields = vqLib::Tokenize(text, "-");
    if (fields.size() < 7) {
        vqLogger::the().log(vqLogger::Error, "the server's date has too few numbers: %s", text);
        return {};
    }
    auto number = [&](int field) { return vqStringHelper::parseInt(fields[field]); };
    return vqDateData{number(0), number(1), number(3), number(2), number(4), number(5), float(number(6))};
}

std::string getTitleDayOfTheWeek(int day) { return textOf("msg_dayofweek_" + std::to_string(day)); }
