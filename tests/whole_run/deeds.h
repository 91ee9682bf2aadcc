// All that pays, takes, gives or counts, one deed each.
#pragma once
#include "whole_run/hands.h"

namespace whole_run {

struct Deed {
    const char* name;
    void (*run)(Hands&);                          // begins in the town
    void (*prepare)(Hands&) = nullptr;            // in an earlier start
    int hours = 0;                                // that he is away meanwhile
    enum { One, Several } count = One;            // several: after a cut he may have the first, and not the second
    std::map<std::string, std::string> changes{}; // of what he owns before, as `lumo progress` calls it
};

std::span<const Deed> deeds();
void gainExperience(Hands&); // before any of them: he has won once, and seen some stories
canvas::Json fortune();      // all that a deed may change
}
