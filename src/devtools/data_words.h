// What `lumo data ...` and `lumo progress ...` print and change.
#pragma once
#include "prelude.h"

namespace devtools {
constexpr const char* dataHelp = "  data sheet NAME          prints a sheet's rows\n"
                                 "  data stage N             prints a stage and its board\n"
                                 "  data text KEY            prints a text in all languages\n"
                                 "  progress                 prints what is saved\n"
                                 "  progress NAME AMOUNT     changes it: stage, heart, star, coin, PreItem_01 ...\n";
bool isDataWord(std::string_view word);
int runDataWords(std::span<const std::string> words); // answers the exit code; files and folders must be set
}
