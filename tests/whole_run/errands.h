// What the player does of his own accord between the stages. Each begins in the town, and checks what it brought.
#pragma once
#include "whole_run/hands.h"

namespace whole_run {

struct Errand {
    enum Needs { Nothing, Server };
    int fromStage;
    const char* name;
    void (*run)(Hands&);
    Needs needs = Nothing;
    bool (*isPossible)() = [] { return true; }; // else it waits for a later stage
};

std::span<const Errand> errands(); // each is done once
void runErrand(Hands& he, std::string_view name);
void buyOutfit(Hands& he, int person, const std::string& outfit);
void boostOutfit(Hands& he, int person, const std::string& outfit);
void tryChallengeAgain(Hands& he); // after a run, for a video
void claimQuest(Hands& he);        // one that is due
void claimAchievement(Hands& he);
void claimWhatIsDue(Hands& he); // all of both

void enterStage(Hands& he); // up to its first move
void leaveStage(Hands& he); // without an end

void tapBar(Hands& he, int place); // of the town, from the left
void tapShopCard(Hands& he, int row);
}
