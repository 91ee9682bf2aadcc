#include "maps/map_files.h"
#include "canvas/files.h"
#include "engine/file.h"
#include "engine/logger.h"

namespace maps {

std::optional<tiled::File> openMap(const std::string& folder, const std::string& file) {
    const auto read = [folder](const std::string& name) -> std::optional<std::string> {
        if (!mayName(name))
            return {};
        return vqFile::isExistFile(name) ? vqFile::getAppFileData(name) : vqFile::getResourceFileData(folder + name);
    };
    const std::optional<std::string> text = read(file);
    std::optional<tiled::File> map = text ? tiled::File::parse(*text, {file, read, complain}) : std::nullopt;
    if (!map)
        complain("vqMapData::getTmxMapRoot " + file + (text ? " parse fail" : " fail"));
    return map;
}

bool mayName(const std::string& file) {
    const bool safe = canvas::files::isSafeName(file);
    if (!safe)
        complain("a map names " + file + ", which lies outside its folder");
    return safe;
}

void complain(const std::string& line) {
    if (vqLogger* logger = vqLogger::ifAny())
        logger->log(vqLogger::Error, line);
}
}
