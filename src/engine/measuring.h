// Lines in the log for whoever looks for lost memory or time.
#pragma once
#include "prelude.h"

void checkMemory(std::string_view tag);
void checkElapsed(const std::string& name, int depth = 0); // the first call starts the clock, the second one stops it
