// A newcomer who looks in once or twice a day, sees few of the moves, and goes when his hearts are spent.
#pragma once
#include "whole_run/hands.h"

namespace whole_run {
void visit(Hands& he, bool isOffline); // one start; it prints what he has when he comes and when he goes
int64_t nextVisit(const Diary& diary, int64_t nowMs);
}
