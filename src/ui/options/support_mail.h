#pragma once
#include "prelude.h"

namespace ui {
// The "mailto:" address of a letter to the support that tells who writes. It holds the guest's login: never log it.
std::string supportMailUrl();
std::string encodeForMail(std::string_view text); // all but letters, digits, "-" and "." as %XX, byte by byte
}
