#pragma once
#include "engine/singleton.h"

class vqGameScriptManager : public vqSingleton<vqGameScriptManager> { // the town has no script yet: nobody walks there
public:
    void init() {}
    void loadGameScript() {}
    void clear() {}
    void update() {} // at each new minute of the town
    void runCommand(std::string_view command) {
        if (onCommand)
            onCommand(command);
    }
    std::function<void(std::string_view)> onCommand; // for tests
};
