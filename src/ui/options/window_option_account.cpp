// The player's account in the options: linking a login to it, logging out on this device, and leaving for good.
#include "framework/app_end.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "net/login_manager.h"
#include "net/requests.h"
#include "net/server_news.h"
#include "progress/save.h"
#include "ui/options/window_option.h"

using namespace canvas;
using namespace framework;

namespace {
using enum vqWindowOption::ButtonNumber;

// One row ties a button to the login it stands for. The tick's id is the negated number, as for
// LinkCommunity, 11 and -11, so it can't meet the ids of buttons or parts, which are all zero or
// more.
struct Link {
    int number, loginType;
    const char *face, *icon;
    float iconScale;
    std::optional<float> x;              // none: this platform doesn't offer it
    int tick() const { return -number; } // lies on the one that is linked
};
constexpr Link links[] = {{LinkCommunity, net::CommunityLogin, "ui/Btn_D", "ui/icon_naver.png", 1.4f, 645},
                          {LinkGameService, net::GameServiceLogin, "ui/Btn_E", "ui/icon_google.png", 1.4f, 811},
                          {LinkGameCenter, net::GameCenterLogin, "ui/Btn_E", "ui/icon_gamecenter.png", 0.8f, {}},
                          {LinkApple, net::AppleLogin, "ui/Btn_E", "ui/Icn_Apple.png", 0.7f, {}}};
constexpr Vec2 faceSize{154, 88};

std::string about(int loginType, std::string_view key) {
    return vqStringManager::the().format(key, getLoginTitle(loginType));
}
}

// Rows without an x get no button. The button must be added before its icon and tick, because both
// are placed in it by its number.
void vqWindowOption::addLinkButtons() {
    for (const Link& link : links)
        if (link.x) {
            widgets.add(textButton(link.number, link.face, "", 20)
                            .size(faceSize.x, faceSize.y)
                            .anchor(0, 0)
                            .at(*link.x, 48)
                            .in(Page));
            widgets.add(picture(link.icon).at(faceSize.x / 2, 46).scale(link.iconScale).in(link.number));
            // With a face 154 wide the tick is centred at 138, near the right edge, and z 2 keeps
            // it over the icon.
            widgets.add(picture("ui/Check_N01.png").at(faceSize.x - 16, 70).z(2).in(link.number).as(link.tick()));
        }
    updateJoinMenu();
}

// The save decides which tick shows, so call this after each change of the login type.
void vqWindowOption::updateJoinMenu() {
    for (const Link& link : links)
        widgets.show(link.tick(), link.loginType == vqSave::the().getCurrentLoginType());
}

void vqWindowOption::clickLink(int number) {
    // clicked passes on every number it doesn't know, so one that is no link ends here silently.
    const Link* link = std::ranges::find(links, number, &Link::number);
    if (link == std::end(links) || refuseOffline(*this))
        return;
    // A tap on the linked login offers to unlink it; on another it starts a sign-in, which goes on
    // in signedIn.
    link->loginType == vqSave::the().getCurrentLoginType() ? askToUnlink(link->loginType) : signIn(link->loginType);
}

void vqWindowOption::signedIn(int loginType) {
    // The old result has to go before the request, or linkAnswered could take it for the new one.
    g_news.changeLoginTypeRet.clear();
    // connectResult gets no login type, so it waits here for the answer.
    m_linkedType = loginType;
    m_linkRequest = netChangeLoginType(loginType, this);
}

// Answers are told apart by the sequence number kept from each request. Failed ones and those of
// other requests change nothing here.
void vqWindowOption::connectResult(int sequence, bool ok, const std::string&, const std::string&, const Json&) {
    if (ok && sequence == m_linkRequest)
        linkAnswered();
    else if (ok && sequence == m_leaveRequest)
        exitGame();
}

// Only "success" writes the new login type to the save. With "exist_login_type" the old one stays,
// and so does its tick.
void vqWindowOption::linkAnswered() {
    std::string message;
    if (g_news.changeLoginTypeRet == "exist_login_type")
        message = textOf("connect_type_msg_2");
    else if (g_news.changeLoginTypeRet == "success") {
        message = about(m_linkedType, "connect_type_msg_1");
        vqSave::the().setCurrentLoginType(m_linkedType);
    }
    tell(*this, message);
    updateJoinMenu();
}

// The server keeps the link: only this device forgets it, and asks how to log in at the next start.
void vqWindowOption::askToUnlink(int loginType) {
    // Runs after the player's yes, when askToUnlink has long returned, so it holds loginType by
    // value. The popup that follows offers only closing, and its answer ends the game.
    const auto unlink = [=, this] {
        vqSave::the().setCurrentLoginType(net::NoLogin);
        tell(*parent(), about(loginType, "connect_type_msg_5"), exitGame, {.choice = onlyClose, .over = parent()});
    };
    ask(*this, about(loginType, "connect_type_msg_4"), unlink, {.choice = yesOrNo});
}

// Two questions stand before the request: the first yes leads to askAgain, the second to leave.
// The game ends only when the server's good answer reaches connectResult.
void vqWindowOption::askToLeave() {
    if (refuseOffline(*this))
        return;
    const auto leave = [this] {
        m_leaveRequest = vqNetwork::the().connect(net::Request::AccountLeave, net::action("leave"), this);
    };
    const auto askAgain = [=, this] {
        ask(*this, textOf("msg_129"), leave, {.title = "msg_alert", .choice = yesOrNo});
    };
    ask(*this, textOf("msg_170"), askAgain, {.title = "button_normal_23"});
}
