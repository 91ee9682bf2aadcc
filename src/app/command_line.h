// What the program does with its words; `./play --help` lists them.
#pragma once
#include "prelude.h"

namespace app {
int start(const std::vector<std::string>& words); // answers the exit code
std::string packFolder();                         // beside the program, or beside the released one
}
