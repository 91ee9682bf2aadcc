// Lua for scripts that a patch may replace: they reach no file and no program, and neither a loop without end nor a
// growing table harms the game. What goes wrong is one message on the standard output; the state stays usable.
// It is no cage for bad will: while a function of Lua's own library works nothing is counted, and a pattern or a
// string.rep can be written that never ends. Scripts are trusted as far as the patches that bring them.
#pragma once
#include "prelude.h"
#include <list>

struct lua_State;
struct lua_Debug;

namespace script {

using Value = std::variant<bool, int, std::string, const void*>;

// What a script handed to a function of ours, counted from 0. What is missing is 0, false or empty; what is of another
// type is an error of the script.
class Arguments {
public:
    explicit Arguments(lua_State* lua)
        : m_lua(lua) {}
    template<class T> T get(int place) const;

private:
    lua_State* m_lua;
};
template<> bool Arguments::get(int) const;
template<> int Arguments::get(int) const;
template<> float Arguments::get(int) const;
template<> std::string Arguments::get(int) const; // the number 12 is "12"

struct Refusal { // thrown by a function of ours: an error of the script that called it
    const char* reason;
};

class LuaState {
public:
    using Function = std::function<std::optional<Value>(Arguments)>;

    LuaState();
    ~LuaState();
    LuaState(const LuaState&) = delete;

    void set(const char* global, const Value& value);
    void define(const char* global, Function function);
    bool run(std::string_view text, const std::string& name);
    bool call(const std::string& global, std::initializer_list<Value> arguments); // a missing one is no error

    void spend(int64_t instructions);               // what our own work for the running script is worth
    bool isStopped() const { return m_stopReason; } // it has spent all, and ends with its next instruction
    size_t memory() const { return m_memory; }      // in bytes

private:
    static LuaState& of(lua_State* lua);
    static void* allocate(void* self, void* block, size_t oldSize, size_t newSize);
    static void count(lua_State* lua, lua_Debug*);
    static int callFunction(lua_State* lua);
    void openLibraries();
    template<class F> bool guarded(const F& work);
    void stop(lua_State* lua, const char* reason);

    lua_State* m_lua = nullptr;
    std::list<Function> m_functions;
    size_t m_memory = 0;
    int m_depth = 0;                    // of calls into Lua that have not returned
    int64_t m_allowance = 0;            // of instructions, until the outermost one has
    const char* m_stopReason = nullptr; // all of them fail
};

// A plain function as scripts call it.
template<class Result, class... Parameter> LuaState::Function bound(Result (*function)(Parameter...)) {
    const auto callWith = [function]<size_t... place>([[maybe_unused]] Arguments arguments,
                                                      std::index_sequence<place...>)
                              ->std::optional<Value> {
        if constexpr (std::is_void_v<Result>) {
            function(arguments.get<std::decay_t<Parameter>>(place)...);
            return std::nullopt;
        } else
            return function(arguments.get<std::decay_t<Parameter>>(place)...);
    };
    return [callWith](Arguments arguments) { return callWith(arguments, std::index_sequence_for<Parameter...>()); };
}
}
