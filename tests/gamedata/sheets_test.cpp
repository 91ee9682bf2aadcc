#include "engine/language.h"
#include "engine/screen_metrics.h"
#include "engine/settings.h"
#include "gamedata/cipher.h"
#include "gamedata/table.h"
#include "support/gamedata_fixture.h"

namespace {
struct Row : vqGameDataCommon {
    int count = 7;
    std::string title;
    std::vector<int> list;
};
constexpr gamedata::Column<Row> columns[] = {{"count", gamedata::into<&Row::count>},
                                             {"title", gamedata::into<&Row::title>},
                                             {"list", gamedata::into<&Row::list>}};
struct Rows : gamedata::Table<Row> {
    Rows()
        : Table("rows", columns) {}
};

TEST_F(GameData, rowsOfASheetBecomeRecords) {
    write("rows",
          "# a note\nindex, id ,title,id,list\n5,never read\nBEGIN,,\n"
          "5,five,\"x, y\",,3; 5\n// a note\n\"// another\n2,two,t,,3;;5\r\n5,again,,,\n\n9,short\nEND,,\n1,x,x,x,x\n");
    Rows rows;
    rows.init();
    ASSERT_EQ(rows.getCommonGameDataSize(), 3);
    auto& five = *rows.getCommonGameDataByIndex(5);
    EXPECT_EQ(five.id, "five") << "the first row of an index wins";
    EXPECT_EQ(five.title, "\"x") << "every comma ends a cell";
    EXPECT_EQ(five.count, 5) << "a missing column reads the first cell";
    EXPECT_EQ(rows.getCommonGameDataByOrder(-1), rows.getCommonGameDataById("two"));
    EXPECT_EQ(rows.getCommonGameDataByOrder(0)->list, (std::vector{3, 0, 5}));
    EXPECT_EQ(rows.getCommonGameDataByOrder(3), nullptr);
    EXPECT_EQ(rows.getCommonGameDataByIndex(1), nullptr);
    EXPECT_EQ(rows.getSheetDataInt(0, "title"), 0);
    EXPECT_EQ(rows.getLineNumberByRowItemName("id", "again"), 2);
    EXPECT_NE(log.find("kq - rows.csv, line 10: an empty line"), log.npos) << log;
    EXPECT_NE(log.find("line 11: cells are missing"), log.npos) << log;

    for (auto broken : {"", "# only a note", "index,id\n1,2\n", "\nindex,id\nBEGIN\n1,2\n"}) {
        log.clear();
        write("rows", broken);
        rows.init();
        EXPECT_EQ(rows.getCommonGameDataSize(), 0) << broken;
        EXPECT_NE(log.find("kq - rows.csv: no "), log.npos) << broken;
    }
}

TEST_F(GameData, packedTextsAreDecryptedWhole) {
    engine::settings::set("sheet_key", "sixteen-sign-key");
    engine::settings::set("sheet_iv", "sixteen-sign-blk");
    std::string packed = "nkUXLSPFTqhcZ3qDO8Mset4l2/QyjcyJPKgwi1eb9/c="; // 32 bytes of text: nothing is filled up
    EXPECT_EQ(gamedata::unpack(packed, "x"), "index,en\nBEGIN\n7,ab\n8,cd\n9,efghi");
    EXPECT_FALSE(gamedata::unpack(packed.substr(4), "half.csv"));
    EXPECT_NE(log.find("half.csv"), log.npos);
    engine::settings::set("sheet_key", "short");
    EXPECT_FALSE(gamedata::unpack(packed, "x"));
}

TEST_F(GameData, textsFollowTheLanguage) {
    write("string", "index,en,ko,jp\nnone,a,b,c\nBEGIN\nhi,\"Hi, \"\"you\"\" & me\",안녕,\nhi,late,,\n"
                    "left,%d left,%d 남음,残り%d\nempty,,,\nEND\n");
    texts.initString(0);
    EXPECT_EQ(texts.getString("hi"), "Hi, \"you\" , me");
    EXPECT_EQ(texts.format("left", 3), "3 left");
    EXPECT_EQ(texts.getString("none"), "");
    EXPECT_TRUE(texts.isExistString("empty") && !texts.isExistString("none"));
    EXPECT_NE(log.find("empty data is null(line=empty,,,)"), log.npos);
    for (int language : {1, 2, 7, -1}) {
        texts.initString(language);
        EXPECT_EQ(texts.getString("hi"), "안녕") << language;
    }
    save.setLanguage(2);
    texts.init();
    EXPECT_EQ(texts.format("left", 3), "残り3");
    EXPECT_EQ(TEXTURE_FONT_NAME(true, false, "BMHANNAPro.ttf"), "font/NotoSansMonoCJKjp-Bold.otf");
    save.setLanguage(1);
    EXPECT_EQ(TEXTURE_FONT_NAME(true) + TEXTURE_FONT_NAME(false), "font/BMHANNAPro.ttf");
}

TEST(ScreenMetrics, fitTheWindow) {
    struct Case {
        canvas::Vec2 window;
        int type;
        float ui;
        CVector2<float> centre;
    };
    for (auto& want : {Case{{1920, 1080}, 4, 1, {150, 0}}, Case{{2400, 1080}, 4, 1, {390, 0}},
                       Case{{1280, 720}, 3, 2 / 3.f, {100, 0}}, Case{{1024, 600}, 5, 1024 / 1920.f, {62, 0}},
                       Case{{960, 640}, 0, 0.5f, {0, 0}}, Case{{480, 320}, 1, 0.25f, {0, 0}},
                       Case{{800, 600}, 2, 800 / 1920.f, {0, 33.33333f}}}) {
        canvas::Pilot pilot({}, canvas::Pilot::headless(want.window));
        vqLogger logger;
        logger.setLogLevel(vqLogger::Error);
        initAppSizeInfo();
        EXPECT_EQ(g_appSizeType, want.type) << want.window.x;
        EXPECT_FLOAT_EQ(getGameUiScale(), want.ui) << want.window.x;
        EXPECT_NEAR(g_scaledCenterPos.x, want.centre.x, 0.01) << want.window.x;
        EXPECT_NEAR(g_scaledCenterPos.y, want.centre.y, 0.01) << want.window.x;
        EXPECT_EQ(getTextureFontSize(24), int(24 * std::min(want.window.x / 960, want.window.y / 640)));
    }
}
}

TEST(Cipher, ofLinesWritesNoZeroAndUndoesItself) {
    std::string line = "abca", tooShort = "a";
    EXPECT_EQ(encryptLine("aB", line), 4);
    EXPECT_EQ(line, "a \x02#");
    decryptLine("aB", line);
    EXPECT_EQ(line, "abca");
    encryptLine("xy", tooShort);
    EXPECT_EQ(tooShort, "a");
}
