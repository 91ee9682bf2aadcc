#pragma once
#include "net/network.h"
#include "ui/account/sign_in_window.h"
#include "ui/options/layer_text_roll.h"

// The switches of the game, the ways to its makers, and the player's account. What it opens lies beside it, on its
// parent.
class vqWindowOption : public ui::SignInWindow, public vqNetworkListener, public vqLayerTextRollListener {
public:
    enum ButtonNumber { // of each switch only one button shows: the one that turns it over
        MusicOff,
        MusicOn,
        SoundOff,
        SoundOn,
        PushOff,
        PushOn,
        Community,
        Support,
        Terms,
        Leave,
        CopyUserId,
        LinkCommunity,
        LinkGameService,
        LinkGameCenter,
        LinkApple,
        Achievements,
        Language,
        Credits
    };
    enum Part { Page = 100, OwnVersion, NewestVersion, UserId, FirstIcon }; // of its table; all buttons lie on the page

    void initWindow();
    void onEndRoll() override;
    void connectResult(int sequence, bool ok, const std::string&, const std::string&, const canvas::Json&) override;

private:
    void clicked(int number) override;
    void clickSwitch(int number);
    void setPush(bool on);
    void updateConfig();
    void showAchievements();
    void showCredits();

    // The account, in window_option_account.cpp
    void addLinkButtons();
    void updateJoinMenu();
    void clickLink(int number);
    void signedIn(int loginType) override;
    void linkAnswered();
    void askToUnlink(int loginType);
    void askToLeave();

    canvas::Weak<vqLayerTextRoll> m_credits;
    int m_linkRequest = -1, m_linkedType = net::NoLogin, m_leaveRequest = -1;
};
