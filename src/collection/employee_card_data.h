#pragma once
#include "prelude.h"

class vqGameProgressDataEmployee;
struct vqGameDataUnit;

// Whom a card shows: somebody who is hired, or else a row of employee.csv.
struct vqEmployeeCardData {
    int64_t uniqueIndex = -1; // in the inventory
    int unitIndex = -1;

    const vqGameDataUnit* getGameDataUnit() const;               // may be null
    vqGameProgressDataEmployee* getGameProgressDataUnit() const; // null: not hired
};

// Name and sex, department, rank: a line each.
std::vector<std::string> getDefaultEmployeeDesc(const vqGameDataUnit&, const vqGameProgressDataEmployee* hired);
