#include "canvas/files.h"
#include "canvas/log.h"
#include <atomic>
#include <fcntl.h>
#include <filesystem>
#include <mutex>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

namespace canvas {
namespace files {
namespace {

std::mutex lock; // the map worker reads too
std::string package, writable;
std::vector<std::string> first, searched;
std::unordered_map<std::string, std::string> found; // only sound answers: a file may still arrive
std::atomic<unsigned> order = 0;

std::string withSlash(std::string folder) {
    if (!folder.empty() && folder.back() != '/')
        folder += '/';
    return folder;
}

bool isFile(const std::string& path) {
    struct stat info;
    return stat(path.c_str(), &info) == 0 && S_ISREG(info.st_mode);
}

void search(std::vector<std::string>& places, std::vector<std::string> folders) {
    for (std::string& folder : folders)
        folder = withSlash(std::move(folder));
    std::lock_guard guard(lock);
    if (places == folders)
        return;
    places = std::move(folders);
    found.clear();
    ++order;
}
}

std::string packageFolder() {
    std::lock_guard guard(lock);
    return package;
}

void setPackage(std::string folder) {
    folder = withSlash(std::move(folder));
    std::lock_guard guard(lock);
    if (package == folder)
        return;
    package = std::move(folder);
    found.clear();
    ++order;
}

void setSearchPaths(std::vector<std::string> folders) { search(searched, std::move(folders)); }
void setFirstPaths(std::vector<std::string> folders) { search(first, std::move(folders)); }

unsigned searchOrder() { return order; }

std::string fullPath(Name file) {
    const std::string name(file);
    if (name.empty())
        return "";
    if (name[0] == '/')
        return isFile(name) ? name : "";
    std::lock_guard guard(lock);
    if (auto known = found.find(name); known != found.end() && isFile(known->second))
        return known->second;
    for (const auto* places : {&first, &searched})
        for (const std::string& folder : *places)
            if (std::string path = (folder[0] == '/' ? folder : package + folder) + name; isFile(path))
                return found[name] = path;
    if (std::string path = package + name; isFile(path))
        return found[name] = path;
    return "";
}

bool exists(Name file) { return !fullPath(file).empty(); }

bool isSafeName(Name file) {
    if (file.empty() || file.find_first_of(std::string_view("\\:\0", 3)) != file.npos)
        return false;
    const std::filesystem::path path(file);
    return path.is_relative() && path.has_filename() &&
           std::ranges::none_of(path, [](const auto& part) { return part == ".." || part == "."; });
}

std::optional<std::string> read(Name file) {
    const std::string path = fullPath(file);
    auto bytes = path.empty() ? std::nullopt : readWhole(path);
    return bytes && !bytes->empty() ? bytes : std::nullopt;
}

std::optional<std::string> readWhole(const std::string& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    struct stat info;
    if (file < 0 || fstat(file, &info) != 0 || !S_ISREG(info.st_mode)) {
        if (file >= 0)
            ::close(file);
        return std::nullopt;
    }
    std::string bytes(size_t(info.st_size), '\0');
    size_t have = 0;
    ssize_t got = 0;
    while (have < bytes.size() && (got = ::read(file, bytes.data() + have, bytes.size() - have)) > 0)
        have += size_t(got);
    ::close(file);
    if (got < 0)
        return std::nullopt;
    bytes.resize(have);
    return bytes;
}

void setWritableFolder(std::string folder) {
    std::lock_guard guard(lock);
    writable = withSlash(std::move(folder));
}

std::string writableFolder() {
    std::lock_guard guard(lock);
    return writable;
}

bool replaceSafely(Name file, std::string_view bytes, Readers readers) {
    const std::string path = file.starts_with('/') ? std::string(file) : writableFolder() + std::string(file);
    const std::string beside = path + ".new";
    const int out =
        ::open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, readers == Readers::Owner ? 0600 : 0644);
    if (out < 0) {
        reportError("file " + path + " can't be written: " + std::strerror(errno));
        return false;
    }
    size_t sent = 0;
    ssize_t got = 0;
    while (sent < bytes.size() && (got = ::write(out, bytes.data() + sent, bytes.size() - sent)) > 0)
        sent += size_t(got);
    bool sound = sent == bytes.size() && fsync(out) == 0;
    sound = ::close(out) == 0 && sound;
    if (sound && std::rename(beside.c_str(), path.c_str()) == 0) {
        const std::string folder = path.substr(0, path.rfind('/') + 1);
        if (const int dir = ::open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
            dir >= 0) {
            fsync(dir); // the new name, too, outlives a power cut
            ::close(dir);
        }
        std::lock_guard guard(lock);
        found.clear();
        return true;
    }
    reportError("file " + path + " can't be written: " + std::strerror(errno));
    std::remove(beside.c_str());
    return false;
}
}

std::string toBase64(std::string_view bytes) {
    static constexpr char signs[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        uint32_t three = uint32_t(uint8_t(bytes[i])) << 16;
        if (i + 1 < bytes.size())
            three |= uint32_t(uint8_t(bytes[i + 1])) << 8;
        if (i + 2 < bytes.size())
            three |= uint8_t(bytes[i + 2]);
        text += signs[three >> 18];
        text += signs[three >> 12 & 63];
        text += i + 1 < bytes.size() ? signs[three >> 6 & 63] : '=';
        text += i + 2 < bytes.size() ? signs[three & 63] : '=';
    }
    return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
    static constexpr auto values = [] {
        std::array<int8_t, 256> table{};
        table.fill(-1);
        for (int i = 0; i < 26; ++i)
            table[size_t('A' + i)] = int8_t(i), table[size_t('a' + i)] = int8_t(26 + i);
        for (int i = 0; i < 10; ++i)
            table[size_t('0' + i)] = int8_t(52 + i);
        table['+'] = 62, table['/'] = 63;
        return table;
    }();
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    uint32_t bits = 0;
    int have = 0;
    size_t signs = 0;
    bool ended = false;
    for (char sign : text) {
        if (sign == ' ' || sign == '\n' || sign == '\r' || sign == '\t')
            continue;
        ++signs;
        if (sign == '=') {
            ended = true;
            continue;
        }
        const int value = values[uint8_t(sign)];
        if (value < 0 || ended)
            return std::nullopt;
        bits = bits << 6 | uint32_t(value);
        if ((have += 6) >= 8)
            bytes += char(bits >> (have -= 8) & 255);
    }
    return signs % 4 == 0 ? std::optional(bytes) : std::nullopt;
}

std::optional<std::string> inflate(std::string_view bytes, size_t limit) {
    z_stream stream{};
    if (inflateInit2(&stream, 15 + 32) != Z_OK) // finds out by itself whether it is zlib or gzip
        return std::nullopt;
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = uInt(bytes.size());
    std::string out(std::min(limit, bytes.size() * 4 + 64), '\0');
    int state = Z_OK;
    while (state == Z_OK) {
        if (stream.total_out == out.size()) {
            if (out.size() == limit)
                break;
            out.resize(std::min(limit, out.size() * 2));
        }
        stream.next_out = reinterpret_cast<Bytef*>(out.data()) + stream.total_out;
        stream.avail_out = uInt(out.size() - stream.total_out);
        state = ::inflate(&stream, Z_NO_FLUSH);
    }
    out.resize(stream.total_out);
    inflateEnd(&stream);
    return state == Z_STREAM_END ? std::optional(std::move(out)) : std::nullopt;
}

std::string deflate(std::string_view bytes) {
    thread_local struct Stream : z_stream { // kept: getting its 256 KB of tables costs more than a short text does
        Stream()
            : z_stream{} {
            deflateInit(this, Z_DEFAULT_COMPRESSION);
        }
        ~Stream() { deflateEnd(this); }
    } stream;
    deflateReset(&stream);
    std::string out(compressBound(uLong(bytes.size())), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = uInt(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(out.data());
    stream.avail_out = uInt(out.size());
    ::deflate(&stream, Z_FINISH);
    out.resize(stream.total_out);
    return out;
}
}
