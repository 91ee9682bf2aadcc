// The platform's own games account: sign-in, achievements, leaderboards. Screens go through vqGame (initGameCenter,
// unlockAchievement, registerScore). Tests and scripts choose the answer with the setting `sign_in`.
#pragma once
#include "platform/listener.h"

inline bool USE_GOOGLE_PLAY_GAME_SERVICE = true; // false: the game never signs in by itself

class vqGameCenterListener { // when it ends, the answers go to the game root again
public:
    enum Result { SignedIn, NotSignedIn };              // every other number is a failure too
    virtual void processGameCenterAuth(int result) = 0; // on the game thread, in a later step

protected:
    ~vqGameCenterListener();
};

namespace platform {
enum Achievement { FirstStage, FirstStall, FirstColleague, FirstChapter, FiftyStages, achievementCount };
enum Leaderboard { BestStage, BestChapter, leaderboardCount };
std::string achievementId(int achievement); // as the service knows it; "": there is no such one
void signedOutOfGameService();              // by the player, on the service's own screen. Any thread
}
std::string getLeaderBoardGamecenterId(int leaderboard);

using vqGameCenterHandle = const void*;                  // only says that the service was started
vqGameCenterHandle gcInit(vqGameCenterListener*);        // names the listener
void gcLogin(vqGameCenterHandle, vqGameCenterListener*); // names it and signs in
void gcSignIn();
void gcSignOut();
bool gcIsSignedIn();
std::string gc_getGameCenterId(); // the player's
void gcShowAchievement();
void gcShowLeaderboard(const std::string& id);
void gcReportScore(vqGameCenterHandle, int64_t score, const std::string& id);
void gcSubmitAchievement(vqGameCenterHandle, const std::string& id, double percent);
