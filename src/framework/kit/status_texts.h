#pragma once
#include "prelude.h"

std::string getRemainHeartChargeString(); // until the next heart, or that there is no room for one
std::string getRemainDailyRewardString();
std::string getRemainDailyQuestTimeString();
std::string getCurrentDateString();                       // of the login
std::string makeListString(std::span<const int> numbers); // "[1,2,]"
