// For developers: sheets and cutscenes from the data server, which then win over the packed ones.
#pragma once
#include "prelude.h"

constexpr std::string_view sheetServerPath = "/kq/dev/data/";

std::vector<std::string> getSceneList();

class vqSheetDownload {
public:
    // One after the other; the first one that fails ends it. They come from the setting "sheet_server"; where that is
    // empty, a developer's come from the game server.
    static void downloadAllSheet(std::function<void(bool all)> done);
    static bool isRunning();
    static std::vector<std::string> allFiles(); // sheets, then cutscenes
    static void deleteAllSheet();
};
