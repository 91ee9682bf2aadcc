// Lua is built as C++ here: its errors are exceptions, so they run the destructors of the functions that they pass.
#include "script/lua_state.h"
#include "canvas/app.h"
#include <lauxlib.h>
#include <lua.h>
#include <lualib.h>

namespace script {
namespace {

constexpr size_t mostMemory = 64 << 20;
constexpr int deepestCall = 32;
constexpr int64_t mostInstructions = 8'000'000; // of one call from the game: some hundredths of a second
constexpr int countedAtOnce = 1000, priceOfOurFunction = 200;

// Lua counts no instructions in finalizers, nor in the handler of an error that the count raised.
constexpr std::string_view restrictions = R"(
local load, pcall, setmetatable, rawget, error, type = load, pcall, setmetatable, rawget, error, type
local time, date, seconds = os.time, os.date, game_seconds
local start = seconds()
game_seconds, dofile, loadfile = nil

function _G.load(chunk, name, _, ...) return load(chunk, name, "t", ...) end

function _G.setmetatable(object, meta)
    if type(meta) == "table" and rawget(meta, "__gc") ~= nil then error("finalizers are not allowed", 2) end
    return setmetatable(object, meta)
end

local function handle(handler, ok, ...)
    if ok then return true, ... end
    return false, handler((...))
end
function xpcall(work, handler, ...) return handle(handler, pcall(work, ...)) end

local function now() return seconds() // 1 | 0 end
os = {
    time = function(fields) return fields and time(fields) or now() end,
    date = function(format, moment) return date(format or "%c", moment or now()) end,
    clock = function() return seconds() - start end,
}
)";

void push(lua_State* lua, const Value& value) {
    if (const bool* flag = std::get_if<bool>(&value))
        lua_pushboolean(lua, *flag);
    else if (const int* whole = std::get_if<int>(&value))
        lua_pushinteger(lua, *whole);
    else if (const std::string* text = std::get_if<std::string>(&value))
        lua_pushlstring(lua, text->data(), text->size());
    else
        lua_pushlightuserdata(lua, const_cast<void*>(std::get<const void*>(value)));
}

double number(lua_State* lua, int place) {
    constexpr double largest = 1e9;
    const double value = luaL_optnumber(lua, place + 1, 0);
    luaL_argcheck(lua, !std::isnan(value), place + 1, "not a number");
    return std::clamp(value, -largest, largest);
}

int gameSeconds(lua_State* lua) {
    lua_pushnumber(lua, double(canvas::app::nowMs()) / 1000);
    return 1;
}

int withTraceback(lua_State* lua) {
    const char* message = lua_tostring(lua, 1);
    luaL_traceback(lua, lua, message ? message : "an error that is no text", 1);
    return 1;
}
}

// --- arguments ---

template<> bool Arguments::get(int place) const { return lua_toboolean(m_lua, place + 1); }
template<> int Arguments::get(int place) const { return int(number(m_lua, place)); }
template<> float Arguments::get(int place) const { return float(number(m_lua, place)); }

template<> std::string Arguments::get(int place) const {
    int isWhole = 0;
    if (lua_type(m_lua, place + 1) == LUA_TNUMBER)
        if (const lua_Integer whole = lua_tointegerx(m_lua, place + 1, &isWhole); isWhole)
            return std::to_string(whole);
    return luaL_optstring(m_lua, place + 1, "");
}

// --- limits ---

LuaState& LuaState::of(lua_State* lua) {
    void* self = nullptr;
    lua_getallocf(lua, &self);
    return *static_cast<LuaState*>(self);
}

void* LuaState::allocate(void* self, void* block, size_t oldSize, size_t newSize) {
    size_t& memory = static_cast<LuaState*>(self)->m_memory;
    if (!block)
        oldSize = 0; // Lua tells the kind of the new object there
    if (newSize == 0) {
        std::free(block);
        memory -= oldSize;
        return nullptr;
    }
    void* moved = newSize > oldSize && newSize - oldSize > mostMemory - memory ? nullptr : std::realloc(block, newSize);
    if (moved)
        memory = memory - oldSize + newSize;
    return moved;
}

void LuaState::spend(int64_t instructions) {
    if ((m_allowance -= instructions) < 0 && !m_stopReason)
        m_stopReason = "the script does not come to an end";
}

// From now on each instruction fails, so that no pcall can go on.
void LuaState::stop(lua_State* lua, const char* reason) {
    m_stopReason = reason;
    lua_sethook(lua, count, LUA_MASKCOUNT, 1);
    luaL_error(lua, "%s", reason);
}

void LuaState::count(lua_State* lua, lua_Debug*) {
    LuaState& self = of(lua);
    self.spend(lua_gethookcount(lua));
    if (self.m_stopReason)
        self.stop(lua, self.m_stopReason);
}

// All that touches the state goes through here: even a new text may fail for want of memory.
template<class F> bool LuaState::guarded(const F& work) {
    if (m_depth == 0) {
        m_allowance = mostInstructions;
        m_stopReason = nullptr;
        lua_sethook(m_lua, count, LUA_MASKCOUNT, countedAtOnce);
    } else if (m_depth == deepestCall && !m_stopReason)
        m_stopReason = "the scripts run each other too deeply";
    if (m_stopReason || !lua_checkstack(m_lua, 3))
        return false;

    const int top = lua_gettop(m_lua);
    lua_pushcfunction(m_lua, withTraceback);
    lua_pushcfunction(m_lua, [](lua_State* lua) {
        (*static_cast<const F*>(lua_touserdata(lua, 1)))();
        return 0;
    });
    lua_pushlightuserdata(m_lua, const_cast<F*>(&work));
    ++m_depth;
    const bool done = lua_pcall(m_lua, 1, 0, top + 1) == LUA_OK;
    --m_depth;
    if (!done && (!m_stopReason || m_depth == 0)) {
        std::printf("%s\n", lua_type(m_lua, -1) == LUA_TSTRING ? lua_tostring(m_lua, -1) : "the script failed");
        std::fflush(stdout);
    }
    lua_settop(m_lua, top);
    return done;
}

// --- the state ---

LuaState::LuaState() {
    m_lua = lua_newstate(allocate, this);
    if (!m_lua)
        throw std::bad_alloc();
    guarded([this] { openLibraries(); });
    run(restrictions, "restrictions");
}

LuaState::~LuaState() { lua_close(m_lua); }

void LuaState::openLibraries() {
    constexpr luaL_Reg libraries[] = {
        {"_G", luaopen_base},   {"coroutine", luaopen_coroutine}, {"table", luaopen_table}, {"string", luaopen_string},
        {"math", luaopen_math}, {"utf8", luaopen_utf8},           {"os", luaopen_os}};
    for (const luaL_Reg& library : libraries) {
        luaL_requiref(m_lua, library.name, library.func, true);
        lua_pop(m_lua, 1);
    }
    lua_register(m_lua, "game_seconds", gameSeconds);
}

void LuaState::set(const char* global, const Value& value) {
    guarded([&] {
        push(m_lua, value);
        lua_setglobal(m_lua, global);
    });
}

void LuaState::define(const char* global, Function function) {
    Function& kept = m_functions.emplace_back(std::move(function));
    guarded([&] {
        lua_pushlightuserdata(m_lua, &kept);
        lua_pushcclosure(m_lua, callFunction, 1);
        lua_setglobal(m_lua, global);
    });
}

int LuaState::callFunction(lua_State* lua) {
    LuaState& self = of(lua);
    self.spend(priceOfOurFunction);
    const Function& function = *static_cast<const Function*>(lua_touserdata(lua, lua_upvalueindex(1)));
    std::optional<Value> result;
    try {
        if (!self.m_stopReason)
            result = function(Arguments(lua));
    } catch (const Refusal& refusal) {
        return luaL_error(lua, "%s", refusal.reason);
    }
    if (self.m_stopReason)
        self.stop(lua, self.m_stopReason);
    if (result)
        push(lua, *result);
    return result.has_value();
}

bool LuaState::run(std::string_view text, const std::string& name) {
    return guarded([&] {
        if (luaL_loadbufferx(m_lua, text.data(), text.size(), ("=" + name).c_str(), "t") != LUA_OK)
            lua_error(m_lua);
        lua_call(m_lua, 0, 0);
    });
}

bool LuaState::call(const std::string& global, std::initializer_list<Value> arguments) {
    bool found = false;
    const bool done = guarded([&] {
        found = lua_getglobal(m_lua, global.c_str()) != LUA_TNIL;
        if (!found)
            return;
        for (const Value& argument : arguments)
            push(m_lua, argument);
        lua_call(m_lua, int(arguments.size()), 0);
    });
    return done && found;
}
}
