#include "events/tickets/window_season_ticket.h"
#include "framework/kit/looks.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using namespace framework;

namespace {
enum { LeftHead = 1, LeftBody, RightHead, RightBody, Ok = 100 };

constexpr auto ticketFrame(const char* title, float height) {
    return table(frame(title, 1113, height), popupButton(Ok, button::Ok).at(556, 100));
}

constexpr auto benefit(Widget sign, const char* heading, const char* words, float y) {
    return table(slice("ui/Board_S2", 960, 212).at(556, y), sign.at(190, y),
                 label(heading, 42, {{202, 30, 118}}).left().at(310, y + 62).fit(690),
                 label(words, 32).left().top().at(310, y + 30).wrap(690).fit(0, 120));
}

constexpr auto infoBox(int head, const char* heading, const char* words, float x) {
    return table(
        picture("ui/Board_textback_24.02.png").size(505, 54).anchor(0, 0.5f).at(x, 328).as(head),
        label(heading, 30, {{255, 232, 92}}).at(252, 27).fit(470).in(head),
        picture("ui/Board_textback_29.30.02.png").size(503, 157).anchor(0, 1).at(1, 27).z(-1).in(head).as(head + 1),
        label(words, 32, {{107, 92, 78}}).at(251, 66).fit(463, 110).in(head + 1));
}

constexpr Widget ticket = picture("ui/img_store_30day.png");

constexpr auto description =
    table(ticketFrame("shopadd_desc_106", 792),
          benefit(picture("ui/Icn_ticket_no_videos.png"), "shopadd_desc_130", "shopadd_desc_131", 512),
          benefit(picture("ui/img_builditems_all.png").scale(0.55f), "shopadd_desc_109", "shopadd_desc_110", 282));
constexpr auto ending = table(ticketFrame("shopadd_desc_118", 663), ticket.at(556, 420),
                              label("shopadd_desc_119", 40).at(556, 245).wrap(700).fit(0, 150));
constexpr auto promotion = table(ticketFrame("shopadd_desc_112", 792), ticket.at(556, 546),
                                 label("shopadd_desc_113", 40, {{255, 81, 0}}).at(556, 410).fit(800),
                                 infoBox(LeftHead, "shopadd_desc_114", "shopadd_desc_116", 50),
                                 infoBox(RightHead, "shopadd_desc_115", "shopadd_desc_117", 562));

const ListedWindow described("season ticket", [](Node* parent) { openWindow<vqWindowDescSeasonTicket>(parent); });
const ListedWindow ended("season ticket ended", [](Node* parent) { openWindow<vqWindowSeasonTicketEndPopup>(parent); });
const ListedWindow offered("season ticket offered",
                           [](Node* parent) { openWindow<vqWindowSeasonTicketPromotion>(parent); });
}

void vqWindowDescSeasonTicket::initWindow() {
    answerCloseButtons();
    lay(description);
}

void vqWindowSeasonTicketEndPopup::initWindow() {
    ignoreInput();
    answerCloseButtons();
    lay(ending);
}

vqWindowSeasonTicketEndPopup::~vqWindowSeasonTicketEndPopup() { showNextTownPopup(); }

void vqWindowSeasonTicketPromotion::initWindow() {
    ignoreInput();
    answerCloseButtons();
    lay(promotion);
}

vqWindowSeasonTicketPromotion::~vqWindowSeasonTicketPromotion() {
    if (!m_isGiven)
        showNextTownPopup();
}

void vqWindowSeasonTicketPromotion::clicked(int) {
    tabSound();
    getTicket();
}

void vqWindowSeasonTicketPromotion::getTicket() {
    m_request = player().setClearGameEvent(once::TicketOffer, true, this);
    if (m_request < 0) // no server: there is nothing to wait for
        closeWindow();
}

void vqWindowSeasonTicketPromotion::connectResult(int sequence, bool ok, const std::string&, const std::string&,
                                                  const Json&) {
    if (!ok || sequence != m_request)
        return;
    play(Sound::Reward);
    m_isGiven = true;
    tell(*parent(), textOf("shopadd_desc_125"), showNextTownPopup, {.over = parent()});
    closeWindow();
}
