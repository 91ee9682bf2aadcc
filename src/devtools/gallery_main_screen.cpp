// The gallery's pages of the main screen, and of the two layers that no scene places.
#include "canvas/app.h"
#include "canvas/picture.h"
#include "devtools/gallery.h"
#include "engine/screen_metrics.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/tutorial.h"
#include "gamedata/quests.h"
#include "gamedata/shop.h"
#include "net/server_news.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/season_ticket_manager.h"
#include "shop/products.h"
#include "ui/game_ui_main.h"
#include "ui/layer_company_info.h"
#include "ui/layer_main_menu.h"

namespace devtools {
namespace {
using namespace canvas;

void runEvents() {                 // as many as there is room for
    std::array<int, 2> room{1, 2}; // at the left and at the right
    player().gameEventDataList.clear();
    for (const vqGameDataEvent& row : vqGameDataEventManager::the())
        if (room[row.spawnByServer]-- > 0)
            player().gameEventDataList.push_back({.eventIndex = row.index, .expireSeconds = 5000, .eventProgress = 2});
}

void ownTickets() {
    Json tickets = Json::array();
    for (const vqGameDataShop& row : vqGameDataShopManager::the())
        if (shop::isTicket(row))
            tickets.push(Json().set("shop_index", row.index).set("remain_time", row.durationHour * 3500));
    vqSeasonTicketManager::the().initList(tickets);
}

const GalleryPage mainScreen{"Main screen", [](Node& page) {
                                 startGame();
                                 vqSave::the().initGame();
                                 vqSave::the().setShowDebugFlag(vqSave::AllowsAllAds);
                                 player().nickname = "Player1";
                                 player().addOpenedWebtoonLoadingIndexForNew(1);
                                 vqGame::the().challenge().prevRanking = 2;
                                 g_news.giftSize = g_server.shopEventState = 1;
                                 runEvents();
                                 ownTickets();
                                 Node* town = page.add(build<ColorLayer>(Rgb{158, 215, 124}, 255));
                                 town->setAnchor({0.5f, 0});
                                 town->setScale(page.size().y / app::window().y);
                                 town->add(build<vqGameUiMain>())->initGameUiMain();
                             }};

const GalleryPage startMenu{"Start menu", [](Node& page) {
                                startGame();
                                vqSave& save = vqSave::the();
                                save.setShowDebugFlag((save.getShowDebugFlag() & ~vqSave::SkipsMainMenu) |
                                                      lesson::NoneAtAll);
                                save.initGame();
                                save.loadGameMap(); // its button leads there
                                page.add(build<vqLayerMainMenu>())->initMainMenu();
                                auto* stars = page.add(build<vqLayerCompanyInfo>());
                                stars->setScale(getGameUiScale());
                                stars->setPosition({page.size().x / 2, page.size().y * 0.8f});
                            }};
}
}
