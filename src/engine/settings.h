// What one installation is set to: hosts, keys, switches. They stand in "settings.ini" of the package, one
// "name = value" a line.
#pragma once
#include "prelude.h"

inline bool IS_SINGLE_MODE = false; // no server: this device holds all of the player's progress
inline bool IS_ENGLISH_TEST_SERVER = false;
inline bool IS_GOOGLE_FEATURE_VERSION = false;
inline bool IS_RARODEZO_TEST = false;

namespace engine::settings {
std::string text(std::string_view name, std::string_view otherwise = ""); // read at the first question
int number(std::string_view name, int otherwise = 0);
void set(std::string_view name, std::string_view value); // for this run only
void load();                                             // from the file again; also sets the switches above
bool loadInstead(const std::string& path);               // that file in place of the package's; false: it can't be read
}
