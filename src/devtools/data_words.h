// What `lumo data ...` and `lumo progress ...` print and change.
#pragma once
#include "net/server_choice.h"

namespace devtools {
constexpr const char* dataHelp = "  data sheet NAME          prints a sheet's rows\n"
                                 "  data stage N             prints a stage and its board\n"
                                 "  data text KEY            prints a text in all languages\n"
                                 "  progress                 prints the server's player; with --offline, the save\n"
                                 "  progress NAME AMOUNT     changes it: stage, heart, star, coin, PreItem_01 ...\n"
                                 "  progress hire N          hires row N of employee.csv, in the offline save\n";
bool isDataWord(std::string_view word);
// Answers the exit code; files and folders must be set.
int runDataWords(std::span<const std::string> words, const net::ServerChoice&);
}
