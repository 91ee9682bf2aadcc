#include "ui/account/window_input_nickname.h"
#include "canvas/extras.h"
#include "canvas/utf8.h"
#include "collection/window_select_main_character.h"
#include "engine/language.h"
#include "engine/logger.h"
#include "engine/string_helper.h"
#include "framework/game.h"
#include "framework/kit/popup_window_manager.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "net/server_news.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Line = 1 };
constexpr Vec2 fieldSize{621, 60};
constexpr int mostTyped = 20;
constexpr Rgb hintColor{208, 188, 164};

constexpr auto look = table(frame("msg_203", 1113, 660), label("msg_207", 38).at(556, 416).fit(960, 130),
                            picture("ui/Board_name_write.png").at(556, 258), picture("ui/Icn_write.png").at(884, 261),
                            picture("ui/Board_name_write01.png").at(526, 260).as(Line),
                            popupButton(vqWindowInputNickname::Ok, button::Ok).at(556, 102));

const ListedWindow listed("nickname", [](Node* parent) { openWindow<vqWindowInputNickname>(parent); });

const char* refusalOf(int verdict) { // null: the name was taken
    switch (verdict) {
    case net::NicknameTaken: return "msg_209";
    case net::NicknameUnfit:
    case net::NicknameChangedBefore:
    case net::NicknameRefused: return "msg_210";
    default: return nullptr;
    }
}
}

void vqWindowInputNickname::initWindow() {
    lay(look);
    startInputText();
}

void vqWindowInputNickname::startInputText() {
    m_field = widgets.node(Line)->add(TextField::of(fieldSize, {TEXTURE_FONT_NAME(true), 46}));
    m_field->setLimit(mostTyped);
    m_field->setColor(white.text);
    m_field->setHint(textOf("msg_215"), hintColor);
    m_field->changed = [](std::string_view typed) {
        vqLogger::the().log(vqLogger::Debug, "vqWindowInputNickname::editBoxTextChanged text=%s", typed);
    };
    m_field->focus(true);
}

void vqWindowInputNickname::clickApply() {
    m_field->focus(false); // keys must not reach it behind a popup
    m_entered = m_field->text();
    if (isValidNickname(m_entered))
        ask(
            *this, textOf("msg_213"), [this] { sendNicknameToServer(); },
            {.title = "msg_alert", .choice = yesOrNo, .over = above(*this)}, [this] { m_field->focus(true); });
}

void vqWindowInputNickname::warn(const char* key) {
    tell(*this, textOf(key), [this] { m_field->focus(true); }, {.over = above(*this)}); // for another name
}

bool vqWindowInputNickname::isValidNickname(std::string_view name) {
    if (!net::hasNicknameLength(signCount(name))) {
        vqGame::the().playSound("sound/snd_menu_disable", "wav");
        warn("msg_211");
        return false;
    }
    if (vqStringHelper::isNumber(name.substr(0, 1))) {
        warn("msg_212");
        return false;
    }
    return true;
}

void vqWindowInputNickname::sendNicknameToServer() {
    g_news.nicknameRet = -1;
    m_request = vqNetwork::the().connect(net::Request::Nickname, Json::object().set("nickname", m_entered), this, true);
}

void vqWindowInputNickname::connectResult(int sequence, bool ok, const std::string&, const std::string&, const Json&) {
    if (!ok || sequence != m_request)
        return;
    if (const char* refusal = refusalOf(g_news.nicknameRet))
        warn(refusal);
    else
        tellSuccess();
}

void vqWindowInputNickname::tellSuccess() {
    const auto heard = [this](int button) {
        if (button != answer::Only)
            return;
        if (g_windowSelectMainCharacter)
            g_windowSelectMainCharacter->updateWindow();
        closeWindow();
    };
    vqPopupWindowManager::the().addPopupWindow({.parent = above(*this),
                                                .message = textOf("msg_214"),
                                                .title = textOf("msg_information"),
                                                .answer = {this, heard}});
}
