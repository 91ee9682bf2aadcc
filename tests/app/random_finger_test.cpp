// A minute of the random finger. What its long runs have found has tests of its own, beside what was mended.
#include "support/programs.h"
#include <gtest/gtest.h>

namespace {
struct RandomFinger : testing::TestWithParam<const char*> {};

TEST_P(RandomFinger, breaksNothing) {
    Program finger(std::string("lumo-finger --actions 1400 ") + GetParam());
    EXPECT_EQ(finger.end(), 0) << finger.rest;
}

INSTANTIATE_TEST_SUITE_P(From, RandomFinger,
                         testing::Values("--seed 1 --offline", "--seed 2 --stage 1012 --size 1440x1080 --language ko",
                                         "--seed 3 --stage 1090 --offline --size 2400x1080 --language ja",
                                         "--seed 4 --stage 1035 --answers-after 2",
                                         "--seed 5 --stage 1060 --server killed",
                                         "--seed 6 --stage 1075 --server nonsense", "--seed 7 --stage 1020 --battle"));
}
