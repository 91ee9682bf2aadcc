/*
 * Holds the open requests in m_open and writes each change of them as one more line of a file, so
 * that reading the lines in order rebuilds the list. The public methods call load first, which
 * reads the file only once; add, settle and refuse then change m_open and pass the matching line
 * to write.
 */
#include "net/outbox.h"
#include "canvas/files.h"
#include "engine/logger.h"
#include "net/requests.h"
#include "progress/save_file.h"
#include <filesystem>
#include <sstream>

using canvas::Json;

// Each line is the Base64 of a request, or of the id alone of one that was answered. One that was cut short is
// passed over, so each begins with its line break.
namespace net {
namespace {
constexpr std::streamoff longestFile = 1 << 18; // begins anew then, once all is answered
constexpr size_t daysOfPatience = 3;

Json asJson(const KeptRequest& kept) {
    const auto& [userId, id, request, parameters, refusedOn] = kept; // all members: the compiler counts them
    return Json()
        .set("user_id", userId)
        .set(requestId, id)
        .set("request", int(request))
        .set("parameters", parameters)
        .set("refused_on", getJsonArray(refusedOn));
}

std::string lineOf(const Json& json) {
    const std::optional<std::string> packed = progress::pack(progress::seal(json.dump()));
    return packed ? "\n" + canvas::toBase64(*packed) : "";
}

std::optional<Json> readLine(const std::string& line) {
    const std::optional<std::string> packed = canvas::fromBase64(line);
    const std::optional<std::string> text = packed ? progress::unpack(*packed) : std::nullopt;
    return text ? Json::parse(*text) : std::nullopt;
}
}

void Outbox::add(const KeptRequest& kept) {
    load();
    // The list is changed before the write, because a file that begins anew takes its lines from
    // m_open and not from the line passed in.
    m_open.push_back(kept);
    write(asJson(kept));
}

void Outbox::settle(const std::string& id) {
    load();
    // An unknown id writes nothing, so settling the same request twice does no harm.
    if (std::erase_if(m_open, [&](const KeptRequest& one) { return one.id == id; }) == 0)
        return;
    write(Json().set(requestId, id));
}

void Outbox::refuse(std::string_view deal, int day) {
    load();
    // Ids are gathered first and settled after the loop, since settle erases from m_open, over
    // which the loop is still running.
    std::vector<std::string> hopeless;
    for (KeptRequest& one : m_open)
        if (dealOf(one.id) == deal && !std::ranges::count(one.refusedOn, day)) {
            // One day counts once: refusals on days 5, 5, 6 and 7 leave {5, 6, 7}, and the third
            // entry makes the request hopeless.
            one.refusedOn.push_back(day);
            write(asJson(one));
            if (one.refusedOn.size() >= daysOfPatience)
                hopeless.push_back(one.id);
        }
    std::ranges::for_each(hopeless, [this](const std::string& id) { settle(id); });
}

std::vector<KeptRequest> Outbox::of(const std::string& userId) {
    load();
    std::vector<KeptRequest> his;
    std::ranges::copy_if(m_open, std::back_inserter(his), [&](const KeptRequest& one) { return one.userId == userId; });
    return his;
}

void Outbox::load() {
    if (std::exchange(m_isLoaded, true) || !progress::hasSaveKey())
        return;
    // A file that can't be read counts as empty.
    std::istringstream lines(canvas::files::readWhole(canvas::files::writableFolder() + file).value_or(""));
    for (std::string line; std::getline(lines, line);)
        if (!line.empty())
            take(readLine(line));
}

void Outbox::take(const std::optional<Json>& line) {
    if (!line)
        return vqLogger::the().log(vqLogger::Error, "%s: a line is damaged", file);
    const std::string id = (*line)[requestId].text();
    const auto known = std::ranges::find(m_open, id, &KeptRequest::id);
    // A line without "request" is what settle wrote, so it takes the request out again.
    if (!line->has("request")) {
        if (known != m_open.end())
            m_open.erase(known);
        return;
    }
    // A later line for a known id overwrites the entry where it stands, so a refusal doesn't
    // change the order of sending.
    KeptRequest& one = known == m_open.end() ? m_open.emplace_back() : *known;
    one = {(*line)["user_id"].text(), id, Request((*line)["request"].number()), (*line)["parameters"],
           (*line)["refused_on"].numbers()};
}

void Outbox::write(const Json& line) {
    if (!progress::hasSaveKey())
        return;
    std::string lines = lineOf(line);
    const std::string path = canvas::files::writableFolder() + file, fresh = path + ".new";
    // The first write of each run also begins anew, as m_file isn't open yet; that leaves out all
    // that was settled before.
    const bool isFresh = !m_file.is_open() || !std::filesystem::exists(path) || // as after "delete all"
                         (m_open.empty() && m_file.tellp() > longestFile);
    std::error_code problem, ignored;
    if (isFresh) {
        // The line passed in is dropped here, because m_open already reflects its change.
        lines.clear();
        for (const KeptRequest& one : m_open)
            lines += lineOf(asJson(one));
        m_file = std::ofstream(fresh);
        using enum std::filesystem::perms; // an id that opens the account may be in it
        std::filesystem::permissions(fresh, owner_read | owner_write, ignored);
    }
    // The new file takes the old one's place only after a successful flush, so a game killed in
    // between leaves the old file whole. The open stream follows the renamed file, and later lines
    // are appended through it.
    if (m_file << lines << std::flush && isFresh)
        std::filesystem::rename(fresh, path, problem);
    if (m_file && !problem)
        return;
    vqLogger::the().log(vqLogger::Error, "%s can't be written", file);
    m_file.close(); // the disk may have room again: the next time all of it is written anew
}
}
