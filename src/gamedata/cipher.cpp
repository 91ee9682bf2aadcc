#include "gamedata/cipher.h"
#include "canvas/files.h"
#include "engine/file.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include <openssl/evp.h>
#include <unistd.h>

std::optional<std::string> aes_decrypt(std::string_view key, std::string_view firstBlock, std::string_view data) {
    if (key.size() < 16 || firstBlock.size() < 16 || data.size() % 16 || data.size() > INT_MAX)
        return {};
    auto bytes = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    std::string text(data.size(), '\0');
    auto out = reinterpret_cast<unsigned char*>(text.data());
    int length = 0;
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    if (!EVP_DecryptInit_ex(cipher.get(), EVP_aes_128_cbc(), nullptr, bytes(key), bytes(firstBlock)) ||
        !EVP_CIPHER_CTX_set_padding(cipher.get(), 0) ||
        !EVP_DecryptUpdate(cipher.get(), out, &length, bytes(data), int(data.size())))
        return {};
    text.resize(std::min(text.find('\0'), text.size()));
    return text;
}

namespace {
std::string hexadecimal(std::span<const unsigned char> bytes) {
    std::string text;
    for (const unsigned char byte : bytes)
        for (const int digit : {byte >> 4, byte & 15})
            text += "0123456789abcdef"[digit];
    return text;
}
}

std::string sha256(std::string_view bytes) {
    unsigned char sum[32];
    return EVP_Digest(bytes.data(), bytes.size(), sum, nullptr, EVP_sha256(), nullptr) ? hexadecimal(sum) : "";
}

std::string randomSecret() {
    unsigned char bytes[16];
    if (getentropy(bytes, sizeof bytes) != 0)
        throw std::system_error(errno, std::generic_category(), "no random bytes");
    return hexadecimal(bytes);
}

void scrambleWith(std::string_view key, std::string& text) {
    for (size_t i = 0; i < text.size() && !key.empty(); ++i)
        if (const char with = key[i % key.size()]; text[i] != with)
            text[i] ^= with;
}

int encryptLine(std::string_view key, std::string& line) {
    if (line.size() >= key.size())
        scrambleWith(key, line);
    return int(line.size());
}

namespace gamedata {

std::optional<std::string> unpack(std::string_view packed, std::string_view name) {
    using engine::settings::text;
    if (auto data = canvas::fromBase64(packed))
        if (auto plain = aes_decrypt(text("sheet_key"), text("sheet_iv"), *data))
            return plain;
    vqLogger::the().log(vqLogger::Error, "%s: can't be decrypted", name);
    return {};
}

std::optional<std::string> readText(const std::string& name) {
    if (vqFile::isExistFile(name))
        return vqFile::getAppFileData(name);
    auto packed = vqFile::getResourceFileData("game_data/" + name + "z");
    return packed ? unpack(*packed, name) : std::nullopt;
}
}
