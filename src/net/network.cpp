#include "net/network.h"
#include "canvas/app.h"
#include "engine/engine_root.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "framework/app_end.h"
#include "framework/kit/loading_circle.h"
#include "framework/tutorial.h"
#include "gamedata/cipher.h"
#include "gamedata/string_table.h"
#include "net/hosts.h"
#include "net/network_handle_response.h"
#include "net/server_settings.h"
#include "net/wire.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using canvas::Json;
using net::Request;
using net::ServerKind;

struct vqNetworkData { // one request, until it is answered
    int sequence = 0;
    Request protocol{};
    ServerKind serverKind{};
    Json params;
    int64_t sendTime = 0;
    bool showLoading = false;
    vqNetworkListener* listener = nullptr;
    int retryCount = 0;
    bool isPosted = false;
};

namespace {
constexpr int highestSequence = 999'999'998;
constexpr int mostRetries = 3, stepsBeforeRetry = 12;
constexpr int msAtTheEnd = 2000;

// What pays, takes or counts. It gets a random "claim", by which the server knows a repeat from a second request.
constexpr struct {
    Request request;
    std::string_view action{}; // none: all of them
} claiming[] = {
    {Request::StageLog},
    {Request::AssetChange},
    {Request::Rewards},
    {Request::AdCounters},
    {Request::ReceiveGifts},
    {Request::DailyReward},
    {Request::Shop, "purchase"},
    {Request::Shop, "purchase_shop_item"},
    {Request::GameEvents, "add_progress"},
    {Request::BuildingRewards, "get_reward"},
    {Request::BuildingRewards, "get_reward_all"},
};

Json withClaim(Request request, Json parameters) {
    const std::string action = parameters["action"].text();
    for (const auto& row : claiming)
        if (row.request == request && (row.action.empty() || row.action == action) &&
            !parameters.has("claim")) // a payment brings its own
            parameters.set("claim", randomSecret());
    return parameters;
}

vqNetworkStaticsData& statics() { return vqSave::the().getNetworkStaticsRef(); }
}

vqNetworkListener::~vqNetworkListener() {
    vqNetwork* network = vqNetwork::ifAny();
    if (!network)
        return;
    for (const auto& data : network->m_queue)
        if (data->listener == this)
            data->listener = nullptr;
    if (network->m_answered && network->m_answered->listener == this)
        network->m_answered->listener = nullptr;
}

vqNetwork::vqNetwork()
    : carrier([](canvas::HttpPost post, canvas::HttpAnswer answer) {
        canvas::post(std::move(post), {}, std::move(answer));
    })
    , m_responseHandler(std::make_unique<vqNetworkHandleResponse>()) {}

vqNetwork::~vqNetwork() { SERVER_URL.clear(); }

int vqNetwork::connect(Request request, const Json& parameters, ServerKind kind, vqNetworkListener* listener,
                       bool showLoading) {
    if (onRequest)
        onRequest(request, parameters);
    if (IS_SINGLE_MODE || m_isBroken || (kind == ServerKind::Game && SERVER_URL.empty()))
        return -1;
    // Checks are repeated when their answer is late; before a slow server they would pile up without end.
    if (request == Request::ServerCheck && !listener && !showLoading)
        for (const auto& data : m_queue)
            if (data->protocol == request && !data->isPosted && data->params.dump() == parameters.dump())
                return data->sequence;
    if (showLoading)
        showGlobalLoadingCircle();
    const int sequence = m_lastSequence = m_lastSequence % highestSequence + 1;
    m_queue.push_back(std::make_shared<vqNetworkData>(vqNetworkData{
        sequence, request, kind, withClaim(request, parameters), vqLib::getTimeMilliSec(), showLoading, listener}));
    postNext();
    return sequence;
}

void vqNetwork::update(float dt) { m_responseHandler->update(dt); }

bool vqNetwork::isWaitingFor(Request request) const {
    return std::ranges::any_of(m_queue, [&](const auto& data) { return data->protocol == request; });
}

// --- out ---

void vqNetwork::postNext() { // not in the middle of an answer: it may still change the address
    if (!m_answered && !m_queue.empty() && m_queue.front()->retryCount == 0)
        doConnect();
}

void vqNetwork::doConnect() {
    const std::shared_ptr<vqNetworkData> data = m_queue.front();
    if (std::exchange(data->isPosted, true))
        return;
    vqLogger::the().log(vqLogger::Debug, "vqNetwork::doConnect %d", int(data->protocol));
    canvas::HttpPost post = net::makePost(data->serverKind == ServerKind::Login ? LOGIN_SERVER_URL : SERVER_URL,
                                          getSendProtocol(data->protocol, data->params));
    post.tag = std::to_string(int(data->protocol));
    statics().addSendLength(int(post.body.size()));
    carrier(std::move(post), [this, waiting = std::weak_ptr(data)](const canvas::HttpReply& reply) {
        if (!waiting.expired())
            onHttpRequestCompleted(reply);
    });
}

void vqNetwork::postAfter(int steps) {
    if (steps == 0 || m_isEnding)
        return doConnect();
    canvas::app::post([this, steps, waiting = std::weak_ptr(m_queue.front())] {
        if (!waiting.expired())
            postAfter(steps - 1);
    });
}

std::string vqNetwork::getSendProtocol(Request request, const Json& parameters) {
    Json envelope;
    envelope
        .set("m",
             Json().set("c", int(request)).set("user_id", player().userId).set("lang", vqSave::the().getLanguage()))
        .set("p", parameters)
        .set("version", vqEngineRoot::getVersion())
        .set("version_code", vqEngineRoot::getVersionString())
        .set("vendor_id", VENDOR_ID)
        .set("BUILD_NUMBER", std::to_string(net::buildNumber))
        .set("country_code", vqEngineRoot::the().getCountryCode())
        .set("device_model", net::deviceModel());
    return net::packRequest(envelope.dump());
}

// --- back ---

void vqNetwork::onHttpRequestCompleted(const canvas::HttpReply& reply) {
    vqLogger::the().log(vqLogger::Debug, "vqNetwork::onHttpRequestCompleted");
    if (!reply.ok)
        return retryOrGiveUp(reply.error);
    const std::shared_ptr<vqNetworkData> data = std::move(m_queue.front());
    m_queue.pop_front();
    if (m_isEnding)
        return postNext();
    const int64_t elapsed = vqLib::getTimeMilliSec() - data->sendTime;
    statics().addResponseTime(elapsed);
    vqLogger::the().log(vqLogger::Debug, "async ping = %.3f", double(elapsed) / 1000);
    if (data->showLoading)
        hideGlobalLoadingCircle();

    m_answered = data.get();
    const std::string response = reply.body.substr(0, reply.body.find('\0'));
    const bool ok = handleResponse(reply.tag, response);
    if (data->listener)
        data->listener->connectResult(data->sequence, ok, response, reply.tag, Json::object());
    // What the game has booked ahead may not hold, and amounts that came meanwhile were passed over for this answer.
    const auto isBooking = [](const auto& one) {
        return one->protocol == Request::StageLog || one->protocol == Request::AssetChange;
    };
    if (!ok && isBooking(data) && std::ranges::none_of(m_queue, isBooking))
        connect(Request::ServerCheck, net::action("check_hearts"));
    m_answered = nullptr;
    postNext();
}

// No line of the log holds a request or an answer: there are ids and the session's secret in them.
bool vqNetwork::handleResponse(const std::string& tag, const std::string& response) {
    vqLogger& logger = vqLogger::the();
    statics().addReceiveLength(int(response.size()));
    logger.log(vqLogger::Debug, "netConnectServer(%s)", tag);
    logger.log(vqLogger::Trace, "send = %lld, received = %lld", statics().sentBytes, statics().receivedBytes);
    if (response.empty()) {
        giveUp();
        return false;
    }
    const std::string text = net::unpackAnswer(response).value_or("");
    logger.log(vqLogger::Trace, "compressed length = %d", response.size());
    if (!text.empty())
        logger.log(vqLogger::Trace, "original length = %d, %.1f%%", text.size(),
                   100.0 * double(response.size()) / double(text.size()));
    if (const std::optional<Json> answer = Json::parse(text); answer && answer->isArray())
        return m_responseHandler->processResponse(*answer);
    logger.log(vqLogger::Error, "network error status");
    return false;
}

void vqNetwork::retryOrGiveUp(const std::string& error) {
    vqNetworkData& data = *m_queue.front();
    data.isPosted = false;
    if (++data.retryCount <= mostRetries) {
        vqLogger::the().log(vqLogger::Debug, "connection fail and retry : %d", data.retryCount);
        return postAfter(stepsBeforeRetry);
    }
    vqLogger::the().log(vqLogger::Info, "response fail [%s]", error);
    giveUp();
}

// --- ends ---

void vqNetwork::giveUp() {
    m_isBroken = true;
    dropAll();
    if (!m_isEnding)
        showMessageAndExitGame(textOf("msg_network_error_and_retry"));
}

void vqNetwork::endSession() {
    SERVER_URL.clear();
    dropAll();
}

void vqNetwork::dropAll() {
    m_queue.clear();
    hideGlobalLoadingCircle();
}

void vqNetwork::sendOff() {
    m_isEnding = true;
    if (!vqTutorial::isRunning())
        player().sendGameDataToServer();
    if (isWaiting())
        doConnect(); // a retry doesn't wait for steps that never come
    canvas::awaitReplies(msAtTheEnd);
}

canvas::HttpPost net::makePost(std::string url, std::string body) {
    canvas::HttpPost post{.url = std::move(url), .body = std::move(body), .isAwaited = true};
    if (canvas::app::isPiloted()) // a server that was started for this run goes by its clock
        post.headers.push_back(std::string(timeHeader) + ": " + std::to_string(canvas::app::nowMs()));
    return post;
}

std::string net::deviceModel() { return vqLib::replace(vqEngineRoot::the().getDeviceModel(), "\"", "'"); }
