#include "support/source_dir.h"
#include <filesystem>
#include <gtest/gtest.h>

namespace {
std::string lumo(const std::string& words) { // what the program prints
    auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path().string();
    std::string text;
    if (FILE* out = popen((folder + "/lumo " + words + " 2>&1").c_str(), "r")) {
        for (int sign; (sign = std::fgetc(out)) != EOF;)
            text += char(sign);
        pclose(out);
    }
    return text;
}

TEST(Program, keepsItsNumbersFromStartToStart) {
    if (!std::filesystem::exists(sourceDir + "/build/release/pack/res/settings.ini"))
        GTEST_SKIP() << "the pack is not built";
    char folder[] = "/tmp/lumo-data-XXXXXX";
    ASSERT_TRUE(mkdtemp(folder));
    auto program = "--data " + std::string(folder);
    EXPECT_NE(lumo(program + " progress").find("coin 1000"), std::string::npos) << "a new game";
    EXPECT_NE(lumo(program + " progress coin 77").find("coin 77"), std::string::npos);
    EXPECT_NE(lumo(program + " progress").find("coin 77"), std::string::npos);
    EXPECT_NE(lumo(program + " progress cion 5").find("can't be set"), std::string::npos);
    EXPECT_NE(lumo(program + " data text msg_ok").find("ko  확인"), std::string::npos);
    std::filesystem::remove_all(folder);
}
}
