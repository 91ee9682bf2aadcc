#include "script/game_script_manager.h"
#include "engine/file.h"
#include "progress/save.h"
#include "script/script_api.h"

void vqGameScriptManager::init() {
    clear();
    m_lua = std::make_unique<script::LuaState>();
    script::defineApi(*m_lua);
}

bool vqGameScriptManager::isRunning() const { return m_lua && !vqSave::the().isShowDebug(vqSave::RunsNoScripts); }

void vqGameScriptManager::loadGameScript() {
    for (const char* name : {"ai_common_func", "ai_manager", "weather_manager", "ai_map_click"})
        RunLuaScriptFile(name);
}

void vqGameScriptManager::runScript(const std::string& path) {
    if (!isRunning())
        return;
    if (const std::optional<std::string> text = vqFile::getResourceFileData(path))
        m_lua->run(*text, path);
}

bool vqGameScriptManager::runCommand(std::string_view text) {
    return !text.empty() && isRunning() && m_lua->run(text, "command");
}

bool vqGameScriptManager::call(const std::string& function, std::initializer_list<script::Value> arguments) {
    return isRunning() && m_lua->call(function, arguments);
}
