#pragma once
#include "canvas/node.h"
#include "framework/scenes/game_result.h"

struct vqWindowShowStagePrologueWebtoon { // the comic of a stage: there are none yet, so each is read at once
    static void make(canvas::Node*, int, bool isResult) {
        if (vqGameResult* result = isResult ? vqGameResult::ifAny() : nullptr)
            result->initClearMenu();
    }
};
