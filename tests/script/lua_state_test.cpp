#include "canvas/pilot.h"
#include "script/lua_state.h"
#include <gtest/gtest.h>

using script::LuaState;

namespace {
struct Lua : testing::Test {
    canvas::Pilot pilot;
    LuaState lua;
    std::string heard;

    Lua() {
        lua.define("again", [this](script::Arguments arguments) {
            lua.run(arguments.get<std::string>(0), "again");
            return std::nullopt;
        });
        lua.define("hear", [this](script::Arguments arguments) {
            const std::string name = arguments.get<std::string>(0) + std::string(40, ' '); // leaks if an error jumps
            heard = name.substr(0, name.size() - 40) + "/" + std::to_string(arguments.get<int>(1));
            return std::nullopt;
        });
    }
    std::string printedBy(std::string_view text) {
        testing::internal::CaptureStdout();
        lua.run(text, "test");
        return testing::internal::GetCapturedStdout();
    }
};
}

TEST_F(Lua, what_goes_wrong_is_one_message_and_the_state_goes_on) {
    const std::pair<const char*, const char*> cases[] = {
        {"this is no Lua", "near"},
        {"error('on purpose')", "on purpose"},
        {"hear('a', {})", "bad argument"},
        {"hear('a', 0/0)", "not a number"},
        {"while true do pcall(function() while true do end end) end", "to an end"},
        {"xpcall(function() while true do end end, function() while true do end end)", "to an end"},
        {"while true do coroutine.resume(coroutine.create(function() while true do end end)) end", "to an end"},
        {"text = 'again(text) again(text)' again(text)", "too deeply"},
        {"local all = {} for i = 1, 100 do all[i] = ('x'):rep(1 << 20) .. i end", "not enough memory"},
        {"setmetatable({}, {__gc = function() while true do end end})", "finalizers"},
    };
    for (const auto& [text, message] : cases) {
        const std::string printed = printedBy(text);
        const size_t first = printed.find(message);
        EXPECT_NE(first, printed.npos) << text << "\n" << printed;
        EXPECT_EQ(printed.find(message, first + 1), printed.npos) << text;
        EXPECT_TRUE(lua.run("for i = 1, 10000 do end", "next")) << text;
    }
}

TEST_F(Lua, scripts_reach_no_file_and_only_the_clock_of_the_game) {
    pilot.steps(120);
    EXPECT_EQ(printedBy(R"(
        assert(not (io or package or require or debug or dofile or loadfile or os.execute or os.getenv or os.remove))
        assert(not load(string.dump(function() end), "", "b") and load("return x", "", "t", {x = 4})() == 4)
        assert(math.abs(os.clock() - 2) < 0.05 and os.date("!%Y") == "2023" and math.type(os.time()) == "integer")
    )"),
              "");
}

TEST_F(Lua, numbers_name_people_and_missing_arguments_are_empty) {
    for (const auto& [text, expected] :
         {std::pair{"hear(12, 3.9)", "12/3"}, {"hear(24 / 2)", "12/0"}, {"hear()", "/0"}}) {
        lua.run(text, "test");
        EXPECT_EQ(heard, expected);
    }
    EXPECT_TRUE(lua.call("hear", {std::string("'); error('"), 7}));
    EXPECT_EQ(heard, "'); error('/7");
    EXPECT_FALSE(lua.call("nobody", {}));
}
