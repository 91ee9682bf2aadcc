#pragma once

namespace puzzle {
struct Board;

bool refusesTouches(const Board& board); // something is shown that no finger may disturb
}
