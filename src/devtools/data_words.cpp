/*
 * Runs the command line words that print game data or show and change a player's progress.
 * runDataWords picks printData or runProgress by the first word and the number of words.
 * runProgress settles on the offline save or a server, loads or logs in, makes at most one change
 * and prints the progress. The outcome travels back as an exit code: 0 for done, 1 for a failure
 * or data not found, 2 for words or values that are turned down.
 */
#include "devtools/data_words.h"
#include "devtools/battle_start.h"
#include "devtools/gallery.h"
#include "devtools/server_player.h"
#include "engine/settings.h"
#include "engine/string_helper.h"
#include "gamedata/milestones.h"
#include "gamedata/rewards.h"
#include "gamedata/stages.h"
#include "gamedata/stories.h"
#include "gamedata/tables.h"
#include "net/own_server.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include <iostream>

namespace devtools {
namespace {

int printData(std::string_view kind, const std::string& which) {
    std::string found;
    if (kind == "sheet")
        found = gamedata::describeSheet(which);
    else if (kind == "stage")
        found = gamedata::describeStage(vqStringHelper::parseInt(which));
    else if (kind == "text")
        found = gamedata::describeText(which);
    std::cout << found;
    if (found.empty())
        std::cerr << "lumo: there is no " << kind << " '" << which << "'\n";
    // True becomes exit code 1, so an empty description counts as not found.
    return found.empty();
}

void printProgress() {
    std::cout << "stage " << player().currentStage << "\nchapter " << player().getCurrentProgressChapter()
              << "\nstories " << player().getClearedStoryIndexList(-1).size() << "\n";
    for (int slot = 0; slot < vqGameResourceData::Slots; ++slot)
        std::cout << gamedata::assetNames[slot] << " " << player().asset.getValue(slot) << "\n";
}

int hire(const std::string& row) {
    // The number test comes first, so that other text never reaches parseInt. hireEmployee answers
    // true for someone already hired, which makes a repeated hire a success.
    if (!vqStringHelper::isNumber(row) || !hireEmployee(vqStringHelper::parseInt(row))) {
        std::cerr << "lumo: employee.csv has no row " << row << "\n";
        return 2;
    }
    return vqSave::the().saveGame(true) ? 0 : 1;
}

void passLessonsBefore(int stage) { // whoever is there has had those that lead through the first stages
    // Lessons with the condition "puzzle" stay open, and for the first stage nothing is marked at
    // all.
    for (const vqGameDataTurorial& lesson : vqGameDataTurorialManager::the())
        if (stage > stages::first && lesson.condition != "puzzle")
            player().setCompleteTutorial(lesson.index, true);
}

bool isStage(const std::string& name, const std::string& number) {
    return name == "stage" && vqGameDataStageManager::the().isOnTheWay(vqStringHelper::parseInt(number));
}

int changeProgress(const std::string& name, const std::string& amount) {
    int slot;
    getAssetByAssetId(name, 0, slot);
    // A negative slot means that the name is no asset. Past this test it can only stand for
    // "stage" with a number that isOnTheWay accepts, so the code below asks for the sign of the
    // slot alone.
    if (!vqStringHelper::isNumber(amount) || (slot < 0 && !isStage(name, amount))) {
        std::cerr << "lumo: " << name << " " << amount << " can't be set\n";
        return 2;
    }
    const int64_t value = vqStringHelper::parseLongLong(amount);
    if (slot < 0) {
        passLessonsBefore(int(value));
        player().sendGameDataToServer();
    }
    if (!IS_SINGLE_MODE) {
        // With a server the change goes to it and the function ends here, without writing the
        // save. Only single mode goes on to set the player's value and save it.
        if (ServerPlayer server; slot < 0 ? server.setStage(int(value)) : server.setAsset(slot, value))
            return 0;
        std::cerr << "lumo: the server doesn't take that\n";
        return 1;
    }
    if (slot < 0)
        player().currentStage = int(value);
    else
        player().asset.setValue(slot, value);
    return vqSave::the().saveGame(true) ? 0 : 1;
}

int runProgress(std::span<const std::string> words, net::ServerChoice choice) {
    // Has to be known before useServer, because hiring forces the offline choice even when the
    // caller asked for a server.
    const bool hires = words.size() == 3 && words[1] == "hire";
    choice.offline |= hires; // a server keeps no employees
    engine::settings::load();
    // Held until the function returns, so that a server owned by this run outlives the login, the
    // change and the printing.
    const std::unique_ptr<net::OwnServer> server = net::useServer(choice);
    if (IS_SINGLE_MODE) {
        initHNDateData(0, "");
        vqSave::the().initGame();
        vqSave::the().loadGame();
    } else if (!ServerPlayer().login()) {
        std::cerr << "lumo: no server answers\n";
        return 1;
    }
    // "progress" alone changes nothing and gives 0. After a change that was refused the progress
    // is printed all the same, and the problem remains the exit code.
    const int problem = hires ? hire(words[2]) : words.size() == 3 ? changeProgress(words[1], words[2]) : 0;
    printProgress();
    return problem;
}
}

bool isDataWord(std::string_view word) { return word == "data" || word == "progress"; }

int runDataWords(std::span<const std::string> words, const net::ServerChoice& server) {
    startGame();
    if (words[0] == "data" && words.size() == 3)
        return printData(words[1], words[2]);
    if (words[0] == "progress" && (words.size() == 1 || words.size() == 3))
        return runProgress(words, server);
    std::cerr << "lumo takes these words:\n" << dataHelp;
    return 2;
}
}
