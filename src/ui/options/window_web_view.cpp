/*
 * Shows a page in a framed window and decides which page to open for the community and for a
 * maintenance. openCommunity either starts the platform's own community or opens the window with
 * the address from the settings.
 */
#include "ui/options/window_web_view.h"
#include "canvas/extras.h"
#include "engine/language.h"
#include "engine/settings.h"
#include "framework/kit/looks.h"
#include "framework/kit/node_helpers.h"
#include "gamedata/string_table.h"
#include "platform/community.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Paper = 1, Ok = 100 };
// The margin counts on both sides, so the page gets 1463 - 56 by 573 - 24, or 1407x549.
constexpr Vec2 paper{1463, 573}, margin{28, 12};
constexpr auto look =
    table(frame("", 1613, 913), slice("ui/Board_popup05_34.34.02", paper.x, paper.y).anchor(0, 0).at(73, 165).as(Paper),
          popupButton(Ok, button::Ok).at(806, 100));

std::string communityPage() { return engine::inLanguage(engine::settings::text("community_page")); }

void openPage(Node* parent) {
    auto* page = openWindow<vqWindowWebView>(parent, textOf("msg_116"), communityPage());
    waitForDoubleTap(*page); // its corner lies over the town's "Community"
}

const ListedWindow listed("community page", openPage);
}

void vqWindowWebView::initWindow(std::string_view title, const std::string& url) {
    ignoreInput();
    answerCloseButtons();
    lay(look);
    widgets.setText(titleId, title);
    auto* page = widgets.node(Paper)->add(PageBox::of(paper - margin * 2, TEXTURE_FONT_NAME(true)));
    page->setAnchor({0, 0});
    page->setPosition(margin);
    page->show(url);
}

// Placed in the destructor, so that the next popup gets its turn however this window goes away.
vqWindowWebView::~vqWindowWebView() { showNextTownPopup(); }

void openCommunity(Node* parent) { isUseNaverCafe() ? cafe::CafeSdk::startHome() : openPage(parent); }

// An address that isn't remote gives way to the community page, so a path into the pack is not
// opened.
std::string maintenancePage(const std::string& sent) { return PageBox::isRemote(sent) ? sent : communityPage(); }
