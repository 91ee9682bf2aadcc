#include "canvas/text.h"
#include "collection/layer_employee_list.h"
#include "collection/layer_horoscope_card.h"
#include "engine/resource_manager.h"
#include "gamedata/shop.h"
#include "progress/game_progress.h"
#include "support/figures.h"
#include "support/game_fixture.h"

namespace {
using namespace canvas;

std::vector<const Text*> linesOf(const Node& node) {
    std::vector<const Text*> lines;
    if (auto* text = dynamic_cast<const Text*>(&node))
        lines.push_back(text);
    for (const Ptr<Node>& child : node.children())
        std::ranges::copy(linesOf(*child), std::back_inserter(lines));
    return lines;
}

TEST(EmployeeCards, whoIsHiredStandsFirstAndOnceAndTheOthersAreGrey) {
    Game game;
    game.game.resetGameData();
    vqResourceManager::the().loadResourceFile("main_res.xml");
    player() = {};
    auto otto = std::make_unique<vqGameProgressDataEmployee>();
    otto->itemDataIndex = 7;
    player().addGameProgressDataInventory(std::move(otto), -1, false);

    auto* list = addCardList<vqLayerEmployeeList>(game.scene(), {0, 0, 1000, 813});
    list->initEmployeeList();
    const auto isOtto = [](const vqLayerEmployeeCard* card) { return card->getEmployeeCardData().unitIndex == 7; };
    EXPECT_EQ(std::ranges::count_if(list->cards(), isOtto), 1);
    EXPECT_FALSE(list->getLayerEmployeeCardByInventoryIndex(int(list->cards().size())));

    vqLayerEmployeeCard& card = *list->cardAt(0);
    const auto hired = linesOf(card), other = linesOf(*list->cardAt(1));
    ASSERT_EQ(hired.size(), 3u);
    EXPECT_EQ(hired[0]->text(), "Otto (M)");
    EXPECT_EQ(hired[2]->text(), "Rank : Junior");
    EXPECT_EQ(other.at(2)->text(), "Rank : --");
    EXPECT_GT(other[2]->color().r, hired[2]->color().r);

    const auto pieces = [&] { return card.children()[0]->children().size(); };
    const size_t plain = pieces();
    card.selectCard(true);
    card.selectCard(true);
    EXPECT_EQ(pieces(), plain + 1);
    card.selectCard(false);
    EXPECT_EQ(pieces(), plain);
    EXPECT_EQ(game.errors, std::vector<std::string>());
}

TEST(FortuneCard, hasEndedAfterOneWholeSelectOrAtOnceWithoutAFigure) {
    Game game;
    files::setSearchPaths({"res/", figures() + "/"});
    game.write("kq - daily_reward.csv", "index,spine_card,title_msg_id\nBEGIN\n1,fortune,msg_12\n2,lost,msg_12\nEND\n");
    vqGameDataDailyRewardManager::the().init();
    const auto chosen = [&](int row) {
        auto* card = game.scene()->add(build<vqLayerHoroscopeCard>());
        card->initCard(row);
        game.pilot.steps(40); // more than one "Idle"
        card->setSelected();
        return card;
    };
    EXPECT_TRUE(chosen(2)->isEndSelectedAnimation());
    EXPECT_TRUE(chosen(99)->isEndSelectedAnimation());

    const vqLayerHoroscopeCard* card = chosen(1);
    game.pilot.steps(58);
    EXPECT_FALSE(card->isEndSelectedAnimation());
    game.pilot.steps(10);
    EXPECT_TRUE(card->isEndSelectedAnimation());
}
}
