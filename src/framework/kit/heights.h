// How high things stand in their scene, from the bottom up: their z.
#pragma once

namespace framework {
constexpr int stageControlsHeight = 400000000;
constexpr int modalHeight = 600000000;          // windows and popups
constexpr int tutorialTargetHeight = 660000000; // above a tutorial's veil, below its arrows
constexpr int fadeHeight = 999999994;
constexpr int noticeHeight = 999999998;
constexpr int coverHeight = 999999999; // what ends or begins a stage, and the busy circle
constexpr int loadingHeight = 1100000000;
constexpr int debugHeight = 1200000000;
}
