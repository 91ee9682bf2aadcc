// How long it takes to read all sheets and texts, and to save and load the progress of somebody who played for years.
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "gamedata/string_table.h"
#include "gamedata/tables.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/save_file.h"
#include <chrono>
#include <filesystem>

// Times 21 runs one by one. An odd number has a true middle: after sorting, entry 10 has ten runs
// on either side. A slow first run, with cold caches, therefore shows up only as the slowest.
template<class Work> void measure(const char* what, Work work) {
    std::vector<double> times;
    for (int i = 0; i < 21; ++i) {
        auto start = std::chrono::steady_clock::now();
        work();
        times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::sort(times.begin(), times.end());
    std::printf("%-40s %6.2f ms (slowest of 21: %.2f)\n", what, times[10], times[20]);
}

int main(int argc, char** argv) {
    IS_SINGLE_MODE = true;
    canvas::Pilot pilot;
    canvas::files::setPackage(std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack"));
    canvas::files::setSearchPaths({"res/"});
    vqLogger logger;
    vqLib lib;
    gamedata::Tables tables;
    vqStringManager texts;
    vqSave save;
    // Keeps lesser messages from being written while the clock runs.
    logger.setLogLevel(vqLogger::Error);
    measure("all sheets and the texts", [&] {
        tables.init();
        texts.initString(0);
    });

    std::string stages = "index,stage_type,stage_index,stage_order,reward_star\nBEGIN\n", boards, strings;
    boards = "index,stage_file,req_block,req_turf,move_limit,puzzle_0,puzzle_1,puzzle_2,puzzle_3,puzzle_4,puzzle_5,"
             "puzzle_icon_id_0,puzzle_icon_id_1,puzzle_icon_id_2,puzzle_icon_id_3,puzzle_icon_id_4\nBEGIN\n";
    strings = "index,en,ko,jp\nBEGIN\n";
    // From 1001 to 2245 are 1,245 stages. Each gets a row in both sheets under the same number, so
    // a change to the range has to reach both.
    for (int i = 1001; i <= 2245; ++i) {
        auto n = std::to_string(i);
        stages += n + ",puzzle," + n + "," + n + ",1\n";
        boards += n + ",stage_" + n + ",20,5,25,10,10,10,10,10,0,a,b,c,d,e\n";
    }
    // The English text stands in quotes because it holds a comma, which would otherwise start a
    // new column; so the reader has to handle quoted fields as well.
    for (int i = 0; i < 6000; ++i)
        strings += "msg_" + std::to_string(i) + ",\"Well, there it is\",그래 여기 있어,ほら、ここにあるよ\n";
    // All three files have to be written before the next measurement, which reads everything
    // again.
    canvas::files::replaceSafely("kq - stage.csv", stages);
    canvas::files::replaceSafely("kq - stage_puzzle.csv", boards);
    canvas::files::replaceSafely("kq - string.csv", strings);
    measure("the same with 1,245 stages, 6,000 texts", [&] {
        tables.init();
        texts.initString(2);
    });

    save.initGame();
    // A reference and not a copy: what the loops below add must be in the progress that saveGame
    // writes at the end.
    auto& player = save.getGameProgressDataRef();
    for (int i = 0; i < 2245; ++i)
        player.setClearStage(1001 + i, 3);
    // Stories, decorations and employees grow by 600, while the modulo makes the calls for 80 NPCs
    // and 40 characters set the same entries again.
    for (int i = 0; i < 600; ++i) {
        player.setOpenStory(10001 + i, true);
        player.setDecoLevel(i, 2);
        player.setOpenNpc(i % 80, true);
        player.setCharacterSkin(i % 40, "Skin_03");
        player.addGameProgressDataInventory(std::make_unique<vqGameProgressDataEmployee>(), -1, false);
    }
    // Stands outside both lambdas because the save leaves its last result here for the load to
    // read. The save must therefore be measured first.
    std::string bytes;
    measure("save, without the disk", [&] { bytes = *progress::pack(progress::seal(player.makeJsonValue().dump())); });
    // Goes the way back, from unpack through parse to initFromJsonValue. Each run fills a new
    // object, so none builds on what an earlier one loaded, and making that object is part of the
    // time.
    measure("load, without the disk", [&] {
        vqGameProgressData game;
        // A load that is refused ends the program, as its time would look like a fast success.
        if (!game.initFromJsonValue(*canvas::Json::parse(*progress::unpack(bytes))))
            std::abort();
    });
    measure("save, flushed to the disk", [&] { save.saveGame(true); });
    std::printf("%zu bytes\n", bytes.size());
}
