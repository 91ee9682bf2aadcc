/*
 * Holds the wire format to fixed texts, so that neither side can change it alone. A request is a
 * form body: c tells whether q was compressed, and q is base64 in URL encoding, while an answer is
 * compressed base64 without that encoding. Scrambling depends on a key that the fixture sets
 * before each test. The other tests cover the choice between both forms and the bodies that must
 * be refused.
 */
#include "canvas/files.h"
#include "engine/settings.h"
#include "net/wire.h"
#include <gtest/gtest.h>

namespace {
class Wire : public testing::Test {
    void SetUp() override { engine::settings::set("scramble_key", "lumo-wire-key-0"); }
};

TEST_F(Wire, bothSidesKeepToFixedTexts) {
    EXPECT_EQ(net::packRequest(R"({"m":1})"), "c=0&q=F1dtTRdGFA%3d%3d");
    EXPECT_EQ(net::unpackRequest("c=0&q=F1dtTRdGFA%3d%3d"), R"({"m":1})");
    EXPECT_EQ(net::packAnswer("[]"), "eJwz1wAAAJgAYA==");
    EXPECT_EQ(net::unpackAnswer("eJwz1wAAAJgAYA=="), "[]");
    EXPECT_EQ(net::unpackRequest("c=1&q=eJwz1wAAAJgAYA%3D%3D"), "[]");
    // Escapes are written in lower case, though the line above shows that upper case is read as
    // well.
    EXPECT_EQ(net::vqUrlencode("a+/=-._~\xE9"), "a%2b%2f%3d-._~%e9");
}

TEST_F(Wire, compressesOnlyWhatSavesMoreThanTwelveBytes) {
    // Maps a compressed size to the text whose scrambled form has that size. Scrambling twice
    // gives the original back, so packing scramble(s) compresses exactly s.
    std::map<size_t, std::string> byCompressedSize;
    std::string scrambled(100, 'x');
    for (size_t i = 0; i < scrambled.size(); ++i) {
        // Each round turns one more x into a byte not used before, so the text compresses a little
        // worse each time.
        scrambled[i] = char(1 + i);
        byCompressedSize[canvas::deflate(scrambled).size()] = net::scramble(scrambled);
    }
    // 100 - 88 saves 12 bytes, which is not enough; 100 - 87 saves 13, which is.
    EXPECT_TRUE(net::packRequest(byCompressedSize.at(88)).starts_with("c=0&q="));
    EXPECT_TRUE(net::packRequest(byCompressedSize.at(87)).starts_with("c=1&q="));
    EXPECT_EQ(net::unpackRequest(net::packRequest(byCompressedSize.at(87))), byCompressedSize.at(87));
}

TEST_F(Wire, refusesWhatIsBrokenOrHuge) {
    // One byte over the limit once unpacked, yet tiny when packed, so only a limit on the unpacked
    // size can refuse it.
    const auto bomb = [](size_t size) { return canvas::toBase64(canvas::deflate(std::string(size + 1, 'x'))); };
    for (const std::string& body :
         {std::string(), std::string("q=AAAA"), std::string("c=0&q=!!!!"), std::string("c=0&q=AAA%3"),
          std::string("c=0&q=AAA%zz"), std::string("c=1&q=AAAA"), "c=1&q=" + bomb(net::longestRequest),
          "c=0&q=" + std::string(net::longestRequest, 'A')})
        EXPECT_FALSE(net::unpackRequest(body)) << body.substr(0, 20);
    EXPECT_FALSE(net::unpackAnswer(bomb(net::longestAnswer)));
}
}
