// The four requests of a start. A player's member "account" goes to the game as it stands, with each login.
#include "gamedata/config.h"
#include "gamedata/milestones.h"
#include "gamedata/stages.h"
#include "gamedata/starting_assets.h"
#include "gamedata/stories.h"
#include "progress/records.h"
#include "server/answers/account.h"
#include "server/answers/nickname.h"
#include "server/feature.h"
#include <ctime>
#include <set>

namespace server {
namespace {
constexpr const char* serverVersion = "1.0";

std::tm utcOf(const Call& call) {
    const time_t seconds = call.now / 1000;
    std::tm date{};
    gmtime_r(&seconds, &date);
    return date;
}

std::string dateText(const Call& call, const std::string& pattern = "%Y-%m-%d %H:%M:%S") {
    const std::tm date = utcOf(call);
    char text[64];
    return {text, std::strftime(text, sizeof text, pattern.c_str(), &date)};
}

// The last row that is reached from the first.
template<class Table, class Row> int lastIndex(int index, int Row::*next) {
    std::set<int> seen{index};
    for (const Row* row = Table::the().getCommonGameDataByIndex(index); row;) {
        index = row->index;
        row = seen.insert(row->*next).second ? Table::the().getCommonGameDataByIndex(row->*next) : nullptr;
    }
    return index;
}

void tellGameServer(Call& call, const std::string& query = "") {
    call.say(Command::GameServer, Json().set("game_server", call.address + net::gameServerPath + query));
}

void tellServerInfo(Call& call) {
    const std::string dayOfYear = std::to_string(utcOf(call).tm_yday);
    call.say(Command::ServerTime, Json()
                                      .set("time_stamp", std::to_string(call.now))
                                      .set("time_str", dateText(call, "%Y-%m-%d-" + dayOfYear + "-%H-%M-%S")));
    call.say(Command::UserInfo,
             Json()
                 .set("MAX_HEART_SIZE", vqGameDataConfig::the().maxHeart)
                 .set("LAST_STAGE_INDEX", lastIndex<vqGameDataStageManager>(stages::first, &vqGameDataStage::nextStage))
                 .set("LAST_CHAPTER_INDEX",
                      lastIndex<vqGameDataChapterManager>(firstChapter, &vqGameDataChapter::nextChapterIndex))
                 .set("LAST_VERSION_AOS", call.envelope["version_code"].text())
                 .set("SERVER_VERSION", serverVersion));
}

// What a new game without a server has.
void furnish(Call& call) {
    call.player.set("assets", startingAssets().makeJsonValue());
    call.player.at("account")
        .set("user_id", std::to_string(call.user))
        .set("nickname", firstNameOf(call.user))
        .set("change_nickname_cnt", 0)
        .set("portrait", 0)
        .set("puzzle_character", 0)
        .set("current_stage", stages::first)
        .set("current_chapter", firstChapter)
        .set("reg_date", dateText(call))
        .set("shop_event_see_cnt", 0)
        .set("game_event_for_reward", "0");
    recordOf(call.player.at("chapters"), firstChapter) =
        vqChapterClearData{.chapterIndex = firstChapter, .isOpened = true}.makeJsonValue();
    if (const auto* chapter = vqGameDataChapterManager::the().getCommonGameDataByIndex(firstChapter))
        recordOf(call.player.at("stories"), chapter->firstStoryIndex) =
            vqStoryClearData{.storyIndex = chapter->firstStoryIndex, .isOpened = true}.makeJsonValue();
}

// Also the access makes a missing account: a game that has been here never asks for its id again.
void findOrMakeAccount(Call& call) {
    const auto [type, id] = call.params.login();
    removeWhoLeft(call);
    if (const std::optional<UserId> known = call.books.findLogin(type, id)) {
        call.player = call.books.player(call.user = *known);
        return;
    }
    call.user = call.books.addPlayer();
    call.books.addLogin(type, id, call.user);
    furnish(call);
}

void tellUserId(Call& call) {
    findOrMakeAccount(call);
    call.say(Command::UserInfo, Json().set("user_id", std::to_string(call.user)));
}

void grantAccess(Call& call) {
    findOrMakeAccount(call);
    Feature::beginDay(call);
    call.answer = Json::array(); // all is told below
    tellGameServer(call, "?session=" + call.books.openSession(call.user));
    if (isLeaving(call))
        return askToStay(call);
    call.say(Command::UserInfo, call.player.at("account").set("last_access_date", dateText(call)));
    Feature::tellLogin(call);
}

const Feature login({{Request::Login, anyAction, [](Call& call) { tellGameServer(call); }, Answer::ForAnybody},
                     {Request::ServerInfo, anyAction, tellServerInfo, Answer::ForAnybody},
                     {Request::UserId, anyAction, tellUserId, Answer::ForAnybody},
                     {Request::Access, anyAction, grantAccess, Answer::ForAnybody}});
}
}
