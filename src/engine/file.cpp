#include "engine/file.h"
#include "canvas/files.h"
#include "engine/device.h"
#include "engine/logger.h"
#include <bit>
#include <filesystem>
#include <unistd.h>

static_assert(std::endian::native == std::endian::little);

namespace {
std::string resourceRoot;

void logIfAny(int level, std::string_view pattern, std::string_view name) {
    if (vqLogger* logger = vqLogger::ifAny())
        logger->log(level, pattern, name);
}
}

bool vqFile::wOpenF(std::string_view name) {
    close();
    const std::string path = getRealPath(name);
    const std::string folder = path.substr(0, path.rfind('/') + 1);
    if (isDirectoryByPath(path) || access(folder.c_str(), W_OK | X_OK) != 0)
        return false;
    m_writes = true;
    m_name = name;
    return true;
}

bool vqFile::rOpenF(std::string_view name) {
    close();
    std::optional<std::string> bytes = canvas::files::readWhole(getRealPath(name));
    if (!bytes)
        return false;
    m_reads = true;
    m_bytes = std::move(*bytes);
    return true;
}

bool vqFile::rOpenF(std::string_view name, std::string_view mode) {
    const bool appends = mode.starts_with('a'), both = mode.find('+') != mode.npos;
    if (mode.starts_with('r') && !both)
        return rOpenF(name);
    const auto old = mode.starts_with('w') ? std::nullopt : getAppFileData(name);
    if (!(mode.starts_with('w') || appends || (mode.starts_with('r') && old)) || !wOpenF(name))
        return false;
    m_reads = both;
    m_bytes = old.value_or("");
    m_at = appends ? m_bytes.size() : 0;
    return true;
}

bool vqFile::close() {
    const bool sound = !m_writes || canvas::files::replaceSafely(getRealPath(m_name), m_bytes);
    m_reads = m_writes = false;
    m_failed = false;
    m_bytes.clear();
    m_at = 0;
    return sound;
}

void vqFile::seek(long offset, int whence) {
    const long from = whence == 0 ? 0 : whence == 1 ? long(m_at) : long(m_bytes.size());
    m_at = size_t(std::clamp(from + offset, 0L, long(m_bytes.size())));
}

void vqFile::writeString(std::string_view text) {
    writeInt(int32_t(text.size()));
    write(text.data(), text.size());
}

void vqFile::write(const void* bytes, size_t n) {
    if (!m_writes || n == 0)
        return;
    m_bytes.replace(m_at, n, static_cast<const char*>(bytes), n);
    m_at += n;
}

bool vqFile::read(void* buffer, size_t n) {
    if (!m_reads || n > m_bytes.size() - m_at) {
        m_failed = true;
        return false;
    }
    m_bytes.copy(static_cast<char*>(buffer), n, m_at);
    m_at += n;
    return true;
}

void vqFile::readString(std::string& text) {
    const int32_t length = readInt();
    text.clear();
    if (length < 0 || size_t(length) > m_bytes.size() - m_at) {
        m_failed = true;
        return;
    }
    text.assign(m_bytes, m_at, size_t(length));
    m_at += size_t(length);
    text.resize(std::min(text.find('\0'), text.size()));
}

bool vqFile::readLine(std::string& word) {
    constexpr const char* white = " \t\n\v\f\r";
    const size_t from = m_bytes.find_first_not_of(white, m_at);
    if (!m_reads || from == m_bytes.npos)
        return false;
    const size_t end = std::min(m_bytes.find_first_of(white, from), m_bytes.size());
    word = m_bytes.substr(from, end - from);
    m_at = std::min(m_bytes.find_first_not_of(white, end), m_bytes.size());
    return true;
}

std::string vqFile::getRealPath(std::string_view name) { return canvas::files::writableFolder() + std::string(name); }

bool vqFile::isExistPath(const std::string& path) { return access(path.c_str(), F_OK) == 0; }

bool vqFile::isDirectoryByPath(const std::string& path) {
    std::error_code none;
    return std::filesystem::is_directory(path, none);
}

bool vqFile::deleteFile(std::string_view name) { return unlink(getRealPath(name).c_str()) == 0; }

bool vqFile::renameFile(std::string_view from, std::string_view to) {
    return std::rename(getRealPath(from).c_str(), getRealPath(to).c_str()) == 0;
}

bool vqFile::createDummyFile(std::string_view name) {
    vqFile file;
    return file.wOpenF(name) && file.close();
}

std::string vqFile::getFileExtension(std::string_view name) { return std::string(name.substr(name.rfind('.') + 1)); }

void vqFile::setResourceRootPath(std::string path) { resourceRoot = std::move(path); }
const std::string& vqFile::getResourceRootPath() { return resourceRoot; }

std::string vqFile::getResourcePath(std::string_view name) {
    return resourceRoot.empty() ? std::string(name) : resourceRoot + "/" + std::string(name);
}

bool vqFile::isExistResourceFile(std::string_view name) {
    return engine::Device::the().hasPackagedFile(getResourcePath(name));
}

std::optional<std::string> vqFile::getFileData(const std::string& path) {
    std::optional<std::string> bytes = canvas::files::readWhole(path);
    if (!bytes)
        logIfAny(vqLogger::Error, "vqFile::getFileData filename=%s", path);
    return bytes;
}

std::optional<std::string> vqFile::getResourceFileData(std::string_view name) {
    logIfAny(vqLogger::Trace, "getResourceFileData filename=%s", name);
    std::optional<std::string> bytes = canvas::files::read(name);
    if (!bytes)
        logIfAny(vqLogger::Error, "getResourceFileData filename=%s NULL", name);
    return bytes;
}

std::optional<std::string_view> vqFile::readLine(std::string_view& rest) {
    if (rest.empty())
        return std::nullopt;
    const size_t feed = rest.find('\n');
    std::string_view line = rest.substr(0, feed);
    rest.remove_prefix(feed == rest.npos ? rest.size() : feed + 1);
    if (feed != std::string_view::npos && line.ends_with('\r'))
        line.remove_suffix(1);
    for (char sign : line)
        if (sign == '\r')
            logIfAny(vqLogger::Error, "lone carriage return", "");
    return line;
}
