#include "server/program/door.h"
#include "canvas/files.h"
#include "engine/settings.h"
#include "gamedata/cipher.h"
#include "gamedata/sheet_download.h"
#include "net/patch_path.h"
#include "net/protocol.h"
#include "net/wire.h"
#include "server/desk.h"
#include "server/program/limited_server.h"
#include <fstream>

namespace server {
namespace {
constexpr const char* host = "127.0.0.1";
constexpr int forbidden = 403, notFound = 404, unsupported = 415;

// The library takes longer forms only through a reader.
std::optional<std::string> readBody(const httplib::Request& request, const httplib::ContentReader& reader) {
    std::string body;
    const bool isWhole = !request.is_multipart_form_data() && reader([&](const char* bytes, size_t count) {
        if (body.size() <= net::longestRequest) // the rest is read all the same, or the sender wouldn't hear the status
            body.append(bytes, count);
        return true;
    });
    return isWhole ? std::optional(std::move(body)) : std::nullopt;
}

void route(httplib::Server& http, const char* path, Desk& desk, Reply (Desk::*take)(const Post&)) {
    http.Post(path, [&desk, take](const httplib::Request& request, httplib::Response& response,
                                  const httplib::ContentReader& reader) {
        Reply reply{Reply::BadRequest};
        if (std::optional<std::string> body = readBody(request, reader))
            reply = (desk.*take)(
                {std::move(*body), request.get_param_value("session"), request.get_header_value(net::timeHeader)});
        response.status = reply.status;
        response.set_content(reply.body, "text/plain");
    });
}

// Whoever asks for megabytes and never reads them costs one piece.
bool sendPiecewise(const std::string& path, httplib::Response& response) {
    const auto file = std::make_shared<std::ifstream>(path, std::ios::binary | std::ios::ate);
    const auto size = size_t(std::max<std::streamoff>(file->tellg(), 0));
    if (size == 0)
        return file->is_open();
    response.set_content_provider(size, "application/octet-stream", [=](size_t from, size_t most, auto& reader) {
        std::array<char, 1 << 16> piece;
        file->seekg(std::streamoff(from)).read(piece.data(), std::streamsize(std::min(most, piece.size())));
        return file->gcount() > 0 && reader.write(piece.data(), size_t(file->gcount()));
    });
    return true;
}

// The pack's files for games that have an older one: what its manifest names, and nothing else.
void offerPatches(httplib::Server& http) {
    const std::string folder = canvas::files::packageFolder() + "res/";
    const auto manifest = canvas::Json::parse(canvas::files::readWhole(folder + net::manifestFile).value_or(""));
    if (!manifest)
        return;
    http.Get(std::string(net::patchPath) + "(.{1,500})",
             [=](const httplib::Request& request, httplib::Response& response) {
                 const std::string name = request.matches[1];
                 const bool isOffered = name == net::manifestFile || name == net::versionFile ||
                                        ((*manifest)["files"].has(name) && canvas::files::isSafeName(name));
                 if (!isOffered || !sendPiecewise(folder + name, response))
                     response.status = notFound;
             });
}

// For "Get DB" of the developers' pages: the sheets in plain form and the cutscenes, by its names and no others. One
// that the pack lacks is empty, since the first missing file ends a download.
void offerSheets(httplib::Server& http) {
    std::map<std::string, std::string> files;
    for (const std::string& name : vqSheetDownload::allFiles())
        files[name] =
            (name.ends_with(".csv") ? gamedata::readText(name) : canvas::files::read("scene/" + name)).value_or("");
    http.Get(std::string(sheetServerPath) + "(.{1,500})",
             [files = std::move(files)](const httplib::Request& request, httplib::Response& response) {
                 if (const auto found = files.find(request.matches[1]); found != files.end())
                     response.set_content(found->second, "text/plain");
                 else
                     response.status = notFound;
             });
}
}

std::string openDoor(Desk& desk, int port) {
    static LimitedServer http; // never stopped: that would wait for idle connections
    http.set_tcp_nodelay(true);
    http.set_socket_options([](socket_t socket) { // the library's own would let two servers share a port
        const int on = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    });
    http.set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
        if (request.has_header("Origin"))
            response.status = forbidden; // a page in the player's browser is no game
        else if (request.has_header("Content-Encoding"))
            response.status = unsupported; // the library would unfold gigabytes from a few bytes
        else
            return httplib::Server::HandlerResponse::Unhandled;
        return httplib::Server::HandlerResponse::Handled;
    });
    for (const char* path : {net::loginPath, net::gameServerPath, net::testServerPath})
        route(http, path, desk, &Desk::takeRequest);
    route(http, net::logPath, desk, &Desk::takeLogRecord);
    offerPatches(http);
    if (engine::settings::number("developer"))
        offerSheets(http);

    const int bound = port == 0 ? http.bind_to_any_port(host) : http.bind_to_port(host, port) ? port : -1;
    if (bound < 0)
        throw std::runtime_error("port " + std::to_string(port) + " is in use, or not allowed");
    const std::string address = "http://" + std::string(host) + ":" + std::to_string(bound);
    desk.setAddress(address);
    std::thread([] { http.serve(); }).detach();
    return address;
}
}
