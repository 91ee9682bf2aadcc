/*
 * Passes the game's calls on to the device's game service and keeps the one slot for the listener.
 * gcInit and gcLogin fill the slot, and a listener that ends hands it back to the game root. Ids
 * come from numbered settings.
 */
#include "platform/game_service.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "framework/game.h"
#include "platform/back_end.h"
#include "progress/save.h"

namespace {
vqGameCenterListener*& g_gamecenterListener = platform::listening<vqGameCenterListener>;

platform::GameService& service() { return engine::Device::the().gameService(); }

std::string idOf(const std::string& table, int index, int count) {
    // achievementCount is 5, so 0 to 4 pass and 4 reads `achievement.4`; -1 or 5 is logged and
    // gives "".
    if (index >= 0 && index < count)
        return engine::settings::text(table + "." + std::to_string(index));
    vqLogger::the().log(vqLogger::Error, "there is no %s %d", table, index);
    return "";
}
}

vqGameCenterListener::~vqGameCenterListener() {
    vqGameCenterListener* root = vqGame::ifAny();
    // A listener that was already replaced leaves the slot alone; the root itself leaves null, not
    // a pointer to what is ending.
    if (g_gamecenterListener == this)
        g_gamecenterListener = root == this ? nullptr : root;
}

std::string platform::achievementId(int achievement) { return idOf("achievement", achievement, achievementCount); }

std::string getLeaderBoardGamecenterId(int leaderboard) {
    return idOf("leaderboard", leaderboard, platform::leaderboardCount);
}

void platform::signedOutOfGameService() {
    toGameThread([] {
        if (vqGame* game = vqGame::ifAny()) {
            vqSave::the().setGCSignIn(false);
            game->setGameCenterSignedIn(false);
        }
    });
}

vqGameCenterHandle gcInit(vqGameCenterListener* listener) {
    g_gamecenterListener = listener;
    return &g_gamecenterListener;
}

void gcLogin(vqGameCenterHandle, vqGameCenterListener* listener) {
    // Set before signing in, so that the answer finds this listener.
    g_gamecenterListener = listener;
    gcSignIn();
}

void gcSignIn() { service().signIn(); }
void gcSignOut() { service().signOut(); }
bool gcIsSignedIn() { return service().isSignedIn(); }
std::string gc_getGameCenterId() { return service().playerId(); }
void gcShowAchievement() { service().showAchievements(); }
void gcShowLeaderboard(const std::string& id) { service().showLeaderboard(id); }
void gcReportScore(vqGameCenterHandle, int64_t score, const std::string& id) { service().reportScore(score, id); }

void gcSubmitAchievement(vqGameCenterHandle, const std::string& id, double percent) {
    // An empty id is idOf's answer to an unknown number.
    if (!id.empty())
        service().submitAchievement(id, percent);
}
