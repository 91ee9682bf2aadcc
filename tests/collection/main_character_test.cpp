#include "collection/book.h"
#include "collection/layer_character_select_list.h"
#include "collection/window_select_main_character.h"

namespace {
using Window = vqWindowSelectMainCharacter;
constexpr int lena = 12, ida = 20;

int first() { return find<vqLayerCharacterSelectList>()->cardAt(0)->getNpcIndex(); }
int counted(int counter) { return player().getDailyQuestStatics().getQuestCount(counter); }

TEST(MainCharacter, changesOnlyWithTheAnswerAndCountsOnlyAChange) {
    Book book;
    player().portrait = lena;
    player().setOpenNpc(lena, true);
    openWindow<Window>(book.scene());
    EXPECT_EQ(first(), lena);
    const auto apply = [&](const std::string& answer) {
        ASSERT_TRUE(book.pilot.press(Window::Apply));
        book.pilot.steps(5);
        if (!answer.empty())
            book.reply(R"([{"cmd":5,"params":)" + answer + "}]");
        while (book.network.isWaiting()) // what was counted is reported
            book.reply("[]");
        book.pilot.steps(5);
    };
    apply(R"({"server_cmd":2002,"portrait":12})");
    EXPECT_EQ(book.sent, std::vector<std::string>{R"(5 {"portrait":12})"});
    EXPECT_EQ(counted(QUEST_COUNT_MAIN_CHARACTER_12), 0);

    book.tap(*find<vqLayerCharacterSelectList>()->cardAt(2));
    EXPECT_TRUE(book.pilot.showing("Three calls."));
    apply("");
    EXPECT_EQ(book.sent.size(), 1u) << "she is locked";

    player().setOpenNpc(ida, true);
    apply(R"({"server_cmd":2000,"error_code":10007})");
    EXPECT_EQ(first(), lena);
    const int before = counted(QUEST_COUNT_MAIN_CHARACTER_20);
    apply(R"({"server_cmd":2002,"portrait":20})");
    EXPECT_EQ(first(), ida);
    EXPECT_EQ(counted(QUEST_COUNT_MAIN_CHARACTER_20), before + 1);
    EXPECT_EQ(book.errors, std::vector<std::string>());
}

TEST(MainCharacter, withoutAServerNothingChangesAndTheNameCanBeChangedOnce) {
    Book book;
    IS_SINGLE_MODE = true;
    player().setOpenNpc(ida, true);
    Window* window = openWindow<Window>(book.scene());
    window->selectCharacter(ida);
    book.pilot.press(Window::Apply);
    EXPECT_EQ(player().portrait, 0);
    EXPECT_EQ(counted(QUEST_COUNT_MAIN_CHARACTER_20), 0);

    book.pilot.steps(30);
    book.pilot.press(framework::answer::Only); // the notice that the choice needs a server
    book.pilot.steps(30);
    EXPECT_TRUE(book.pilot.press(Window::ChangeName));
    EXPECT_TRUE(book.pilot.showing("Changing your name needs a connection to the server."));
    player().nickname = "Biscuit";
    player().changeNicknameCount = 1;
    g_windowSelectMainCharacter->updateWindow();
    book.pilot.steps(1);
    EXPECT_TRUE(book.pilot.showing("Biscuit"));
    EXPECT_FALSE(Book::hasButton(Window::ChangeName));
}
}
