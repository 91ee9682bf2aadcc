#include "support/server_desk.h"

namespace {
using canvas::Json;
using net::Command;
using net::Request;

std::string userOf(const ServerAnswer& answer) { return answer[Command::UserInfo]["user_id"].text(); }
Json loginOf(int type, const char* id) { return Json().set("login_type", type).set("login_id", id); }

TEST(ServerAccount, KeepsEveryLoginThatWasLinkedAndGivesNoneAway) {
    ServerDesk desk;
    const auto link = [&] {
        const ServerAnswer answer = desk.ask(Request::ChangeLoginType, loginOf(net::CommunityLogin, "abc"));
        EXPECT_EQ(answer.entries.items().front()["cmd"].number(), 6);
        return answer[Command::ReturnMessage]["return_msg"].text();
    };
    EXPECT_EQ(link(), "success");
    EXPECT_EQ(link(), "success");
    EXPECT_TRUE(desk.ask(Request::ChangeLoginType, loginOf(net::CommunityLogin, "")).isRefused());
    EXPECT_EQ(userOf(desk.login("somebody else")), "2");
    EXPECT_EQ(link(), "exist_login_type");
    EXPECT_EQ(userOf(desk.ask(Request::Access, loginOf(net::CommunityLogin, "abc"))), "1");
    EXPECT_EQ(userOf(desk.login()), "1");
}

TEST(ServerAccount, TakesOneFitNameThatNobodyHas) {
    ServerDesk desk;
    const auto verdict = [&](const char* name) {
        return desk.ask(Request::Nickname, Json().set("nickname", name))
            .entries.items()
            .front()["params"]["ret"]
            .number();
    };
    for (const char* unfit : {"", "A", "Elevensigns", "7up", "a|b", "a\nb", "a\u0085b", "a\uFFFDb", "  ", "A \u3000",
                              "a\u200Bb", "\u202Eab", "\u3164\u3164"})
        EXPECT_EQ(verdict(unfit), net::NicknameUnfit) << unfit;
    EXPECT_EQ(verdict("player9"), net::NicknameTaken) << "by who comes ninth";
    EXPECT_EQ(verdict(" 가나다라  마바사아자 "), 0);
    EXPECT_EQ(verdict("Again"), net::NicknameChangedBefore);
    desk.login("somebody else");
    EXPECT_EQ(verdict("가나다라 마바사아자"), net::NicknameTaken);
    const Json account = desk.login()[Command::UserInfo];
    EXPECT_EQ(account["nickname"].text(), "가나다라 마바사아자");
    EXPECT_EQ(account["change_nickname_cnt"].number(), 1);
}

TEST(ServerAccount, WhoLeavesMayComeBackUntilTheWaitIsOver) {
    ServerDesk desk;
    const int64_t wait = engine::settings::number("leave_waiting_hours") * 3600;
    desk.ask(Request::AccountLeave, net::action("leave"));
    desk.later(wait - 1);
    const ServerAnswer asked = desk.login();
    EXPECT_EQ(asked[Command::LeavingOrBlocked]["type"].text(), "leave");
    EXPECT_EQ(userOf(asked), "");
    desk.ask(Request::AccountLeave, net::action("leave_cancel"));
    desk.later(10);
    EXPECT_EQ(userOf(desk.login()), "1");

    desk.desk->takeLogRecord({R"(tag=_Release&log={"user_id":"1"})", "", ""});
    desk.desk->takeLogRecord({R"(tag=_Release&log={"user_id":"9"})", "", ""});
    desk.ask(Request::AccountLeave, net::action("leave"));
    for (const int64_t ahead : {0, 400 * 24 * 3600}) { // a clock that is ahead for a moment deletes nobody
        desk.later(wait + ahead);
        EXPECT_EQ(desk.login()[Command::LeavingOrBlocked]["type"].text(), "leave");
        desk.later(-wait - ahead);
        desk.login("somebody else");
    }
    desk.later(wait);
    desk.login("somebody else");
    desk.later(24 * 3600);
    EXPECT_EQ(userOf(desk.login()), "3") << "the same login starts anew";
    server::Database books(desk.database);
    EXPECT_EQ(books.one("SELECT (SELECT count(*) FROM players) || (SELECT count(*) FROM logins) || "
                        "(SELECT count(*) FROM sessions) || (SELECT count(*) FROM log)"),
              "2221");
}
}
