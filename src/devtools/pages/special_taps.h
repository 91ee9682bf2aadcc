#pragma once
#include <cstdint>

constexpr int64_t TapsMakeSpecials = 0x20000000; // a debug switch
