#include "ui/account/window_select_login.h"
#include "canvas/picture.h"
#include "framework/kit/questions.h"
#include "framework/scenes/state_loading.h"
#include "gamedata/string_table.h"
#include "net/login_manager.h"
#include "platform/community.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

namespace {
constexpr auto look = frame("msg_153", 1097, 792);
constexpr const char* icons[] = {"ui/icon_gast.png", "ui/icon_google.png", "ui/icon_gamecenter.png",
                                 "ui/icon_naver_2.png", "ui/Icn_Apple.png"}; // by login type
constexpr Vec2 buttonSize{594, 105};
constexpr float buttonScale = 1.3f, rowHeight = 160, middleRow = 345;

const ListedWindow listed("login choice", [](Node* parent) { openWindow<vqWindowSelectLogin>(parent); });

std::vector<int> offeredLogins() {
    if (isUseNaverLogin())
        return {net::GameServiceLogin, net::CommunityLogin, net::GuestLogin};
    return {net::GameServiceLogin, net::GuestLogin};
}
}

void vqWindowSelectLogin::initWindow() {
    setBackKeyEnabled(false);
    lay(look);
    widgets.remove(closeNumber);
    const std::vector<int> logins = offeredLogins();
    float y = middleRow + rowHeight * float(logins.size() - 1) / 2;
    for (const int loginType : logins) {
        addButton(loginType, y);
        y -= rowHeight;
    }
}

void vqWindowSelectLogin::addButton(int loginType, float y) {
    Ptr<Node> face = NineSlice::find("ui/Btn_Login.png", {0, 0, 26, 26}, {12, 12, 2, 2});
    if (!face)
        face = build<Node>();
    face->setSize(buttonSize);
    widgets.addButton(place(loginType).at(548, y).scale(buttonScale), std::move(face));
    Node* icon = widgets.add(picture(icons[loginType]).at(70, 54.5f).in(loginType));
    icon->setScale(76 / icon->size().y);
    widgets.add(label("", 39).at(332, 54.5f).fit(438).in(loginType), getLoginTitle(loginType));
}

void vqWindowSelectLogin::clicked(int loginType) {
    if (loginType == net::AppleLogin && !isSupportLoginWithApple()) {
        tell(*this, textOf("msg_305"), {}, {.title = "msg_alert", .over = above(*this)});
        return;
    }
    tabSound();
    loginType == net::GuestLogin ? warnGuest() : signIn(loginType);
}

void vqWindowSelectLogin::warnGuest() {
    const auto agreed = [this] {
        if (vqLoginManager::the().isLoginned(net::GuestLogin))
            signedIn(net::GuestLogin);
    };
    ask(*this, textOf("msg_guest_alert"), agreed, {.title = "msg_alert", .over = above(*this)});
}

void vqWindowSelectLogin::signedIn(int loginType) {
    vqSave::the().setCurrentLoginType(loginType);
    if (auto* loading = dynamic_cast<vqStateLoading*>(parent())) {
        loading->endSelectLogin();
        closeInNextStep();
    }
}
