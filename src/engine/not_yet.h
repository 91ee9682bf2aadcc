#pragma once
#include "prelude.h"

// Marks a call whose target isn't built yet: notYet("the hearts window"). Who builds it replaces its marks.
void notYet(std::string_view what);
