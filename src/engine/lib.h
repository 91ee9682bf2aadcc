// Chance, time and small text helpers.
#pragma once
#include "engine/singleton.h"
#include "engine/types.h"

class vqLib : public vqSingleton<vqLib> {
public:
    vqLib() { initRandomSeed(); }

    // Chance that a rule hangs on: one generator for the whole game, used on its thread only.
    static int nextRandom(int a, int b); // both ends included, in any order; below 0 counts as 0; a == b draws nothing
    static int nextRandom(int a, int b, float scale); // a * scale to b * scale, the fraction settled by chance
    static float nextFloat(float x);                  // spare; 0 to x, without x
    static float nextSignedFloat(float x);            // spare; -x to x, without x
    static bool isMatchProbability(int percent);
    static bool isMatchProbabilityFloat(float percent);
    static int getRandomSign();                        // 1 or -1
    static int getRandomValue(int value, int percent); // spare; value times 2 to 3 times the percentage
    static uint32_t initRandomSeed();                  // from the clock, or the seed that this run was started with
    static void initRandomSeed(uint32_t seed);
    // Chance for looks alone (sparks, wobbles), so that what is drawn never changes a rule.
    static float lookFloat(float from, float to);

    static int getSign(float x) { return x > 0 ? 1 : x < 0 ? -1 : 0; }
    static bool isSameSign(float a, float b) { return getSign(a) == getSign(b); } // spare

    static int64_t getTimeSec();
    static int64_t getTimeMilliSec();
    static int64_t getResidentMemory(); // all of the machine, in bytes
    static int64_t getFreeMemory();

    // Each sign of `delimiters` ends a piece, so n of them give n + 1 pieces; an empty text gives none. Only blanks are
    // trimmed.
    static std::vector<std::string> Tokenize(std::string_view text, std::string_view delimiters, bool trim = true);
    static std::vector<std::string> getStringList(std::string_view line); // fields at commas; quotes protect commas
    static std::string& toLowerCase(std::string& text);
    static std::string_view trim(std::string_view text); // blanks only; a part of the text, which has to be kept
    template<std::same_as<std::string> T> static std::string_view trim(T&&) = delete;
    static std::string replace(std::string_view text, std::string_view search, std::string_view replacement);
    static std::string base64_encode(std::string_view bytes); // spare
    static std::string base64_decode(std::string_view text);  // spare; as far as it is sound
};

void vqSleepMs(float ms); // holds up the calling thread

std::string compress_string(std::string_view text, int level = -1); // a zlib stream
std::string decompress_string(std::string_view text);               // throws std::runtime_error when it is damaged
