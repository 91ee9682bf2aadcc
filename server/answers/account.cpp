// The account itself: its logins, and its end. A player's member "leaves_at" is when that comes, in ms.
#include "server/answers/account.h"
#include "canvas/format.h"
#include "engine/settings.h"
#include "server/feature.h"

namespace server {
namespace {
void linkLogin(Call& call) {
    const Fields::Login login = call.params.login();
    const std::optional<UserId> owner = call.books.findLogin(login.type, login.id);
    if (!owner)
        call.books.addLogin(login.type, login.id, call.user);
    const bool isHis = !owner || owner == call.user;
    call.say(Command::ReturnMessage, Json().set("return_msg", isHis ? "success" : "exist_login_type"));
}

void leave(Call& call) {
    if (!isLeaving(call))
        call.player.set("leaves_at", call.now + engine::settings::number("leave_waiting_hours") * msPerHour);
}

void stay(Call& call) {
    for (const char* member : {"leaves_at", "over_since"})
        call.player.erase(member);
}

void deleteAtOnce(Call& call) { call.books.remove(std::exchange(call.user, 0)); }

const Feature account({{Request::ChangeLoginType, anyAction, linkLogin},
                       {Request::AccountLeave, "leave", leave},
                       {Request::AccountLeave, "leave_cancel", stay},
                       {Request::TestDeleteAll, anyAction, deleteAtOnce, Answer::ForDevelopers}});
}

bool isLeaving(const Call& call) { return call.player.has("leaves_at"); }

void askToStay(Call& call) {
    const int64_t days = std::max<int64_t>((call.player["leaves_at"].number() - call.now + msPerDay - 1) / msPerDay, 1);
    const std::string question = canvas::formatText(call.inLanguage("account_keep_question"), {canvas::Value(days)});
    call.say(Command::LeavingOrBlocked,
             Json().set("type", "leave").set("user_id", std::to_string(call.user)).set("msg", question));
}

// What is deleted doesn't come back, and the clock may be ahead: only when it has been over for a day.
void removeWhoLeft(Call& call) {
    for (const UserId user : call.books.leavingPlayers(call.now)) {
        Json player = call.books.player(user);
        if (player["leaves_at"].number() > call.now)
            player.erase("over_since");
        else if (!player.has("over_since"))
            player.set("over_since", call.now);
        else if (call.now - since(player.at("over_since"), call.now) >= msPerDay) {
            call.books.remove(user);
            continue;
        }
        call.books.keepPlayer(user, player, SIZE_MAX); // whoever logs in now isn't refused because this one's is full
    }
}
}
