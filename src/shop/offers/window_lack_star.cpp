#include "shop/offers/window_lack_star.h"
#include "framework/kit/looks.h"
#include "framework/kit/window_common.h"
#include "framework/tutorial.h"
#include "gamedata/string_table.h"
#include "shop/products.h"
#include "shop/store/window_shop.h"

using namespace canvas;
using namespace framework;

namespace {
constexpr int teamLead = 35, presenter = 1;
constexpr Vec2 playPlace{353, 110}, alonePlace{556, 110};
constexpr Widget way(int number, int type, Vec2 at) { return popupButton(number, type).size(307, 99).at(at.x, at.y); }
constexpr auto look = table(
    cornerClose(1097, 792), figure("Icn_Star", "Spine_Gui", "Idle").at(575, 545).scale(1.5f).z(2),
    person("Chr_027", "Presentation_Front").dressedAs(teamLead).at(170, 235).scale(0.52f).flipped().z(2).as(presenter),
    picture("ui/Chr_Shadow.png").scale(4).z(-1).in(presenter));

const ListedWindow listed("too few stars", [](Node* parent) { openWindow<vqWindowLackStar>(parent, vqPopupAnswer()); });
}

int vqWindowLackStar::initWindow(vqPopupAnswer answer) {
    const int id = initPopup(Board::Neo2, std::move(answer));
    setTitle(textOf("msg_53"));
    setMessage(textOf("msg_77"), 40, Rect{80, 0, 595, 249});
    widgets.lay(look);
    g_lackPuzzleStartButton = shop::sellsStars() ? playPlace : alonePlace;
    widgets.add(way(Play, button::Play, g_lackPuzzleStartButton));
    if (shop::sellsStars())
        widgets.add(way(Shop, button::BuyWithStar, {759, 110}));
    g_lackStarBoard = board();
    if (vqTutorial& lessons = vqTutorial::the(); lessons.isForceTutorialStory()) {
        lessons.clearCurrentButtonList();
        Node* arrow = board()->add(lessons.makeArrowSprite(), z() + 1);
        arrow->setAngle(90);
        arrow->setPosition(g_lackPuzzleStartButton + Vec2{100, 0});
    }
    return id;
}

void vqWindowLackStar::clicked(int number) {
    if (number == Play)
        return vqWindowCommonPopup::clicked(number);
    if (number == Shop && g_windowShop)
        return;
    Node* below = parent();
    leave();
    if (number == Shop)
        vqWindowShop::make(below, modalHeight, vqWindowShop::Star);
}
