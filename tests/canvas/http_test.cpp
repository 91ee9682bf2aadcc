#include "canvas/files.h"
#include "canvas/http.h"
#include "canvas/pilot.h"
#include "support/http_server.h"

using namespace canvas;

namespace {

struct Http : testing::Test {
    Server server; // outlives the run
    Pilot pilot{[] { return build<Scene>(); }};
    std::vector<HttpReply> replies;
    HttpAnswer keep = [this](const HttpReply& reply) { replies.push_back(reply); };

    void waitFor(size_t count) {
        for (int i = 0; i < 1000 && replies.size() < count; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            pilot.steps(1);
        }
        ASSERT_EQ(replies.size(), count);
    }
};

TEST_F(Http, answers_come_in_their_order_of_arrival_with_tag_and_value) {
    const std::string body = std::string("a\0b", 3) + std::string(2'000'000, 'x');
    post({server.at("/held"), "slow", "slow", 1}, app::scene(), keep);
    post({server.at("/"), body, "fast", 2}, nullptr, keep);
    Ptr<Node> gone = build<Node>();
    post({server.at("/"), "", "gone", 3}, gone, keep);
    gone = nullptr;
    waitFor(1);
    server.release();
    waitFor(2);
    EXPECT_EQ(replies[0].tag, "fast");
    EXPECT_EQ(replies[0].user, 2);
    EXPECT_TRUE(replies[0].ok);
    EXPECT_TRUE(replies[0].body.ends_with("\r\n\r\n" + body));
    EXPECT_EQ(replies[1].tag, "slow");
}

TEST_F(Http, failures_tell_their_reason) {
    post({server.at("/missing"), "", "", 0}, nullptr, keep);
    waitFor(1);
    post({"http://127.0.0.1:1/", "", "", 0}, nullptr, keep);
    waitFor(2);
    post({"file:///etc/passwd", "", "", 0}, nullptr, keep);
    waitFor(3);
    EXPECT_EQ(replies[0].status, 404);
    for (const HttpReply& reply : replies) {
        EXPECT_FALSE(reply.ok);
        EXPECT_NE(reply.error, "");
    }
}

TEST_F(Http, an_answer_that_is_too_long_is_not_ok) {
    for (const size_t most : {size_t(50), size_t(5000)})
        post({.url = server.at("/"), .mostBytes = most}, nullptr, keep);
    waitFor(2);
    EXPECT_EQ(replies[0].ok + replies[1].ok, 1);
}

TEST_F(Http, a_download_stands_only_when_all_of_it_arrived) {
    files::replaceSafely("kept", "old");
    download(server.at("/cut"), "kept", nullptr, keep);
    waitFor(1);
    download(server.at("/"), "fresh", nullptr, keep);
    waitFor(2);
    EXPECT_FALSE(replies[0].ok);
    EXPECT_TRUE(replies[1].ok);
    const std::string folder = files::writableFolder();
    EXPECT_EQ(files::readWhole(folder + "kept"), "old");
    EXPECT_TRUE(files::readWhole(folder + "fresh").value_or("").starts_with("GET / "));
}

TEST_F(Http, a_run_can_end_while_requests_are_open) {
    post({server.at("/held"), "", "", 0}, nullptr, keep);
    pilot.steps(1);
}
}
