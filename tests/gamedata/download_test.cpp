#include "engine/file.h"
#include "gamedata/sheet_download.h"
#include "support/gamedata_fixture.h"
#include "support/http_server.h"

namespace {
TEST_F(GameData, developersFetchSheetsFromTheirServer) {
    Server server;
    std::string results;
    auto fetch = [&](const std::string& from) {
        engine::settings::set("sheet_server", from);
        auto before = results.size();
        vqSheetDownload::downloadAllSheet([&](bool all) { results += all ? '+' : '-'; });
        for (int i = 0; i < 5000 && results.size() == before; ++i) {
            pilot.steps(1);
            usleep(1000);
        }
    };
    fetch("");
    fetch(server.at("/missing"));
    EXPECT_FALSE(vqFile::isExistFile("kq - string.csv"));
    fetch(server.at(""));
    EXPECT_EQ(results, "--+");
    for (auto name : {"kq - string.csv", "kq - unit_weapon.csv", "scene_ep_1.xml", "scene_ep_0120.xml"})
        EXPECT_TRUE(vqFile::isExistFile(name)) << name;
    EXPECT_NE(vqFile::getAppFileData("kq - stage.csv")->find("GET /kq/dev/data/kq%20-%20stage.csv "),
              std::string::npos);
    vqSheetDownload::deleteAllSheet();
    EXPECT_FALSE(vqFile::isExistFile("kq - string.csv") || vqFile::isExistFile("scene_ep_0120.xml"));
}
}
