#pragma once
#include <string>

extern const std::string sourceDir; // of the work tree, without a slash at the end
