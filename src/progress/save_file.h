// A JSON document in a file: its length, then its text under the save key.
#pragma once
#include "canvas/json.h"

namespace progress {
std::optional<std::string> pack(std::string_view text);    // null: there is no save key
std::optional<std::string> unpack(std::string_view bytes); // null: the length is wrong, or the seal broken
std::string seal(std::string document);                    // with a checksum: damage is seen when it is read

bool hasSaveKey();                // without one nothing is saved, loaded or set aside
enum class Older { Goes, Stays }; // under olderName()
bool writeSave(const std::string& name, std::string_view text, Older = Older::Goes);
void writeQuickly(const std::string& name, std::string_view text); // a killed game leaves it, a power cut may not
std::string olderName(const std::string& name);
std::optional<canvas::Json> readSave(const std::string& name); // null: missing or damaged
std::string asideName(const std::string& name, int n);         // NAME.bk, NAME.bk2, NAME.bk3 ...
void setAside(const std::string& name);                        // under the first of these that is free
}
