// Packaged and written files, and their encodings. Any thread may call these.
#pragma once
#include "canvas/geometry.h"

namespace canvas {

namespace files {
void setPackage(std::string folder);                   // always the last place that is searched
void setSearchPaths(std::vector<std::string> folders); // relative ones are meant inside the package, in this order
void setFirstPaths(std::vector<std::string> folders);  // those that come before them
unsigned searchOrder();                                // another number as soon as a name may mean another file
std::optional<std::string> read(Name file);            // null: missing, empty or a folder
bool exists(Name file);
bool isSafeName(Name file);      // stays below the folder that it is meant for
std::string fullPath(Name file); // "" when it is missing
std::string packageFolder();
void setWritableFolder(std::string folder);
std::string writableFolder(); // ends with a slash
enum class Readers { All, Owner };
// Written beside the old one, flushed, then renamed over it.
bool replaceSafely(Name file, std::string_view bytes, Readers = Readers::All);
std::optional<std::string> readWhole(const std::string& path); // an exact path, no search; an empty file is ""
}

std::string toBase64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text);             // line breaks and blanks are skipped
std::optional<std::string> inflate(std::string_view bytes, size_t limit); // zlib and gzip; null when broken or longer
std::string deflate(std::string_view bytes);                              // zlib, default level
}
