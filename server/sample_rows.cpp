// THESE ARE NO PLAYERS. A local server has one real player; so that he has somebody to beat, each season's ranking gets
// some hundred made-up rows, named after the town's figures. They have no account, can't log in and earn nothing.
#include "server/sample_rows.h"
#include "engine/settings.h"
#include "engine/string_helper.h"
#include "gamedata/units.h"

namespace server::samples {
namespace {
constexpr std::string_view prefix = "sample-";
constexpr int rows = 500; // so every band of the rewards but the last two is somebody's
// A run brings who sees few of the moves some 30,000, an average player 40,000, and who sees them all 50,000. Of
// several runs the best brings the first among the upper hundred, and the last among the first ten.
constexpr double lowestScore = 12'000, highestScore = 70'000;
constexpr int lowestLevel = 1052, levels = 48;

int scatter(int number, int season, int range) { // from 0 to below the range
    uint32_t mixed = uint32_t(number) * 2654435761u + uint32_t(season) * 40503u;
    mixed = (mixed ^ mixed >> 15) * 2246822519u;
    return int((mixed ^ mixed >> 13) % uint32_t(range));
}
}

bool areWanted() { return engine::settings::number("sample_rankings", 1) != 0; }

// Many play as soon as a season begins, the others one by one.
int countAfter(double partOfSeason) { return int(rows * std::sqrt(std::clamp(partOfSeason, 0.0, 1.0))); }

// Each has a strength of its own and a form of the season, so that last season's badges gather near the top.
std::vector<Standing> ofSeason(int season) {
    constexpr int forms = 200, strengths = 1000 - forms;
    std::vector<Standing> all;
    for (int number = 0; number < rows; ++number) {
        const double share = (scatter(number, 0, strengths) + scatter(number, season, forms)) / 1000.0;
        all.push_back({.userId = std::string(prefix) + std::to_string(number),
                       .score = int(lowestScore * std::pow(highestScore / lowestScore, share)),
                       .level = lowestLevel + int(share * levels),
                       .isSample = true});
    }
    return all;
}

Face faceOf(std::string_view userId) {
    constexpr const char* moods[] = {"",       "Lucky ", "Speedy ", "Sleepy ", "Jolly ",  "Clever ",
                                     "Busy ",  "Brave ", "Merry ",  "Witty ",  "Hungry ", "Mighty ",
                                     "Quiet ", "Proud ", "Early ",  "Gentle "};
    const std::vector<int> figures = vqGameDataUnitManager::the().getProfileSelectableUnitIndexList();
    if (figures.empty())
        return {std::string(userId)};
    const auto number = size_t(vqStringHelper::parseInt(std::string(userId.substr(prefix.size()))));
    const int figure = figures[number % figures.size()];
    const std::string& name = vqGameDataUnitManager::the().getCommonGameDataByIndex(figure)->name;
    return {moods[number / figures.size() % std::size(moods)] + name, figure};
}
}
