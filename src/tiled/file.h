// Reads Tiled's map files (tmx, tsx), with layers as CSV or as Base64 with zlib.
#pragma once
#include "tiled/map.h"
#include <functional>
#include <memory>

namespace tiled {

// Where a map's neighbours are found and who hears of its faults.
struct Surroundings {
    std::string fileName;                                                        // for the complaints
    std::function<std::optional<std::string>(const std::string& name)> readFile; // tilesets in files of their own
    std::function<void(const std::string& line)> complain;                       // may be empty
};

// Which layers to read.
struct Choice {
    std::string only;                // one layer alone; the others still take their index
    std::vector<std::string> wanted; // not empty: exactly these, hidden ones too, and no objects
};

// The parsed file. It stays open as long as single layers may be asked for later. Usable on any one thread at a time.
class File {
public:
    static std::optional<File> parse(std::string_view text, Surroundings around); // none: not a map
    File(File&&) noexcept;
    File& operator=(File&&) noexcept;
    ~File();

    Map read(const Choice& choice = {}) const;
    std::vector<Gid> cells(std::string_view layer) const;    // of the first of that name, shown or not; empty: none
    std::optional<Layer> layer(std::string_view name) const; // the same with its flags; its index is 0

private:
    struct Parsed;
    explicit File(std::unique_ptr<Parsed> parsed);
    std::unique_ptr<Parsed> m_parsed;
};

// A map file on the disk, tilesets beside it.
std::optional<Map> readMapFile(const std::string& path, std::function<void(const std::string&)> complain);
}
