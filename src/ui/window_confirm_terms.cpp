/*
 * Shows the terms as two or three pages side by side, either to be read or to be agreed to. When
 * consent is due, two boxes replace the Ok button, and closing the window ends the game until both
 * are ticked. The consent is then saved and the window closes normally.
 */
#include "ui/window_confirm_terms.h"
#include "canvas/extras.h"
#include "engine/screen_metrics.h"
#include "framework/app_end.h"
#include "platform/services.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace framework;

namespace {
// The ticks take the ids Tick + 0 and Tick + 1, that is 3 and 4, so Page starts at 5.
enum { AgreeTerms, AgreePrivacy, Ok, Tick, Page = Tick + 2 };
constexpr auto look = frame("msg_148", 1390, 792, 1143);

constexpr auto agree(int number, float x) { // a box to tick, and its words
    return table(pictureButton(number, "ui/Check_N02.png").at(x - 41, 181),
                 picture("ui/Check_N01.png").at(32, 32).in(number).as(Tick + number),
                 label("button_normal_30", 36).at(x, 181).left().fit(415));
}
constexpr auto consent = table(agree(AgreeTerms, 255), agree(AgreePrivacy, 926));
constexpr auto reading = table(popupButton(Ok, 43).size(336, 99).at(695, 101));

const ListedWindow mustAgree("terms at the start",
                             [](canvas::Node* parent) { openWindow<vqWindowConfirmTerms>(parent, true); });
const ListedWindow justReading("terms", [](canvas::Node* parent) { openWindow<vqWindowConfirmTerms>(parent, false); });
}

void vqWindowConfirmTerms::initWindow(bool mustAgree) {
    // Must be set before addPages, which reads it to choose the files.
    m_mustAgree = mustAgree;
    lay(look);
    addPages();
    widgets.lay(mustAgree ? std::span<const Widget>(consent) : reading);
    if (mustAgree)
        for (const int number : {AgreeTerms, AgreePrivacy})
            widgets.show(Tick + number, false);
    popIn();
}

// The third page comes only when reading, in a language other than 1, and where the EU policy
// applies.
void vqWindowConfirmTerms::addPages() {
    std::vector<const char*> files{"terms/term_en.html", "terms/pp_en.html"};
    if (vqSave::the().getLanguage() == 1)
        files = {"terms/term.html", "terms/term2.html"};
    else if (!m_mustAgree && isUseEUPrivacyPolicy())
        files.push_back("terms/pp_eu.html");
    // Three pages start at 47, 482 and 917 and end at 1343; two start at 50 and 704 and end at
    // 1341. Both fit the frame's 1390.
    const bool three = files.size() == 3;
    const Vec2 size{three ? 426.f : 637.f, 364};
    float x = three ? 47 : 50;
    for (const char* file : files) {
        canvas::Node* paper =
            widgets.add(slice("ui/Board_popup05_34.34.02", size.x, size.y).anchor(0, 0).at(x, 223).as(Page));
        auto* text = paper->add(canvas::PageBox::of(size - Vec2{20, 20}));
        text->setAnchor({0, 0});
        text->setPosition({10, 10});
        text->show(file);
        x += size.x + (three ? 9 : 17);
    }
}

void vqWindowConfirmTerms::clicked(int number) {
    tabSound();
    if (number == Ok)
        return closeWindow();
    // Ok has returned above, so the number is 0 or 1 and serves as the index. A second tap takes
    // the tick away again.
    m_agreed[size_t(number)] ^= true;
    widgets.show(Tick + number, m_agreed[size_t(number)]);
    if (!m_agreed[0] || !m_agreed[1])
        return;
    vqSave::the().getGameProgressDataRef().isCheckedPrivacyPolice = true;
    vqSave::the().saveGame(false);
    // Has to be cleared before closeWindow, which would otherwise end the game right after the
    // player agreed.
    m_mustAgree = false;
    closeWindow();
    trackFunnel("First_login02");
}

// Overridden so that closing can't get round the consent while it is still due.
void vqWindowConfirmTerms::closeWindow() { m_mustAgree ? exitGame() : vqWindowCommon::closeWindow(); }
