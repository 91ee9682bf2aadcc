// The root of the game: makes and owns its managers, and is what every screen asks for.
#pragma once
#include "canvas/node.h"
#include "engine/singleton.h"
#include "platform/community.h"
#include "platform/game_service.h"
#include "platform/other_logins.h"

namespace framework {
struct Boosts;
struct Challenge;
struct StageRequests;
}
class vqBackbuttonAction;
class vqGameMap;
class vqGameMapStage;
class vqMapUnitManager;
class vqStageProgress;
class vqStageProgressPuzzle;
struct vqGameDataStage;
struct vqGameDataStageDefense;
struct vqGameDataStagePuzzle;

class vqGame final : public vqSingleton<vqGame>,
                     public vqGameCenterListener,
                     public cafe::CafeListener,
                     public cafe::NaverIdLoginListener,
                     public cafe::NaverIdLoginGetProfileListener,
                     public vqSignInWithAppleListener {
public:
    vqGame();
    ~vqGame();
    void init();          // at each start, also after a restart
    void resetGameData(); // reads all sheets again

    // What screens tell each other
    framework::StageRequests& stageRequests();
    framework::Challenge& challenge();
    framework::Boosts& boosts();

    // The back key goes to what of these lies on top; to `otherwise` when there is none.
    void addKeyboardListenerForBackButton(vqBackbuttonAction* action); // once; an old place stays
    void removeKeyboardListenerForBackButton(vqBackbuttonAction* action) { std::erase(m_backActions, action); }
    void clearAllKeyboardListenerForBackButton() { m_backActions.clear(); } // spare
    size_t getKeyboardListerForBackButtonSize() const { return m_backActions.size(); }
    void clickBackButton(vqBackbuttonAction* otherwise); // not while one is answering, nor behind the busy circle

    unsigned playSound(const std::string& name, std::string_view extension, float volume = 1); // an id; 0: silence
    void stopSound(unsigned id);
    void showGameNotification(std::string_view text); // spare; near the top of the running scene

    void updateAllPush();                        // the reminder that hearts are full is out of date
    void updateHeartsPush() { updateAllPush(); } // spare; it is the only one
    void cancelAllPush() { updateAllPush(); }
    void cancelHeartsPush() { updateAllPush(); } // spare

    void initShader();
    void releaseShader() { m_shades = {}; } // spare
    canvas::Shade getGlProgramStateGreyScale() const { return m_shades.grey; }
    canvas::Shade getGlProgramStateRedScale() const { return m_shades.red; }
    canvas::Shade getGlProgramStateNormalScale() const { return m_shades.normal; } // spare
    canvas::Shade getGlProgramStateBlackScale() const { return m_shades.black; }   // spare
    canvas::Shade getGlProgramStateDarkScale() const { return m_shades.dark; }     // spare

    // The maps register themselves; null when none runs.
    vqGameMap* getCurrentGameMap() const { return m_map; }
    void setCurrentGameMap(vqGameMap* map) { m_map = map; }
    vqMapUnitManager* getMapUnitManager() const; // of the town
    vqGameMapStage* getCurrentGameMapStage() const { return m_stageMap; }
    void setCurrentGameMapStage(vqGameMapStage* map) { m_stageMap = map; }

    // Stages, in game_stages.cpp
    void startPuzzleUi(bool byTutorial); // asks the player for his choices first
    bool startStage(int stage);          // leaves the running scene; false: there is no such stage, nothing changes
    bool checkAndStartStage(canvas::Node*, int stage) { return startStage(stage); }
    canvas::Ptr<vqGameMapStage> createGameMapStage() const; // of the current stage's kind
    void initStageProgress();                               // and of the same kind the rules, and all that they bring
    // Pays the stage's reward, opens the next one, saves and tells the server; once for each time that a stage is
    // played.
    void recordClear(bool givesHeartBack = false);
    int getCurrentStageIndex() const { return m_stageIndex; }
    void setCurrentStageIndex(int stage) { m_stageIndex = stage; }          // spare
    const vqGameDataStage& getCurrentStageData() const { return *m_stage; } // stays when the sheets are read again
    const vqGameDataStagePuzzle* getCurrentStageDataPuzzle() const { return m_puzzle; } // null in other stages
    const vqGameDataStageDefense* getCurrentStageDataDefense() const { return m_defense; }
    vqStageProgress* getCurrentStageProgress() const; // null outside a stage
    vqStageProgressPuzzle* getCurrentStageProgressPuzzle() const;

    static bool checkIsTutorial(int stage);                                  // no item is taken along
    static int getSmartboostingBuffID(int character, std::string_view skin); // -1: none
    void checkAndSetShowRecommendPuzzlePopup(int stage);                     // after some failures
    bool isCanUseCollectBuildingRewardAll() const;
    bool isNeedShowDailyReward() const { return false; } // spare; it waits for its button

    // Accounts, in game_accounts.cpp. A window that asked for a sign-in passes the good answer on to these.
    void initSocialLogin();                     // at the start: signs in as the last time
    void initGameCenter(vqGameCenterListener*); // signs in, and this one hears the answer; the first call only prepares
    void processGameCenterAuth(int result) override;
    void onNaverIdLoginResult(bool ok, int code, const std::string& response) override;
    void onSignInWithAppleResult(bool ok, const std::string& userId) override;
    bool isGameCenterSignedIn() const { return m_isSignedIn; }
    void setGameCenterSignedIn(bool on) { m_isSignedIn = on; }
    void unlockAchievement(int achievement, int percent = 100); // a platform::Achievement
    static std::string getAchievementId(int achievement) { return platform::achievementId(achievement); }
    void registerScore(int leaderboard, int score); // a platform::Leaderboard

    void initNaverCafe();
    bool isNaverCafeOn() const { return m_isCafeOn; } // the community covers the game
    void onCafeSdkStarted() override { m_isCafeOn = true; }
    void onCafeSdkStopped() override;

    void initShowDebugInfo(canvas::Node* layer, int z); // as the debug switches say

private:
    void signInUnlessDeclined();

    struct Managers;
    std::unique_ptr<Managers> m_managers;
    std::vector<vqBackbuttonAction*> m_backActions;
    bool m_backBusy = false;
    vqGameCenterHandle m_gameCenter = nullptr;
    bool m_isSignedIn = false, m_isCafeOn = false;
    struct {
        canvas::Shade grey{}, red{}, normal{}, black{}, dark{};
    } m_shades;
    vqGameMap* m_map = nullptr;
    vqGameMapStage* m_stageMap = nullptr;
    int m_stageIndex = 0;
    bool m_clearRecorded = false;
    std::unique_ptr<vqGameDataStage> m_stage;
    const vqGameDataStagePuzzle* m_puzzle = nullptr;
    const vqGameDataStageDefense* m_defense = nullptr;
    canvas::Weak<canvas::Node> m_progress; // a vqStageProgress
};

inline int g_showRecommendPuzzleItemStage = -1; // where the next start offers what helps
