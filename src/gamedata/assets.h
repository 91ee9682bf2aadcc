// Amounts of what the player owns, spends, pays or wins.
#pragma once
#include "canvas/json.h"
#include "gamedata/sheet.h"

class vqGameResourceData {
public:
    enum Slot {
        Heart,
        Star,
        Coin,
        PreItem1,
        PreItem2,
        PreItem3,
        PreItem4,
        InGameItem1,
        InGameItem2,
        SolarCell,
        WaterCell,
        ThunderCell,
        EcoCell,
        MultiCell,
        Slots,
        Energy = 101 // has a picture, but no amount here
    };

    vqGameResourceData() { init(); }
    void init(); // nothing of anything
    // What is written to or read from a slot that doesn't exist is 0. Amounts may fall below 0.
    int64_t getValue(int slot) const;
    void setValue(int slot, int64_t amount);
    void addValue(int slot, int64_t amount) { setValue(slot, getValue(slot) + amount); }
    vqGameResourceData& operator+=(const vqGameResourceData&);
    vqGameResourceData& operator-=(const vqGameResourceData&);
    bool operator==(const vqGameResourceData&) const = default;
    int getHasValueType() const; // the first slot with more than nothing, or -1

    canvas::Json makeJsonValue() const;           // as the server reads it
    bool initFromJsonValue(const canvas::Json&);  // false: too many amounts, nothing changes
    canvas::Json makeSavedValue() const;          // as it stands in the save: not the plain amounts
    bool initFromSavedValue(const canvas::Json&); // false: not one for each slot, nothing changes

private:
    std::array<int64_t, Slots> m_masked; // so that nobody finds an amount by searching the memory for it
};

namespace gamedata {
// How sheets and the server name the slots.
constexpr std::string_view assetNames[] = {"heart",      "star",        "coin",          "PreItem_01",    "PreItem_02",
                                           "PreItem_03", "PreItem_04",  "InGameItem_01", "InGameItem_02", "SolarCell",
                                           "WaterCell",  "ThunderCell", "EcoCell",       "MultiCell"};
static_assert(std::size(assetNames) == vqGameResourceData::Slots);

constexpr bool isCell(int slot) { // of the energy that boosts an outfit
    return slot >= vqGameResourceData::SolarCell && slot <= vqGameResourceData::MultiCell;
}

// For the columns of a table: the cell is an amount of one slot.
template<auto bundle, int slot> void amountInto(auto& record, std::string_view cell) {
    (record.*bundle).setValue(slot, valueOf<int64_t>(cell));
}
}
