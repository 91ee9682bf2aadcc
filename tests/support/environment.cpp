// What all tests stand on: the same language wherever they run, and the real pictures and sheets. Without those none
// runs, and none passes for having been skipped.
#include "support/source_dir.h"
#include <filesystem>
#include <gtest/gtest.h>

namespace {
struct AllTests : testing::Environment {
    void SetUp() override {
        setenv("LC_ALL", "C.UTF-8", 1); // shells that tests start complain about one that the machine lacks
        unsetenv("LC_MESSAGES");
        setenv("LANG", "en_US.UTF-8", 1);
        ASSERT_TRUE(std::filesystem::exists(packDir + "/built.json")) << "./test builds the pack that the tests need";
    }
};
const testing::Environment* const registered = testing::AddGlobalTestEnvironment(new AllTests);
}
