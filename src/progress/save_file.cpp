#include "progress/save_file.h"
#include "canvas/files.h"
#include "engine/file.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include <filesystem>
#include <fstream>

namespace progress {
namespace {
constexpr size_t keyLength = 15, shortestText = 2;

std::string key() {
    auto key = engine::settings::text("save_key");
    if (key.size() >= keyLength)
        return key.substr(0, keyLength);
    vqLogger::the().log(vqLogger::Error, "settings.ini: save_key needs 15 signs, nothing can be saved or loaded");
    return "";
}

void scramble(std::string& text, const std::string& key) { // and back; short texts stay plain
    for (size_t i = 0; text.size() >= keyLength && i < text.size(); ++i)
        text[i] ^= key[i % keyLength];
}

// The checksum stands behind the document, each bit a blank or a tab, which JSON passes over. A program that reads,
// changes and writes the document drops it; such a save loads, like the early ones, which had none.
constexpr size_t sealLength = 64;

std::string sealOf(std::string_view text) {
    uint64_t sum = 0xcbf29ce484222325; // FNV-1a
    for (uint8_t byte : text)
        sum = (sum ^ byte) * 0x100000001b3;
    std::string blanks;
    for (size_t bit = 0; bit < sealLength; ++bit)
        blanks += sum >> bit & 1 ? '\t' : ' ';
    return blanks;
}

bool isWhole(std::string_view text) {
    auto document = text.substr(0, text.size() - std::min(text.size(), sealLength));
    auto seal = text.substr(document.size());
    bool sealed = seal.size() == sealLength && seal.find_first_not_of(" \t") == seal.npos;
    return !sealed || seal == sealOf(document);
}

bool replace(const std::string& name, std::string_view bytes, Older older) {
    if (older == Older::Goes || !vqFile::isExistFile(name))
        return canvas::files::replaceSafely(name, bytes);
    const std::string next = name + ".next"; // between the two renamings only the older one is there
    return canvas::files::replaceSafely(next, bytes) && vqFile::renameFile(name, olderName(name)) &&
           vqFile::renameFile(next, name);
}

size_t storedLength(std::string_view bytes) {
    size_t length = 0;
    for (int i = 0; i < 4 && bytes.size() >= 4; ++i)
        length |= size_t(uint8_t(bytes[i])) << (8 * i);
    return length;
}
}

bool hasSaveKey() { return !key().empty(); }

std::string seal(std::string document) { return document + sealOf(document); }

std::optional<std::string> pack(std::string_view text) {
    auto secret = key();
    if (secret.empty())
        return {};
    std::string body(text);
    scramble(body, secret);
    std::string bytes;
    for (int shift = 0; shift < 32; shift += 8)
        bytes += char(text.size() >> shift);
    return bytes + body;
}

std::optional<std::string> unpack(std::string_view bytes) {
    const size_t length = storedLength(bytes);
    if (length < shortestText || length != bytes.size() - 4)
        return {};
    auto secret = key();
    if (secret.empty())
        return {};
    std::string text(bytes.substr(4));
    scramble(text, secret);
    return isWhole(text) ? std::optional(text) : std::nullopt;
}

std::string olderName(const std::string& name) { return name + ".old"; }

bool writeSave(const std::string& name, std::string_view text, Older older) {
    auto bytes = pack(text);
    if (!bytes)
        return false;
    // Waiting for the disk takes most of a frame, and one event often saves twice.
    if (canvas::files::readWhole(vqFile::getRealPath(name)) == bytes || replace(name, *bytes, older))
        return true;
    vqLogger::the().log(vqLogger::Error, "wopen fail!");
    return false;
}

void writeQuickly(const std::string& name, std::string_view text) {
    const std::optional<std::string> bytes = pack(seal(std::string(text)));
    if (!bytes)
        return;
    const std::string path = vqFile::getRealPath(name);
    std::fstream file(path, std::ios::in | std::ios::out); // a new file in its place would be waited for
    if (!file.is_open())
        file.open(path, std::ios::out);
    std::error_code problem;
    if (file << *bytes << std::flush)
        std::filesystem::resize_file(path, bytes->size(), problem);
    if (!file || problem)
        vqLogger::the().log(vqLogger::Error, "%s can't be written", name);
}

std::optional<canvas::Json> readSave(const std::string& name) {
    auto bytes = vqFile::getAppFileData(name);
    if (bytes && storedLength(*bytes) < shortestText)
        vqLogger::the().log(vqLogger::Error, "load file size=1 so pass");
    auto text = bytes ? unpack(*bytes) : std::nullopt;
    auto document = text ? canvas::Json::parse(*text) : std::nullopt;
    return document && document->isObject() ? document : std::nullopt;
}

std::string asideName(const std::string& name, int n) { return name + ".bk" + (n > 1 ? std::to_string(n) : ""); }

void setAside(const std::string& name) {
    int n = 1;
    while (vqFile::isExistFile(asideName(name, n)))
        ++n;
    vqFile::renameFile(name, asideName(name, n));
    vqLogger::the().log(vqLogger::Error, "%s is damaged and is kept as %s", name, asideName(name, n));
}
}
