#pragma once
#include <string>

extern const std::string sourceDir; // of the work tree, without a slash at the end
extern const std::string packDir;   // the built resource pack
