// How the town and the boards find their maps.
#pragma once
#include "tiled/file.h"

namespace maps {
// A file of that name in the writable folder takes the place of the one in this folder of the package; so it is with
// its tilesets. None, and a line in the log: it is missing, or no map.
std::optional<tiled::File> openMap(const std::string& folder, const std::string& file);

bool mayName(const std::string& file); // false, and a line in the log: a map that names it would lead outside
void complain(const std::string& line);
}
