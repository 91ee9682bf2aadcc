/*
 * Links a character's outfits to the account buff that belongs to each, and looks the buff up. One
 * constant table serves both the search in getSmartboostingBuffID and the callers that walk
 * through all outfits. Nothing here changes at run time, so no order of calls is needed.
 */
#include "framework/boosts.h"
#include "framework/game.h"

namespace {
// A row is found by character and skin together, since names such as Skin_2 occur with many
// characters. Not every character number has a row. The search takes the first match, so a second
// row for the same pair would have no effect.
constexpr framework::BoostedOutfit outfits[] = {
    {0, "Skin_2", 5000},           {0, "Chr_001_Skin_03", 5001},  {0, "Chr_001_Skin_04", 5002},
    {0, "Chr_001_Skin_05", 5003},  {0, "Chr_001_Skin_10", 5004},  {1, "Skin_2", 5024},
    {1, "Chr_002_Skin_03", 5025},  {3, "Skin_2", 5063},           {3, "Chr_003_Skin_03", 5064},
    {5, "Skin_2", 5005},           {5, "Chr_010_Skin_03", 5006},  {6, "Skin_2", 5026},
    {6, "Chr_011_Skin_03", 5027},  {7, "Skin_2", 5020},           {7, "Chr_004_Skin_03", 5021},
    {8, "Skin_2", 5007},           {8, "Chr_012_Skin_03", 5008},  {9, "Skin_2", 5009},
    {9, "Chr_013_Skin_03", 5010},  {11, "Skin_2", 5028},          {11, "Chr_019_Skin_03", 5029},
    {12, "Skin_2", 5030},          {12, "Chr_005_Skin_03", 5031}, {13, "Skin_2", 5042},
    {13, "Chr_021_Skin_03", 5043}, {14, "Skin_2", 5059},          {14, "Chr_017_Skin_03", 5060},
    {15, "Skin_2", 5036},          {15, "Chr_006_Skin_03", 5037}, {17, "Skin_2", 5061},
    {17, "Chr_009_Skin_03", 5062}, {19, "Skin_2", 5040},          {19, "Chr_014_Skin_03", 5041},
    {20, "Skin_2", 5016},          {20, "Chr_007_Skin_03", 5017}, {20, "Chr_007_Skin_05", 5018},
    {20, "Chr_007_Skin_10", 5019}, {21, "Skin_2", 5057},          {21, "Chr_020_Skin_03", 5058},
    {22, "Skin_2", 5038},          {22, "Chr_022_Skin_03", 5039}, {23, "Skin_2", 5055},
    {23, "Chr_008_Skin_03", 5056}, {28, "Chr_024_Skin_03", 5022}, {30, "Skin_2", 5045},
    {30, "Chr_015_Skin_03", 5046}, {35, "Skin_2", 5044},          {36, "Skin_2", 5051},
    {36, "Chr_036_Skin_03", 5052}, {39, "Skin_2", 5049},          {39, "Chr_035_Skin_03", 5050},
    {40, "Chr_037_Skin_03", 5065}, {41, "Skin_2", 5053},          {41, "Chr_033_Skin_03", 5054},
    {47, "Chr_016_Skin_03", 5023}, {49, "Chr_032_Skin_03", 5011}, {49, "Chr_032_Skin_04", 5012},
    {49, "Chr_032_Skin_05", 5013}, {49, "Chr_032_Skin_06", 5014}, {49, "Chr_032_Skin_07", 5015},
    {57, "Chr_028_Skin_03", 5034}, {57, "Chr_028_Skin_04", 5035}, {58, "Chr_029_Skin_03", 5032},
    {58, "Chr_029_Skin_04", 5033}, {60, "Skin_2", 5047},          {60, "Chr_023_Skin_03", 5048},
};
}

// The span points at the static table and stays valid for as long as the program runs.
std::span<const framework::BoostedOutfit> framework::boostedOutfits() { return outfits; }

// Character 20 in Chr_007_Skin_05 gives 5018. A pair without a row gives -1, which callers must
// tell apart from a buff.
int vqGame::getSmartboostingBuffID(int character, std::string_view skin) {
    for (const framework::BoostedOutfit& outfit : outfits)
        if (outfit.character == character && outfit.skin == skin)
            return outfit.buff;
    return -1;
}
