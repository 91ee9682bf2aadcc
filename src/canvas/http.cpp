/*
 * Runs HTTP requests on one worker thread and brings the replies back to the game's thread. send()
 * files the answer under an id in `waiting` and gives the request to the worker, which drives all
 * transfers through one curl multi handle. When one ends, finish() fulfils its promise and posts a
 * task that calls deliver() with the id. `waiting` and `lastId` belong to the game's thread and
 * have no lock; the worker sees only Requests. fetchNow() goes past `waiting` and blocks on the
 * future.
 */
#include "canvas/http.h"
#include "canvas/app.h"
#include "canvas/files.h"
#include "canvas/machine.h"
#include <atomic>
#include <curl/curl.h>
#include <future>
#include <thread>

namespace canvas {
namespace {
// Seconds, and bytes per second.
constexpr long secondsOfPatience = 10, leastBytesPerSecond = 100; // a silent post ends so soon, and so does a download

// curl keeps pointers to the error buffer, the body, the headers and the Request itself, so it
// stays at one address in its unique_ptr until the transfer is over.
struct Request {
    std::string url, body, into; // `into`: a download
    bool isPost = false;
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers{nullptr, curl_slist_free_all};
    std::string received;
    size_t mostBytes = longestReply;
    char error[CURL_ERROR_SIZE] = "";
    std::promise<HttpReply> reply;
    Task arrived; // for the game's thread; none: it fetches the reply itself

    // curl returns the head of the longer list, which takes the place of the released one.
    void addHeader(const char* line) { headers.reset(curl_slist_append(headers.release(), line)); }
};

// What belongs to the game's thread: an owner must not be touched on another one.
struct Waiting {
    HttpAnswer answer;
    Weak<Counted> owner;
    std::string tag{};
    int64_t user = 0;
    // `owned` tells an owner that has gone, whose answer is dropped, from one that was never
    // given.
    bool awaited = false, owned = false;
    std::future<HttpReply> reply{};
};
// Ordered by id, so the oldest request comes first in awaitReplies().
std::map<unsigned, Waiting> waiting;
unsigned lastId = 0;

void deliver(unsigned id) {
    // Taken out before the answer runs, as that may start new requests. A second delivery of the
    // same id, or one after endRequests(), finds nothing and does no harm.
    auto node = waiting.extract(id);
    if (!node)
        return;
    Waiting& request = node.mapped();
    HttpReply reply = request.reply.get();
    reply.tag = std::move(request.tag);
    reply.user = request.user;
    if (request.answer && (request.owner || !request.owned))
        request.answer(reply);
}

size_t receive(char* bytes, size_t one, size_t count, void* forWhom) { // taking less than all ends the request
    Request& request = *static_cast<Request*>(forWhom);
    request.received.append(bytes, one * count);
    // With 900 bytes there, 200 more and a limit of 1000, the sum is 1100 and the request fails.
    return request.received.size() <= request.mostBytes ? one * count : 0;
}

class Worker {
public:
    Worker()
        : m_thread([this] { work(); }) {}
    // The thread has to be woken, or it might sleep for up to a second more, and must have ended
    // before the multi handle goes.
    ~Worker() {
        m_ending = true;
        curl_multi_wakeup(m_all);
        m_thread.join();
        curl_multi_cleanup(m_all);
    }
    void add(std::unique_ptr<Request> request) {
        {
            std::lock_guard guard(m_lock);
            m_new.push_back(std::move(request));
        }
        curl_multi_wakeup(m_all);
    }

private:
    void work();
    void start(std::unique_ptr<Request>);
    void finish(CURL*, CURLcode);

    // The comma makes sure that curl as a whole is set up before the first handle.
    CURLM* m_all = (curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init());
    std::mutex m_lock;
    std::vector<std::unique_ptr<Request>> m_new;
    // Touched by the worker's thread alone, so it needs no lock.
    std::unordered_map<CURL*, std::unique_ptr<Request>> m_running;
    std::atomic<bool> m_ending = false;
    std::thread m_thread; // last: it uses all others
};

void Worker::work() {
    while (!m_ending) {
        std::vector<std::unique_ptr<Request>> fresh;
        {
            std::lock_guard guard(m_lock);
            // Takes the whole list at once, so the lock is not held while the requests start.
            std::swap(fresh, m_new);
        }
        for (auto& request : fresh)
            start(std::move(request));
        int count = 0;
        curl_multi_perform(m_all, &count);
        // The message doesn't outlive its handle's removal; finish() gets the handle and the
        // result as copies.
        while (const CURLMsg* message = curl_multi_info_read(m_all, &count))
            if (message->msg == CURLMSG_DONE)
                finish(message->easy_handle, message->data.result);
        // Sleeps until a transfer has something to do, add() wakes it, or a second is over. A
        // wake-up that comes just before the call isn't lost.
        curl_multi_poll(m_all, nullptr, 0, 1000, nullptr);
    }
    // Requests still running at the end are broken off; their answers are never called.
    for (auto& [easy, request] : m_running) {
        curl_multi_remove_handle(m_all, easy);
        curl_easy_cleanup(easy);
    }
}

void Worker::start(std::unique_ptr<Request> request) {
    CURL* easy = curl_easy_init();
    curl_easy_setopt(easy, CURLOPT_URL, request->url.c_str());
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, request->error);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, request.get());
    // curl must not use signals for its timeouts in a program with several threads.
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, secondsOfPatience);
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, leastBytesPerSecond);
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, secondsOfPatience);
    if (request->url.starts_with("http://127.0.0.1:"))
        curl_easy_setopt(easy, CURLOPT_PROXY, ""); // no proxy finds this machine
    if (request->isPost) {
        curl_easy_setopt(easy, CURLOPT_TIMEOUT, secondsOfPatience); // the player may be waiting
        // The explicit size lets a body contain zero bytes. curl doesn't copy the body, it reads
        // it from the Request.
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request->body.size()));
        curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request->body.data());
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, request->headers.get());
    } else {
        // Only requests that aren't posts follow redirects, at most five.
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
    }
    m_running[easy] = std::move(request);
    curl_multi_add_handle(m_all, easy);
}

void Worker::finish(CURL* easy, CURLcode result) {
    // Keeps the Request, and with it the error buffer, alive until the end of this function.
    const std::unique_ptr<Request> request = std::move(m_running[easy]);
    m_running.erase(easy);
    HttpReply reply;
    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    curl_multi_remove_handle(m_all, easy);
    curl_easy_cleanup(easy);
    reply.status = int(status);
    reply.ok = result == CURLE_OK && status >= 200 && status < 300;
    // True for each kind of timeout: no connection, too slow, or a post that took too long as a
    // whole.
    reply.isSilent = result == CURLE_OPERATION_TIMEDOUT;
    if (result != CURLE_OK)
        reply.error = request->error[0] ? request->error : curl_easy_strerror(result);
    else if (!reply.ok)
        reply.error = "the server answers " + std::to_string(status);
    // A download leaves the reply's body empty, even on failure, and touches the file only after a
    // good answer.
    if (request->into.empty())
        reply.body = std::move(request->received);
    else if (reply.ok && !files::replaceSafely(request->into, request->received)) {
        reply.ok = false;
        reply.error = request->into + " can't be written";
    }
    // Before the task is posted, so that get() in deliver() finds the reply ready and doesn't
    // block the game.
    request->reply.set_value(std::move(reply));
    if (request->arrived)
        app::post(std::move(request->arrived));
}

std::unique_ptr<Worker> worker;

std::future<HttpReply> launch(std::unique_ptr<Request> request) {
    // Has to be fetched before the request moves to the worker, which may finish it at any time.
    std::future<HttpReply> reply = request->reply.get_future();
    if (!worker)
        worker = std::make_unique<Worker>();
    worker->add(std::move(request));
    return reply;
}

void send(std::unique_ptr<Request> request, Waiting by) {
    by.owned = bool(by.owner);
    const unsigned id = ++lastId;
    // In a piloted app an awaited request posts no task, so its reply is delivered only when
    // awaitReplies() collects it.
    if (!by.awaited || !app::isPiloted())
        request->arrived = [id] { deliver(id); };
    by.reply = launch(std::move(request));
    // May come after the launch, since deliver() runs on this same thread and so can't get in
    // between.
    waiting[id] = std::move(by);
}
}

void post(HttpPost what, Weak<Counted> owner, HttpAnswer answer) {
    auto request = std::make_unique<Request>();
    request->url = std::move(what.url);
    request->body = std::move(what.body);
    request->isPost = true;
    request->mostBytes = what.mostBytes;
    request->addHeader("Expect:"); // else large bodies wait for a permission
    for (const std::string& header : what.headers)
        request->addHeader(header.c_str());
    send(std::move(request), {std::move(answer), std::move(owner), std::move(what.tag), what.user, what.isAwaited});
}

void get(std::string url, Weak<Counted> owner, HttpAnswer answer, size_t mostBytes) {
    auto request = std::make_unique<Request>();
    request->url = std::move(url);
    request->mostBytes = mostBytes;
    send(std::move(request), {std::move(answer), std::move(owner)});
}

// The file is gathered in memory first, so the default limit on a reply's length applies to it as
// well.
void download(std::string url, std::string into, Weak<Counted> owner, HttpAnswer answer) {
    auto request = std::make_unique<Request>();
    request->url = std::move(url);
    request->into = std::move(into);
    send(std::move(request), {std::move(answer), std::move(owner)});
}

// Blocks the calling thread until the reply or a failure is there; with a body it is a post, even
// if that body is empty.
HttpReply fetchNow(std::string url, std::optional<std::string> postedBody) {
    auto request = std::make_unique<Request>();
    request->url = std::move(url);
    request->isPost = postedBody.has_value();
    request->body = std::move(postedBody).value_or("");
    return launch(std::move(request)).get();
}

void awaitReplies(int mostMs) {
    // One deadline for all replies together, not for each.
    const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(mostMs);
    while (true) {
        // Searched anew each time, because an answer may have added or removed requests. It waits
        // for the oldest awaited one and gives up when that isn't ready in time.
        const auto first = std::ranges::find_if(waiting, [](const auto& one) { return one.second.awaited; });
        if (first == waiting.end() || first->second.reply.wait_until(end) != std::future_status::ready)
            return;
        Call call;
        deliver(first->first);
    }
}

void endRequests() {
    // The worker goes first, which waits for its thread. Then no promise can be fulfilled any
    // more, and the answers are dropped without being called. A later request would start a new
    // worker.
    worker = nullptr;
    waiting.clear();
}
}
