// Packed texts: Base64 of AES-128-CBC, filled up with zero bytes.
#pragma once
#include "prelude.h"

// The text up to its first zero byte; null when `data` is no whole number of blocks or the key is too short.
std::optional<std::string> aes_decrypt(std::string_view key, std::string_view firstBlock, std::string_view data);

std::string sha256(std::string_view bytes); // as 64 small hexadecimal digits
std::string randomSecret();                 // 128 bits of the system's chance, never of the run's seed; as such digits

// Twice gives the text again, and no zero byte is made.
void scrambleWith(std::string_view key, std::string& text);
// The same, but a line shorter than the key stays. They answer its length.
int encryptLine(std::string_view key, std::string& line);
inline int decryptLine(std::string_view key, std::string& line) { return encryptLine(key, line); }

namespace gamedata {
std::optional<std::string> unpack(std::string_view packed, std::string_view name); // the name is for the log
// A plain copy in the writable folder, else the packed one.
std::optional<std::string> readText(const std::string& name);
}
