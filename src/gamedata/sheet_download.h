// For developers: sheets and cutscenes from the data server, which then win over the packed ones.
#pragma once
#include "prelude.h"

std::vector<std::string> getSceneList();

class vqSheetDownload {
public:
    // One after the other; the first one that fails ends it. Off while the setting "sheet_server" is empty.
    static void downloadAllSheet(std::function<void(bool all)> done);
    static void deleteAllSheet();
};
