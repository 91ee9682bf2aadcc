// The rules of the boost machine. Its counts, and the outfit that it is for, stand in the game's boosts().
#pragma once
#include "canvas/geometry.h"

struct vqGameDataReward;
class vqBuff;
namespace framework {
struct BoostedOutfit;
}

namespace shop {

enum CellKind { Solar, Water, Thunder, Eco, Multi }; // a multi cell stands in for any of the colours before it
constexpr int colourCells = 4, cellKinds = 5;
constexpr const char* firstBoostSkin = "Skin_2"; // of employee 0: where the book opens for a newcomer

// After an activation the windows close in turn: each lowers its own of smartBoostCloseFlags and raises the next.
enum CloseFlag { DetailCloses, BookCloses, MachineCloses, PortraitBursts };

const vqGameDataReward* boostRow();                          // null when the outfit has no boost
const vqBuff* runningBoost();                                // null when it doesn't run
std::vector<std::string> effectLines(std::string_view code); // of a row's skinAbility, as the player reads them

// Of an outfit that the player owns, and for which his cells are enough. Null: of none, or no server lets it run.
const framework::BoostedOutfit* boostInReach();
const framework::BoostedOutfit* boostLeftBehind(); // it runs for nothing, since the player stands for somebody else

void countOwnedCells();
void startMachine(const vqGameDataReward& row); // empty, and needing what the row asks for

struct Insertion {
    bool refused = false; // for want of cells
    int filled = -1;      // the colour that took some
};
Insertion insertCells(int kind, bool bulk);
bool checkECellReady(); // nothing more is needed
void takeCellsBack();
// Takes the inserted cells for what the task asks the server for. False: they are gone meanwhile.
bool payInsertedCells(const canvas::Task& openBoost);
}
