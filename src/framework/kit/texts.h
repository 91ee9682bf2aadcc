// Durations, amounts and other short texts in the player's language.
#pragma once
#include "canvas/geometry.h"

std::string getSmallTimeString(int64_t seconds);               // the two largest units at most: "1d 2h"
std::string getSmallTimeStringForGift(int64_t seconds);        // "3d left"
std::string number_fmt(int64_t value, char separator);         // groups of three digits; below 0 none
std::string getMoneyString(int64_t amount);                    // in units of ten thousand and more
std::string getOpenAtEpisodeString(int episode, bool colored); // coloured: with marks for vqSemiHtmlText
float getLabelScale(std::string_view text, float widthOfSign, float mostWidth);

// Shown amounts run after the real ones, a step every 0.05 s.
void updateShowNumber(int64_t& shown, int64_t target);
bool isUpdateShowNumber(float dt, float& gathered); // every counter has its own `gathered`
