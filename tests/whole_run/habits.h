// What the player does with whatever the game puts before him: he follows lessons, plays the stage that is offered,
// listens to stories, takes rewards, waits for hearts, and closes the rest.
#pragma once
#include "whole_run/hands.h"

namespace whole_run {

void react(Hands& he); // once, to what is in front
void goOnUntil(Hands& he, const std::function<bool()>& isSo, const std::string& what);
void returnToTown(Hands& he); // until nothing lies over it
bool isStoryDue();            // the stars are there, or a chapter's reward waits
}
