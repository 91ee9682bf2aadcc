// What the town's scripts may call and know.
#pragma once
#include "prelude.h"

namespace script {
class LuaState;
void defineApi(LuaState& lua);
}

// These two are called by the game as well.
void RunLuaScriptFile(const std::string& name); // of the folder action_script, without ".lua"
void SetGameTimeScale(float scale);             // real time for the town's time; only above 0
