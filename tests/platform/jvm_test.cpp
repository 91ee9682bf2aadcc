// Runs the tests of java/ and of services_test.cpp in a JVM, which watches every JNI call.
#include <cstdio>
#include <filesystem>
#include <gtest/gtest.h>

namespace {
// The empty last part puts a slash at the end, so a file name can be appended directly.
const std::string built = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "";

std::string outputOf(const std::string& command) { // with a last line for a failure
    std::string output;
    // The brackets make the redirection and the `||` hold for the whole command.
    FILE* pipe = popen(("(" + command + ") 2>&1 || echo ended badly").c_str(), "r");
    // An `int`, because EOF must differ from every byte.
    for (int sign; (sign = fgetc(pipe)) != EOF;)
        output += char(sign);
    pclose(pipe);
    return output;
}

void passesInJava(const std::string& filter) {
    const std::string output = outputOf("'" + built + "lumo-java-test' '" + filter + "'");
    const auto says = [&](const char* text) { return output.find(text) != output.npos; };
    // One passed test is demanded too, so a filter that matches nothing fails here.
    EXPECT_TRUE(says("[       OK ]") && !says("ended badly") && !says("WARNING") && !says("runtime error")) << output;
}

TEST(Java, theBridgeHolds) { passesInJava("Bridge.*"); }
TEST(Java, theServicesBehaveAsOnTheDesktop) { passesInJava("Services.*"); }

TEST(Java, theLibraryExportsItsEntriesAndNeedsNoJvm) {
    const std::string library = " '" + built + "liblumo.so'";
    // The number grows with each exported entry; the line break comes from `grep -c`.
    EXPECT_EQ(outputOf("nm -D --defined-only" + library + " | grep -c ' Java_'"), "61\n");
    EXPECT_EQ(outputOf("readelf -d" + library).find("libjvm"), std::string::npos);
}
}
