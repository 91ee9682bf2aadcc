/*
 * Checks the engine's helpers below the scene level: random draws, text cutting, number parsing,
 * compression, logging and files. Lines collects what the logger writes, so that a test can
 * compare whole entries in their order. The file tests hold a canvas::Pilot while they write under
 * short names, then read the bytes back through vqFile. The generator keeps its state between
 * calls, so the test of the draws sets the seed before it relies on a sequence.
 */
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "engine/file.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/string_helper.h"
#include <gtest/gtest.h>
#include <sys/stat.h>

namespace {
using Texts = std::vector<std::string>;

TEST(Lib, drawsStayInsideTheirBounds) {
    vqLib::initRandomSeed(7);
    bool low = false, high = false;
    for (int i = 0; i < 2000; ++i) {
        // A lower bound of -5 must still give 0 to 5. For 200 with 50 the result may reach 300,
        // which is 200 plus 50 percent of it, and 1 scaled by 1.5 may come out as 1 or 2.
        const int n = vqLib::nextRandom(-5, 5), v = vqLib::getRandomValue(200, 50),
                  scaled = vqLib::nextRandom(1, 1, 1.5f);
        ASSERT_TRUE(n >= 0 && n <= 5 && v >= 200 && v <= 300 && (scaled == 1 || scaled == 2))
            << n << " " << v << " " << scaled;
        ASSERT_LT(vqLib::nextFloat(3), 3.f);
        // Both ends belong to the range, so 2000 draws over six values have to meet 0 and 5 at
        // least once.
        low |= n == 0, high |= n == 5;
        ASSERT_FALSE(vqLib::isMatchProbability(0) || vqLib::isMatchProbabilityFloat(0));
        ASSERT_TRUE(vqLib::isMatchProbability(100) && vqLib::isMatchProbabilityFloat(100));
    }
    EXPECT_TRUE(low && high);

    vqLib::initRandomSeed(7);
    const int first = vqLib::nextRandom(0, 1 << 20);
    // Setting the seed again restarts the sequence. If one of the two calls below took a number
    // from it, the last draw would be the second of the sequence and differ from first.
    vqLib::initRandomSeed(7);
    EXPECT_EQ(vqLib::nextRandom(-4, -4), -4); // draws nothing,
    vqLib::lookFloat(0, 1);                   // and looks draw elsewhere
    EXPECT_EQ(vqLib::nextRandom(0, 1 << 20), first);
}

TEST(Lib, cutsTextsAsSheetsNeedIt) {
    // A delimiter at the end leaves an empty last part, but an empty text has no parts at all.
    // Blanks around a part are cut off, while a tab stays.
    EXPECT_EQ(vqLib::Tokenize("a,", ","), (Texts{"a", ""}));
    EXPECT_EQ(vqLib::Tokenize("", ","), Texts{});
    EXPECT_EQ(vqLib::Tokenize(" x ;\ty ", ";"), (Texts{"x", "\ty"}));
    // Quotes protect a comma from splitting, and an ampersand stands for a comma inside a part.
    EXPECT_EQ(vqLib::getStringList(R"(1,"a,b",c&d)"), (Texts{"1", "a,b", "c,d"}));
    // Text that was put in is not searched again, or replacing "a" by "aa" would never end. An
    // empty search text changes nothing.
    EXPECT_EQ(vqLib::replace("aaa", "a", "aa"), "aaaaaa");
    EXPECT_EQ(vqLib::replace("aaa", "", "b"), "aaa");
    EXPECT_EQ(vqLib::base64_decode("aGk!rest"), "hi");
}

TEST(StringHelper, readsAndWritesNumbers) {
    // A blank is accepted before a number but not after it; parseInt below is laxer and stops at
    // the first letter.
    EXPECT_TRUE(vqStringHelper::isNumber(" 7") && vqStringHelper::isNumber("-3.5") && vqStringHelper::isNumber("3."));
    EXPECT_FALSE(vqStringHelper::isNumber("7 ") || vqStringHelper::isNumber("12a") || vqStringHelper::isNumber(""));
    EXPECT_EQ(vqStringHelper::toString(1234567.f), "1.23457e+06");
    EXPECT_EQ(vqStringHelper::parseInt("12abc"), 12);
    EXPECT_TRUE(vqStringHelper::parseBool("True"));
    EXPECT_FALSE(vqStringHelper::parseBool("1"));
    // The first two digits, FF, become 1 in the second field of vqColorF; the first field stays 0.
    EXPECT_EQ(vqStringHelper::parseColorF("FF0000"), (vqColorF{0, 1, 0, 0}));
    bool ok = false;
    // Empty parts between commas are skipped, so two numbers remain and ok is set. Two numbers for
    // a vector of three clear it.
    EXPECT_EQ(vqStringHelper::parseVector2f(" 1.5,,2 ", ok), (CVector2<float>{1.5f, 2}));
    EXPECT_TRUE(ok);
    vqStringHelper::parseVector3f("1,2", ok);
    EXPECT_FALSE(ok);
}

TEST(Lib, damagedStreamsThrow) {
    // The length 3 is needed to take in the zero byte; without it the text would end after "a".
    const std::string text("a\0b", 3), packed = compress_string(text, 9);
    EXPECT_EQ(decompress_string(packed), text);
    EXPECT_THROW(decompress_string(packed.substr(0, packed.size() - 2)), std::runtime_error);
}

struct Lines { // what the logger writes meanwhile
    vqLogger logger;
    Texts seen;
    Lines() {
        // The inner brackets matter: they make a std::string first, since tag + ":" would try to
        // add two pointers. The callback holds this, so a Lines must stay where it was built.
        logger.setOutput(
            [this](int, const char* tag, std::string_view text) { seen.push_back(tag + (":" + std::string(text))); });
    }
};

TEST(Logger, writesOnlyUpToItsLevel) {
    Lines lines;
    lines.logger.setLogLevel(0);
    lines.logger.log(3, "no");
    // Without arguments the text is not taken as a format, so its percent signs arrive unchanged.
    lines.logger.log(0, "100% %s");
    lines.logger.log(0, "%s has %d", "it", 5);
    EXPECT_EQ(lines.seen, (Texts{"ERROR:100% %s", "ERROR:it has 5"}));
}

TEST(File, keepsTheOldFileUntilTheNewOneIsWhole) {
    canvas::Pilot pilot;
    {
        vqFile file;
        ASSERT_TRUE(file.wOpenF("a"));
        file.writeInt(1);
        file.writeBool(true);
        file.writeString("abc");
        EXPECT_FALSE(vqFile::isExistFile("a"));
    }
    // The end of the block finished the file. An int takes four bytes with the lowest first, a
    // bool one, and a string its four-byte length before its characters: 4 + 1 + 4 + 3 = 12.
    EXPECT_EQ(vqFile::getAppFileData("a"), std::string("\1\0\0\0\1\3\0\0\0abc", 12));

    vqFile file;
    ASSERT_TRUE(file.wOpenF("a"));
    file.writeInt(2);
    mkdir(vqFile::getRealPath("a.new").c_str(), 0700); // the new file can't be made
    EXPECT_FALSE(file.close());
    ASSERT_TRUE(file.rOpenF("a"));
    EXPECT_EQ(file.readInt(), 1);
    EXPECT_TRUE(file.readBool());
    std::string text;
    file.readString(text);
    EXPECT_EQ(text, "abc");
    EXPECT_FALSE(file.failed());

    // From byte 1 the length is read as 0, 0, 0, 1, which is 16777216 in a file of 12 bytes. The
    // read must empty text and mark the file as failed.
    file.seek(1, 0); // a length that runs past the end
    file.readString(text);
    EXPECT_TRUE(text.empty() && file.failed());
}

TEST(File, opensAsItsModeSays) {
    canvas::Pilot pilot;
    EXPECT_FALSE(vqFile().rOpenF("a", "r+b"));
    // The order counts, as each mode works on what the one before left: wb starts with one x, ab
    // and a+ append, a write under rb changes nothing, and w+ begins anew.
    for (const auto& [mode, after] : {std::pair{"wb", "x"}, {"ab", "xx"}, {"a+", "xxx"}, {"rb", "xxx"}, {"w+", "x"}}) {
        vqFile file;
        ASSERT_TRUE(file.rOpenF("a", mode));
        file.write("x", 1);
        file.close();
        EXPECT_EQ(vqFile::getAppFileData("a"), after) << mode;
    }
}

TEST(File, tellsEmptyFromMissing) {
    canvas::Pilot pilot;
    Lines lines;
    lines.logger.setLogLevel(0);
    ASSERT_TRUE(vqFile::createDummyFile("empty"));
    EXPECT_EQ(vqFile::getAppFileData("empty"), "");
    EXPECT_EQ(vqFile::getResourceFileData(vqFile::getRealPath("empty")), std::nullopt);
    EXPECT_EQ(vqFile::getFileData(canvas::files::writableFolder()), std::nullopt);
    // Two entries match the two reads that gave nullopt; reading the empty file as app data is no
    // error.
    EXPECT_EQ(lines.seen.size(), 2u);
    EXPECT_EQ(vqFile::getFileExtension("map.tmx"), "tmx");
    EXPECT_EQ(vqFile::getFileExtension("noext"), "noext");
}

TEST(File, takesLinesOffAText) {
    Lines lines;
    // Each call takes one line off rest. A carriage return is dropped only before a newline; alone
    // it stays in the line and is logged. Nothing follows the last newline, so the result is
    // nullopt and not an empty line.
    std::string_view rest = "a\r\nb\rc\n";
    EXPECT_EQ(vqFile::readLine(rest), "a");
    EXPECT_EQ(vqFile::readLine(rest), "b\rc");
    EXPECT_EQ(vqFile::readLine(rest), std::nullopt);
    EXPECT_EQ(lines.seen, Texts{"ERROR:lone carriage return"});
}
}
