#pragma once
#include "engine/singleton.h"

class vqImageSubtitleDataManager : public vqSingleton<vqImageSubtitleDataManager> { // comic pages have no words yet
public:
    void init() {}
};
