// The challenge and its ranking, as the screens tell each other and as the server answers; see vqGame::challenge().
#pragma once
#include "canvas/json.h"
#include "framework/challenge_run.h"

struct puz_challenge_list { // one player of the ranking
    int portrait = 0, rank = 0, score = 0, level = 0, prevRanking = -1;
    std::string nickname, userId, skin;
};

struct vqPastRankingListData { // one season that is over
    std::string tableIndex;
    std::array<int, 3> rankTitle{-1, -1, -1};
};

namespace framework {
struct Challenge {
    static constexpr int event = 2001; // its row among the game events

    ChallengeRun run;
    bool challengeResultView = false;

    std::vector<puz_challenge_list> rankingList;
    puz_challenge_list myRanking;
    canvas::Json rankingRewardInfo;
    int allUserCount = 0;
    int rankingChanges = 0; // counted; the board remembers those that it has drawn
    int prevRanking = -1;
    std::vector<vqPastRankingListData> pastRankingList;

    void initRankingInfo(const canvas::Json& answer);
    size_t initPastRankingList(const canvas::Json& seasons); // answers how many
};

std::vector<int> challengeStages(int currentStage); // those that the player has cleared, without a lesson in them
int drawChallengeStage(int currentStage);           // one of them; without any, the first that there will be
std::string rankingBadge(int rank);                 // the picture for a rank of the last season; "": it earns none
}
