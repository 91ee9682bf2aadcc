#pragma once
#include "platform/desktop/journal.h"
#include "progress/game_progress.h"
#include "shop/store/layer_shop_card.h"
#include "shop/store/layer_shop_card_board.h"
#include "shop/store/window_shop.h"
#include "support/played_server.h"
#include <gtest/gtest.h>

template<class T> std::vector<T*> allOf(canvas::Node& node) { // below it, in the order of drawing
    std::vector<T*> found;
    for (const canvas::Ptr<canvas::Node>& child : node.children()) {
        if (auto* one = dynamic_cast<T*>(child.get()))
            found.push_back(one);
        std::ranges::copy(allOf<T>(*child), std::back_inserter(found));
    }
    return found;
}
template<class T> std::vector<T*> allOf() { return allOf<T>(*canvas::app::scene()); }

inline int64_t owned(int slot) { return vqSave::the().getAsset(slot); }
inline void own(int slot, int64_t amount) { player().asset.setValue(slot, amount); }
inline void back() { vqGame::the().clickBackButton(nullptr); }

inline vqWindowShop* openShop(int type = vqWindowShop::Normal) {
    return vqWindowShop::make(canvas::app::scene(), framework::modalHeight, type);
}
inline std::vector<int> cardsOfTheShop() {
    std::vector<int> indexes;
    for (const vqLayerShopCard* card : allOf<vqLayerShopCard>(*g_windowShop))
        indexes.push_back(card->shopIndex());
    return indexes;
}
inline void chooseCard(int shopIndex) { // also one that is scrolled away
    const canvas::Call call;
    const std::vector<int> cards = cardsOfTheShop();
    const auto found = std::ranges::find(cards, shopIndex);
    ASSERT_NE(found, cards.end()) << shopIndex;
    allOf<vqLayerShopCardBoard>(*g_windowShop)[0]->setSelectInventory(int(found - cards.begin()));
}

// A new player in an empty scene. `sent` holds the requests that he made, the shop's log left out.
template<class Ground> struct Shopping : testing::Test, Ground {
    using enum vqGameResourceData::Slot;
    std::vector<canvas::Json> sent;

    template<class... A>
    explicit Shopping(bool offline, A... arguments)
        : Ground(arguments...) {
        IS_SINGLE_MODE = offline;
        engine::settings::set("store", "pay");
        engine::settings::set("ads", "watch");
        this->game.resetGameData();
        this->save.initGame();
        vqNetwork::the().onRequest = [this](net::Request request, canvas::Json parameters) {
            if (parameters["action"].text() != "log")
                sent.push_back(parameters.set("request", int(request)));
        };
    }
    ~Shopping() override { this->scene()->clear(); }
    std::string numbersSent() {
        std::string numbers;
        for (const canvas::Json& request : std::exchange(sent, {}))
            numbers += (numbers.empty() ? "" : " ") + request["request"].dump();
        return numbers;
    }
};

struct Offline : Shopping<Game> { // at the design's size
    Offline()
        : Shopping(true, canvas::Vec2{1920, 1080}) {}
    void restart() { // only what was saved is left
        scene()->clear();
        save.initGame();
        ASSERT_TRUE(save.loadGame());
    }
};

struct Served : Shopping<PlayedServer> {
    static constexpr const char* refusal = R"({"server_cmd":2000,"error_code":10007})";
    Served()
        : Shopping(false) {}
    void answer(const std::string& entry = "") { // all that waits, with this entry
        pilot.steps(2);
        for (int tries = 0; tries < 20 && network.isWaiting(); ++tries) {
            const canvas::Call call;
            std::erase_if(posts, [](const Posted& one) { return one.post.tag.empty(); }); // for the log server
            const bool plain = entry.empty() || posts.back().envelope()["p"]["action"].text() == "log";
            reply(plain ? "[]" : R"([{"cmd":1,"params":)" + entry + "}]");
        }
        pilot.steps(1);
    }
};
