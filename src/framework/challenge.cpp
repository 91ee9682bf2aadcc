/*
 * Turns the server's ranking answers into lists for the screens, and chooses stages and badges for
 * the challenge. Both lists are emptied before they are filled, so each answer replaces the one
 * before. The stage functions work on the stage table and the player's current stage and keep no
 * state of their own.
 */
#include "framework/challenge.h"
#include "canvas/format.h"
#include "engine/lib.h"
#include "engine/string_helper.h"
#include "framework/game.h"
#include "gamedata/stages.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace framework {

// Rank, score and level come from the server, while name, portrait and skin are the local
// player's.
void Challenge::initRankingInfo(const canvas::Json& answer) {
    myRanking = {.portrait = player().portrait,
                 .rank = int(answer["user_rank"].number()),
                 .score = int(answer["user_score"].number()),
                 .level = int(answer["user_level"].number()),
                 .nickname = player().nickname,
                 .userId = player().userId,
                 .skin = player().getCharacterSkin(player().portrait)};
    allUserCount = int(answer["all_user"].number());
    rankingList.clear();
    for (const canvas::Json& one : answer["ranking_list"].items())
        rankingList.push_back({.portrait = int(one["portrait"].number()),
                               .rank = int(one["rank"].number()),
                               .score = int(one["score"].number()),
                               .level = int(one["level"].number()),
                               .prevRanking = one.has("prev_ranking") ? int(one["prev_ranking"].number()) : -1,
                               .nickname = one["nickname"].text(),
                               .userId = one["user_id"].text(),
                               .skin = one["skin"].text()});
}

size_t Challenge::initPastRankingList(const canvas::Json& seasons) {
    pastRankingList.clear();
    for (const canvas::Json& one : seasons.items()) {
        vqPastRankingListData season{.tableIndex = one["table_index"].text()};
        // "3-12-7" becomes 3, 12, 7. A title without exactly three parts leaves all three at -1,
        // and the season is listed nonetheless.
        if (const auto parts = vqLib::Tokenize(one["rank_title"].text(), "-"); parts.size() == 3)
            std::ranges::transform(parts, season.rankTitle.begin(), vqStringHelper::parseInt);
        pastRankingList.push_back(std::move(season));
    }
    return pastRankingList.size();
}

constexpr int firstChallengeStage = 1021;

std::vector<int> challengeStages(int currentStage) {
    constexpr int unfit[] = {stages::hiscoring, stages::drink, stages::watch, stages::potato};
    std::vector<int> fit;
    // The current stage itself is left out: at 1024, the stages 1021 to 1023 come into question.
    for (const vqGameDataStage& row : vqGameDataStageManager::the())
        if (row.index >= firstChallengeStage && row.index < currentStage && !vqGame::checkIsTutorial(row.index) &&
            std::ranges::count(unfit, row.index) == 0)
            fit.push_back(row.index);
    return fit;
}

int drawChallengeStage(int currentStage) {
    const std::vector<int> fit = challengeStages(currentStage);
    // The upper bound is the last index; the empty list is caught first, as it would give -1.
    return fit.empty() ? firstChallengeStage : fit[size_t(vqLib::nextRandom(0, int(fit.size()) - 1))];
}

std::string rankingBadge(int rank) {
    constexpr int lowestRanks[] = {1, 2, 3, 4, 5, 6, 8, 10, 12, 16, 20, 25, 30}; // that get each badge
    // Finds the first limit that is not below the rank: rank 7 stops at 8, the seventh entry, and
    // gets ui/Badge_back_07.png. Rank 31 is past the last limit and earns none.
    const int* badge = std::ranges::lower_bound(lowestRanks, rank);
    if (rank < 1 || badge == std::end(lowestRanks))
        return "";
    return canvas::formatText("ui/Badge_back_%02d.png", {canvas::Value(int(badge - lowestRanks) + 1)});
}
}
