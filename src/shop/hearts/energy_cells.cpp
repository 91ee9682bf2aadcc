#include "shop/hearts/energy_cells.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "framework/boosts.h"
#include "framework/game.h"
#include "gamedata/rewards.h"
#include "gamedata/string_table.h"
#include "net/trade.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace shop {
namespace {
constexpr int mostAtOnce = 10;
constexpr size_t mostEffects = 5;

framework::Boosts& boosts() { return vqGame::the().boosts(); }
int slotOf(int kind) { return vqGameResourceData::SolarCell + kind; }
int boostIndex() {
    return vqGame::getSmartboostingBuffID(boosts().smartBoostCharacterIndex, boosts().smartBoostSkinName);
}

bool canPayFor(const framework::BoostedOutfit& outfit) { // in bulk, as the machine starts: it takes no part of a colour
    const vqGameDataReward* row = vqGameDataRewardManager::the().getCommonGameDataByIndex(outfit.buff);
    if (!row)
        return false;
    int64_t missing = 0;
    const int needed[] = {row->value8, row->value9, row->value10, row->value11};
    for (int colour = 0; colour < colourCells; ++colour)
        if (vqSave::the().getAsset(slotOf(colour)) < needed[colour])
            missing += needed[colour];
    return missing <= vqSave::the().getAsset(slotOf(Multi));
}

Insertion move(int kind, int colour, int count) {
    boosts().eCellNeeded[colour] -= count;
    boosts().eCellOwned[kind] -= count;
    boosts().eCellInserted[kind] += count;
    return {.filled = colour};
}

Insertion insertColour(int colour, bool bulk) { // in bulk only when there are enough for all that is needed
    const int needed = boosts().eCellNeeded[colour];
    if (needed < 1)
        return {};
    if (boosts().eCellOwned[colour] < (bulk ? needed : 1))
        return {.refused = true};
    return move(colour, colour, bulk ? std::min(needed, mostAtOnce) : 1);
}

Insertion insertMulti(bool bulk) { // takes what there is
    const int owned = boosts().eCellOwned[Multi];
    if (owned < 1)
        return {.refused = true};
    for (int colour = 0; colour < colourCells; ++colour)
        if (const int needed = boosts().eCellNeeded[colour]; needed > 0)
            return move(Multi, colour, bulk ? std::min({needed, owned, mostAtOnce}) : 1);
    return {};
}
}

const vqGameDataReward* boostRow() { return vqGameDataRewardManager::the().getCommonGameDataByIndex(boostIndex()); }

const vqBuff* runningBoost() { return vqBuffManager::the().getExistBuff(buffOfSkinBoost(boostIndex())); }

const framework::BoostedOutfit* boostInReach() {
    for (const framework::BoostedOutfit& outfit : framework::boostedOutfits())
        if (!IS_SINGLE_MODE && canPayFor(outfit) &&
            player().isPurchasedSkin(outfit.character, std::string(outfit.skin)))
            return &outfit;
    return nullptr;
}

const framework::BoostedOutfit* boostLeftBehind() {
    const auto runs = [](int boost) { return vqBuffManager::the().isExistBuff(buffOfSkinBoost(boost)); };
    if (runs(vqGame::getSmartboostingBuffID(player().portrait, player().getCharacterSkin(player().portrait))))
        return nullptr;
    const auto outfits = framework::boostedOutfits();
    const auto found = std::ranges::find_if(outfits, runs, &framework::BoostedOutfit::buff);
    return found == outfits.end() ? nullptr : &*found;
}

// Pairs of a letter and a digit; only the effects A to D tell their digit.
std::vector<std::string> effectLines(std::string_view code) {
    if (code.size() % 2 != 0 || code.size() > 2 * mostEffects)
        vqLogger::the().log(vqLogger::Error, "reward.csv: the skin_ability \"%s\" is not up to five pairs", code);
    std::vector<std::string> lines;
    for (size_t pair = 0; pair < std::min(code.size() / 2, mostEffects); ++pair) {
        const char letter = code[2 * pair], digit = code[2 * pair + 1];
        const std::string key = std::string("effect_") + letter;
        if (letter >= 'A' && letter <= 'D')
            lines.push_back(vqStringManager::the().format(key, std::isdigit(uint8_t(digit)) ? digit - '0' : 0));
        else if (letter >= 'E' && letter <= 'K')
            lines.push_back(textOf(key));
    }
    return lines;
}

void countOwnedCells() {
    for (int kind = 0; kind < cellKinds; ++kind)
        boosts().eCellOwned[kind] = int(vqSave::the().getAsset(slotOf(kind)));
}

void startMachine(const vqGameDataReward& row) {
    boosts().eCellNeeded = {row.value8, row.value9, row.value10, row.value11};
    boosts().eCellInserted = {};
    countOwnedCells();
}

Insertion insertCells(int kind, bool bulk) { return kind == Multi ? insertMulti(bulk) : insertColour(kind, bulk); }

bool checkECellReady() {
    return std::ranges::all_of(boosts().eCellNeeded, [](int needed) { return needed < 1; });
}

void takeCellsBack() {
    for (int kind = 0; kind < cellKinds; ++kind)
        boosts().eCellOwned[kind] += std::exchange(boosts().eCellInserted[kind], 0);
}

bool payInsertedCells(const canvas::Task& openBoost) {
    vqGameResourceData cells;
    for (int kind = 0; kind < cellKinds; ++kind)
        cells.setValue(slotOf(kind), boosts().eCellInserted[kind]);
    const bool isPaid = net::trade({.price = cells, .reason = "use_ecell", .handOver = openBoost});
    if (isPaid)
        boosts().eCellInserted = {};
    return isPaid;
}
}
