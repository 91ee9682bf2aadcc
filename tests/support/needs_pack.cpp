// Most tests play with the real pictures and sheets. Without them none runs, and none passes for having been skipped.
#include "support/source_dir.h"
#include <filesystem>
#include <gtest/gtest.h>

namespace {
struct NeedsPack : testing::Environment {
    void SetUp() override {
        ASSERT_TRUE(std::filesystem::exists(packDir + "/built.json")) << "./test builds the pack that the tests need";
    }
};
const testing::Environment* const registered = testing::AddGlobalTestEnvironment(new NeedsPack);
}
