#include "progress/save_file.h"
#include "canvas/files.h"
#include "engine/file.h"
#include "engine/logger.h"
#include "engine/settings.h"

namespace progress {
namespace {
constexpr size_t keyLength = 15;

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

constexpr std::string_view sealKey = "\"checksum\":\"", openSeal = "0000000000000000";

std::string checksum(std::string_view text) { // FNV-1a
    uint64_t sum = 0xcbf29ce484222325;
    for (uint8_t byte : text)
        sum = (sum ^ byte) * 0x100000001b3;
    char digits[17];
    std::snprintf(digits, sizeof digits, "%016llx", (unsigned long long)sum);
    return digits;
}

bool isWhole(std::string text) { // so is a text without a checksum: earlier saves have none
    auto at = text.find(sealKey);
    if (at == text.npos || text.size() - at < sealKey.size() + openSeal.size())
        return true;
    auto sum = text.substr(at + sealKey.size(), openSeal.size());
    return sum == checksum(text.replace(at + sealKey.size(), openSeal.size(), openSeal));
}
}

bool hasSaveKey() { return !key().empty(); }

std::string seal(canvas::Json document) {
    auto text = document.set("checksum", openSeal).dump();
    return text.replace(text.find(sealKey) + sealKey.size(), openSeal.size(), checksum(text));
}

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
    size_t length = 0;
    for (int i = 0; i < 4 && bytes.size() >= 4; ++i)
        length |= size_t(uint8_t(bytes[i])) << (8 * i);
    if (length < 2 || length != bytes.size() - 4)
        return {};
    auto secret = key();
    if (secret.empty())
        return {};
    std::string text(bytes.substr(4));
    scramble(text, secret);
    return isWhole(text) ? std::optional(text) : std::nullopt;
}

bool writeSave(const std::string& name, std::string_view text) {
    auto bytes = pack(text);
    return bytes && canvas::files::replaceSafely(name, *bytes);
}

std::optional<canvas::Json> readSave(const std::string& name) {
    auto bytes = vqFile::getAppFileData(name);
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
