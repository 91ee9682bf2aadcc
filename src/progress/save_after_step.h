#pragma once

namespace progress {
void saveAfterStep(); // as vqSave::saveGame(false), but once, however many things have changed in the step
}
