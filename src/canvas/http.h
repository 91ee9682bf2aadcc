// Requests run in the background; answers come on the game thread, in order of arrival. One that is longer than its
// kind can be isn't ok, nor one for which the server leaves the game waiting.
#pragma once
#include "canvas/geometry.h"
#include "canvas/ref.h"

namespace canvas {

constexpr size_t longestReply = 64 << 20; // bytes; each kind should name its own

struct HttpPost {
    std::string url{}, body{}, tag{};   // the body goes out as it is
    int64_t user = 0;                   // comes back with the answer
    std::vector<std::string> headers{}; // "Name: value"
    bool isAwaited = false;             // under a Pilot the next step begins only when it is answered
    size_t mostBytes = longestReply;    // of the answer
};

struct HttpReply {
    bool ok = false;       // a status from 200 to 299
    int status = 0;        // 0: no connection
    bool isSilent = false; // the server was waited for in vain
    std::string body, tag, error;
    int64_t user = 0;
};

// Not called when the owner is gone by then. Without an owner it is always called.
using HttpAnswer = std::function<void(const HttpReply&)>;
void post(HttpPost, Weak<Counted> owner, HttpAnswer);
void get(std::string url, Weak<Counted> owner, HttpAnswer, size_t mostBytes = longestReply);
void download(std::string url, std::string into, Weak<Counted> owner,
              HttpAnswer); // the file stands only when all of it arrived

// Holds the game up until the awaited posts are answered, in their order, also those that their answers make.
void awaitReplies(int mostMs);
HttpReply fetchNow(std::string url, std::optional<std::string> postedBody = {}); // waits for the answer
}
