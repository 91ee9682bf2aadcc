// The two written forms of a layer's cells.
#pragma once
#include "tiled/map.h"

namespace tiled {
struct Cells {
    std::vector<Gid> gids; // as many as asked for at most
    bool isSound = true;   // false: unreadable, or more than asked for
};
Cells fromCsv(std::string_view text, size_t count);
Cells fromPackedBase64(std::string_view text, size_t count); // zlib's format
}
