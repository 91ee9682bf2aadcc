#pragma once
#include "engine/singleton.h"
#include "script/lua_state.h"

// Runs the scripts that steer the town's people and weather. Without a state, and while a debug switch has the scripts
// off, nothing runs and every answer is false.
class vqGameScriptManager : public vqSingleton<vqGameScriptManager> {
public:
    void init(); // a new state: all that scripts kept is gone
    void clear() { m_lua.reset(); }
    void loadGameScript();
    void runScript(const std::string& path); // a packaged file
    bool runCommand(std::string_view text);
    bool call(const std::string& function, std::initializer_list<script::Value> arguments = {});
    void update() { call("run_ai_manager"); } // at each new minute of the town
    script::LuaState* getLuaState() const { return m_lua.get(); }

private:
    bool isRunning() const;
    std::unique_ptr<script::LuaState> m_lua;
};
