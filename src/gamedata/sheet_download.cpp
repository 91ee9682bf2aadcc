#include "gamedata/sheet_download.h"
#include "canvas/http.h"
#include "engine/file.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "gamedata/sheet.h"

std::vector<std::string> vqSheetDownload::allFiles() {
    std::vector<std::string> files;
    for (auto sheet : {"string",
                       "chapter",
                       "company",
                       "config",
                       "deco",
                       "department",
                       "difficulty",
                       "employee_promotion",
                       "employee_rank",
                       "goods",
                       "product",
                       "require_condition",
                       "require_condition_set",
                       "require_condition_unit",
                       "reward",
                       "sex",
                       "stage_defense",
                       "stage_defense_work",
                       "stage",
                       "stage_puzzle",
                       "stage_spawn_pattern",
                       "story",
                       "tutorial",
                       "employee",
                       "unit_skill",
                       "unit_weapon"})
        files.push_back(gamedata::sheetFile(sheet));
    auto scenes = getSceneList();
    files.insert(files.end(), scenes.begin(), scenes.end());
    return files;
}

namespace {
struct Download : canvas::Counted {
    std::vector<std::string> files = vqSheetDownload::allFiles();
    size_t next = 0;
    std::string server;
    std::function<void(bool)> done;

    void goOn();
};
canvas::Ptr<Download> running;

void Download::goOn() {
    if (next == files.size()) {
        auto last = std::exchange(running, nullptr);
        return done(true);
    }
    auto& name = files[next++];
    auto address = server + std::string(sheetServerPath);
    for (char sign : name)
        address += sign == ' ' ? "%20" : std::string(1, sign);
    vqLogger::the().log(vqLogger::Info, "download = " + address);
    canvas::download(address, vqFile::getRealPath(name), this, [this, address](const canvas::HttpReply& reply) {
        if (reply.ok)
            return goOn();
        vqLogger::the().log(vqLogger::Error, "download fail = " + address);
        auto last = std::exchange(running, nullptr);
        done(false);
    });
}
}

std::vector<std::string> getSceneList() {
    std::vector<std::string> scenes;
    for (auto name : {"1", "2", "3", "4", "5"})
        scenes.push_back(std::string("scene_ep_") + name + ".xml");
    for (auto name : {"love_1", "temp", "test", "ep_r_9"})
        scenes.push_back(std::string("scene_") + name + ".xml");
    for (int episode = 1; episode <= 120; ++episode) {
        auto number = std::to_string(episode);
        scenes.push_back("scene_ep_" + std::string(4 - number.size(), '0') + number + ".xml");
    }
    return scenes;
}

void vqSheetDownload::downloadAllSheet(std::function<void(bool)> done) {
    auto server = engine::settings::text("sheet_server");
    if (server.empty() && engine::settings::number("developer") && !IS_SINGLE_MODE)
        server = engine::settings::text("game_server");
    if (server.empty() || running)
        return done(false);
    running = canvas::build<Download>();
    running->server = server;
    running->done = std::move(done);
    running->goOn();
}

bool vqSheetDownload::isRunning() { return bool(running); }

void vqSheetDownload::deleteAllSheet() {
    for (auto& name : allFiles())
        vqFile::deleteFile(name);
}
