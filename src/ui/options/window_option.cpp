/*
 * Builds the options page from constant widget tables and sends each tap on by its button number.
 * Switches change the save, take effect and are then shown anew by updateConfig; the other buttons
 * open windows, pages or the credits, or go on to the account's methods. The paper has to be laid
 * before the buttons, because they lie on its Page. The credits lie on the parent, above this
 * window, and report back through onEndRoll.
 */
#include "ui/options/window_option.h"
#include "canvas/app.h"
#include "engine/bgm.h"
#include "engine/engine_root.h"
#include "engine/file.h"
#include "engine/settings.h"
#include "engine/string_helper.h"
#include "framework/game.h"
#include "framework/kit/buttons.h"
#include "framework/kit/node_helpers.h"
#include "framework/kit/questions.h"
#include "framework/kit/status_texts.h"
#include "gamedata/string_table.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "ui/account/window_confirm_terms.h"
#include "ui/options/support_mail.h"
#include "ui/options/window_select_language.h"
#include "ui/options/window_web_view.h"

using namespace canvas;
using namespace framework;

namespace {
using enum vqWindowOption::ButtonNumber;
using enum vqWindowOption::Part;
constexpr Ink brown{{111, 89, 68}}, onBlue{{255, 255, 255}, {18, 92, 134}, 3},
    onGreen{{255, 255, 255}, {42, 107, 38}, 3};
constexpr int toastDuration = 2;
constexpr float creditsSpeed = 42;

// The anchor is the lower left corner, so x and y are measured from there on the Page.
constexpr Widget plate(int number, const char* face, float w, float h, float x, float y) {
    return textButton(number, face, "", 20).size(w, h).anchor(0, 0).at(x, y).in(Page);
}

// The icon gets an id of its own, FirstIcon plus the button's number, so that switchPair can lay a
// cross on it.
constexpr auto switchButton(int number, const char* key, const char* icon, float y) {
    return table(plate(number, "ui/Btn_store02_22_2", 317, 90, 685, y),
                 label(key, 44, onBlue).at(188, 49).fit(184).in(number),
                 picture(icon).at(52, 47).in(number).as(FirstIcon + number));
}

// Both buttons lie on the same spot, and updateConfig shows one of them. The first turns the thing
// off, so it carries the icon for "on"; its twin must have the next number. For SoundOff, 2, the
// icons get the ids 106 and 107, and the cross lies on 107.
constexpr auto switchPair(int off, const char* key, const char* whileOn, const char* whileOff, float y) {
    return table(switchButton(off, key, whileOn, y), switchButton(off + 1, key, whileOff, y),
                 picture("ui/btn_close_03.png").at(36, 28).in(FirstIcon + off + 1));
}

constexpr auto serviceButton(int number, const char* key, const char* icon, float x, float y) {
    return table(plate(number, "ui/Btn_N_A", 252, 75, x, y), picture(icon).at(41, 41).scale(0.9f).in(number),
                 label(key, 32, onPaper).at(154, 41).fit(160).in(number));
}

constexpr auto largeButton(int number, const char* key, const char* icon, float x) {
    return table(plate(number, "ui/Btn_story_20.02", 266, 79, x, 369), picture(icon).at(38, 42).scale(0.8f).in(number),
                 label(key, 32, onGreen).at(163, 42).fit(190).in(number));
}

constexpr auto smallButton(int number, const char* key, float x, float y, float width) {
    return table(plate(number, "ui/Btn_N_B", width, 57, x, y),
                 label(key, 30, {onPaper.text}).at(width / 2, 32).fit(width - 24).in(number));
}

// The labels without words are filled in by initWindow, which finds them by their ids. Whatever
// lies in Page must come after the slice that bears this id.
constexpr auto paper = table(
    board("ui/Board_collection_128.04", 1154, 887), label("msg_111", 60, heavy(onBoard)).at(577, 819).fit(700).z(4),
    slice("ui/Board_collection_56.2", 1047, 693).anchor(0.5f, 0).at(577, 70).as(Page),
    picture("ui/Clip_A04.png").at(100, 642).z(100).in(Page),
    label("", 32, brown).left().at(95, 537).fit(560).in(Page).as(OwnVersion),
    label("", 32, brown).left().at(95, 484).fit(560).in(Page).as(NewestVersion), dots<20>(157, 333, Page),
    label("msg_137", 32, brown).right().at(339, 294).fit(260).in(Page),
    slice("ui/Board_textsback_26.2", 275, 42).anchor(0, 0.5f).at(349, 294).in(Page),
    label("", 24, brown).at(486, 294).fit(250).in(Page).as(UserId),
    slice("ui/Board_textsback02_26_2_26", 956, 218).anchor(0.5f, 0).at(523, 34).in(Page),
    label("msg_121", 26, brown).at(805, 197).fit(370, 90).in(Page), dots<6>(692, 148, Page),
    closeButton(Close::Book, 1000, 750).in(Page));

constexpr auto buttons =
    table(switchPair(MusicOff, "msg_112", "ui/Icn_musicon.png", "ui/Icn_musicoff.png", 555),
          switchPair(SoundOff, "msg_113", "ui/Icn_volumeon.png", "ui/Icn_volumeoff.png", 456),
          switchPair(PushOff, "msg_114", "ui/Icn_bgmon.png", "ui/Icn_bgmoff.png", 357),
          serviceButton(Community, "msg_116", "ui/Icn_cafe.png", 75, 155),
          serviceButton(Support, "msg_119", "ui/Icn_Q&A.png", 348, 155),
          serviceButton(Terms, "msg_120", "ui/Icn_-provision.png", 75, 60),
          serviceButton(Language, "language_0", "ui/Icn_language.png", 348, 60),
          smallButton(Leave, "msg_117", 348, 571, 266), smallButton(CopyUserId, "msg_118", 681, 264, 196),
          largeButton(Achievements, "msg_160", "ui/Icn_achievements.png", 75),
          largeButton(Credits, "msg_299", "ui/Icn_credits.png", 348));

const ListedWindow listed("options", [](Node* parent) { openWindow<vqWindowOption>(parent); });

void toast(std::string_view words) {
    vqEngineRoot::the().showToast(vqStringHelper::replaceEnterCodeToLineFeed(words), toastDuration);
}

// Without a server the page shows an offline text in place of the id, so there is nothing to copy.
void copyUserId(Node& window) {
    if (refuseOffline(window))
        return;
    vqEngineRoot::the().copyToClipboard(player().userId);
    toast(textOf("msg_141"));
}

// For "Hi {a}!" the braces are at 3 and 5: "Hi " and the text of "a" are appended, "!" remains and
// is added after the loop. Without a "{" the search for "}" starts at npos and fails too, which
// ends the loop; a "{" that is never closed stays as it is. Texts put in aren't searched for
// further keys.
std::string withTexts(std::string_view page) { // in place of each {key}
    std::string filled;
    for (size_t open, close; (close = page.find('}', open = page.find('{'))) != page.npos;
         page.remove_prefix(close + 1))
        filled.append(page.substr(0, open)).append(textOf(page.substr(open + 1, close - open - 1)));
    return vqStringHelper::replaceEnterCodeToLineFeed(filled.append(page));
}

// Offline, a value kept from the server gives way to a text that says so.
std::string fromServer(const std::string& value) { return IS_SINGLE_MODE ? textOf("msg_offline") : value; }
}

// updateConfig comes last, because it shows and hides buttons that must already lie on the page.
// It also brings the pushes in line with the save, so opening the window does that too.
void vqWindowOption::initWindow() {
    lay(paper);
    widgets.lay(buttons);
    Node& page = *widgets.node(Page);
    page.add(makeProfileTitleLayer(textOf("msg_115")), 1)->setPosition({77, 581});
    widgets.setText(OwnVersion, textOf("msg_135") + " : " + vqEngineRoot::getVersionString());
    widgets.setText(NewestVersion, textOf("msg_136") + " : " + fromServer(g_server.lastVersionAos));
    widgets.setText(UserId, fromServer(player().userId));
    addLinkButtons();
    updateConfig();
}

void vqWindowOption::clicked(int number) {
    // This relies on the six switches standing first in ButtonNumber. clickSwitch plays the tap
    // sound itself, after the change, hence the return.
    if (number <= PushOn)
        return clickSwitch(number);
    switch (number) {
    // Returns as well, because the sound depends on whether the player is signed in.
    case Achievements: return showAchievements();
    case Community:
        // The page goes on the parent, as this window is about to close and would take its
        // children along. Closing waits for the next step, so the rest of this method still runs
        // on a living window.
        openCommunity(parent());
        closeInNextStep();
        break;
    case Support: vqEngineRoot::the().openUrl(ui::supportMailUrl()); break;
    // With false the terms are only for reading, and closing them doesn't end the game.
    case Terms: openWindow<vqWindowConfirmTerms>(parent(), false); break;
    case Leave: askToLeave(); break;
    case CopyUserId: copyUserId(*this); break;
    case Language: openWindow<vqWindowSelectLanguage>(parent()); break;
    case Credits: showCredits(); break;
    default: clickLink(number);
    }
    tabSound();
}

// The setters change the save in memory, saveConfig then keeps it, and updateConfig reads it back
// to swap the buttons. A new switch needs its own case, since the default takes whatever is left
// as the push switch.
void vqWindowOption::clickSwitch(int number) {
    vqSave& save = vqSave::the();
    switch (number) {
    case MusicOff:
    case MusicOn:
        save.setUseBgm(number == MusicOn);
        // The flag alone doesn't touch music that is already playing, so it is paused or resumed
        // here.
        number == MusicOn ? vqBGM::the().resume() : vqBGM::the().pause();
        break;
    case SoundOff:
    case SoundOn: save.setUseSound(number == SoundOn); break;
    default: setPush(number == PushOn);
    }
    tabSound(); // only now, so that it tells whether sounds are on
    save.saveConfig();
    updateConfig();
    // Each pair starts at an even number, so flipping the lowest bit gives the twin: 2 becomes 3,
    // and 3 becomes 2.
    restButton(*widgets.get<Button>(number ^ 1)); // its twin, which lies now where the finger is
}

// No listener is given to the request: the choice counts on this device whatever the server
// answers. clickSwitch does the saveConfig afterwards.
void vqWindowOption::setPush(bool on) {
    vqSave::the().setUsePush(on);
    vqNetwork::the().connect(net::Request::UserSetting, Json::object().set("use_push", on), nullptr, true);
    toast(getCurrentDateString() + "|" + textOf(on ? "msg_131" : "msg_132"));
}

void vqWindowOption::updateConfig() {
    const vqSave& save = vqSave::the();
    const std::pair<int, bool> switches[] = {
        {MusicOff, save.isUseBgm()}, {SoundOff, save.isUseSound()}, {PushOff, save.isUsePush()}};
    for (const auto& [off, isOn] : switches) {
        // The button numbered "off" shows while the thing is on, because a tap on it turns it off.
        widgets.show(off, isOn);
        widgets.show(off + 1, !isOn);
    }
    save.isUsePush() ? vqGame::the().updateAllPush() : vqGame::the().cancelAllPush();
}

// A player who isn't signed in hears the "disabled" sound and, where Google Play is used, is sent
// to sign in; the achievements then need another tap.
void vqWindowOption::showAchievements() {
    if (vqGame::the().isGameCenterSignedIn()) {
        gcShowAchievement();
        return tabSound();
    }
    vqGame::the().playSound("sound/snd_menu_disable", "wav");
    if (USE_GOOGLE_PLAY_GAME_SERVICE)
        gcSignIn();
}

// If the text can't be read, nothing opens. Its {key} marks are filled in the current language
// before it starts to roll.
void vqWindowOption::showCredits() {
    const auto credits = vqFile::getResourceFileData("res/staff_roll.txt");
    if (!credits)
        return;
    m_credits = parent()->add(build<vqLayerTextRoll>(), coverHeight);
    m_credits->initTextRoll(withTexts(*credits), creditsSpeed, this);
}

// The layer calls this from its own update or touch. Forgetting it afterwards makes a second call
// do nothing.
void vqWindowOption::onEndRoll() {
    if (m_credits)
        m_credits->leave();
    m_credits = nullptr;
}
