#pragma once
#include "prelude.h"

void restartGame(); // the whole start runs again
void exitGame();
void showMessageAndExitGame(const std::string& message); // any answer ends the game
