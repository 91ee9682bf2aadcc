// How the town leads into the shop's windows, and goes on after them.
#include "framework/kit/layer_game_asset.h"
#include "shop/hearts/window_heart_default.h"
#include "shop/offers/window_force_ad_popup.h"
#include "shop_fixture.h"
#include "support/town_fixture.h"

namespace {
struct ShopInTown : testing::Test, TownGame {
    std::string shown() { // the windows that stand, once all have had time to come
        pilot.steps(5);
        std::string names;
        for (vqWindowCommon* window : allOf<vqWindowCommon>()) {
            const auto* shop = dynamic_cast<vqWindowShop*>(window);
            names += shop                                          ? "shop " + std::to_string(shop->type())
                     : dynamic_cast<vqWindowForceAdPopup*>(window) ? "offer"
                                                                   : "?";
        }
        return names;
    }
};

TEST_F(ShopInTown, itsPopupsComeOneAfterTheOtherEachOnce) {
    pilot.steps(5);
    vqStateManager::the().setCurrentState("st_stage");
    vqStateManager::the().setCurrentState("st_game");
    player().currentStage = 1009;
    player().adWatchData = {};
    g_server.shopEventData.iap_index = {10011};
    g_showRecommendPuzzleItemStage = 1020;
    town->checkAndReservePopupList();
    for (const char* window : {"offer", "shop 4", "shop 3", "shop 2"}) {
        ASSERT_EQ(shown(), window);
        pilot.steps(30);                                                          // it rests first
        if (g_windowShop && g_windowShop->type() == vqWindowShop::PackageEvent) { // a shop in its place is no end
            ASSERT_TRUE(pilot.press(100));
            ASSERT_EQ(shown(), "shop 0");
            EXPECT_FALSE(pilot.showing("E-Cell")) << "the town's bars shine through";
        }
        back();
    }
    EXPECT_EQ(shown(), "");
    EXPECT_TRUE(town->startPopups().waiting().empty());
}

TEST_F(ShopInTown, eachBarOpensWhereThereIsMoreOfIt) {
    pilot.steps(5);
    std::multiset<std::string> opened;
    for (const vqLayerGameAsset* bar : allOf<vqLayerGameAsset>()) {
        pilot.tap(bar->toWorld(bar->size() * 0.5f));
        opened.insert(shown() + (pilot.showing("Your cells") ? "cells" : pilot.showing("Your hearts") ? "hearts" : ""));
        back();
        pilot.steps(30);
    }
    EXPECT_EQ(opened, (std::multiset<std::string>{"hearts", "cells", "shop 0", "shop 1"}));
}
}
