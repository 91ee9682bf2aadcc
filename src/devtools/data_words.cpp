#include "devtools/data_words.h"
#include "devtools/gallery.h"
#include "engine/string_helper.h"
#include "gamedata/rewards.h"
#include "gamedata/tables.h"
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
    return found.empty();
}

void printProgress() {
    std::cout << "stage " << player().currentStage << "\nchapter " << player().getCurrentProgressChapter()
              << "\nstories " << player().getClearedStoryIndexList(-1).size() << "\n";
    for (int slot = 0; slot < vqGameResourceData::Slots; ++slot)
        std::cout << gamedata::assetNames[slot] << " " << player().asset.getValue(slot) << "\n";
}

int changeProgress(const std::string& name, const std::string& amount) {
    auto& save = vqSave::the();
    int slot;
    getAssetByAssetId(name, 0, slot);
    if (!vqStringHelper::isNumber(amount) || (slot < 0 && name != "stage")) {
        std::cerr << "lumo: " << name << " " << amount << " can't be set\n";
        return 2;
    }
    if (slot < 0)
        player().currentStage = vqStringHelper::parseInt(amount);
    else
        player().asset.setValue(slot, vqStringHelper::parseLongLong(amount));
    return save.saveGame(true) ? 0 : 1;
}
}

bool isDataWord(std::string_view word) { return word == "data" || word == "progress"; }

int runDataWords(std::span<const std::string> words) {
    startGame();
    if (words[0] == "data" && words.size() == 3)
        return printData(words[1], words[2]);
    if (words[0] == "progress" && (words.size() == 1 || words.size() == 3)) {
        initHNDateData(0, "");
        vqSave::the().initGame();
        vqSave::the().loadGame();
        int problem = words.size() == 3 ? changeProgress(words[1], words[2]) : 0;
        printProgress();
        return problem;
    }
    std::cerr << "lumo takes these words:\n" << dataHelp;
    return 2;
}
}
