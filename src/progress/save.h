// What the game keeps on this device: settings, the login, the player's progress. A file is always replaced whole; one
// that can't be read is set aside, never overwritten.
#pragma once
#include "engine/language.h"
#include "engine/singleton.h"
#include "gamedata/assets.h"
#include "progress/network_statics.h"
#include "progress/records.h"

struct vqGameDataReward;
class vqGameProgressData;
class vqMapData;

class vqSave : public vqSingleton<vqSave> {
public:
    vqSave();
    ~vqSave();

    using enum engine::Language;

    // The setters change the running game; saveConfig() keeps the change.
    bool isUseBgm() const { return m_settings.useBgm; }
    void setUseBgm(bool on) { m_settings.useBgm = on; }
    bool isUseSound() const { return m_settings.useSound; }
    void setUseSound(bool on) { m_settings.useSound = on; }
    bool isUsePush() const { return m_settings.usePush; }
    void setUsePush(bool on) { m_settings.usePush = on; }
    int getLanguage() const;
    void setLanguage(int language);
    bool isHideBloodEffect() const { return m_settings.hideBloodEffect; }
    void setHideBloodEffect(bool on) { m_settings.hideBloodEffect = on; } // spare
    bool isEnabledIdleTimer() const { return m_settings.enableIdleTimer; }
    void setEnableIdleTimer(bool on) { m_settings.enableIdleTimer = on; } // spare
    bool isShowCompletedAchievement() const { return m_settings.showCompletedAchievement; }
    void setShowCompletedAchievement(bool on) { m_settings.showCompletedAchievement = on; }
    bool isAutoAttack() const { return false; }      // the battle's weapons aim by themselves
    bool isMaxPrisonerSize() const { return false; } // no more works can be captured
    bool saveConfig();
    bool loadConfig();

    enum DebugSwitch : int64_t { // of the test pages
        ShowsInfo = 0x1,
        ShowsStatistics = 0x2,
        SkipsMainMenu = 0x4,
        ShowsLog = 0x8,
        StartsStage = 0x10, // as soon as the town is there, once
        ShowsBodies = 0x20, // in town and battle; the next thirteen: in the battle
        ShowsTargets = 0x40,
        Accelerates = 0x80,
        TeamIsTough = 0x100,
        TeamIsFrail = 0x200,
        EnemiesAreTough = 0x400,
        EnemiesAreFrail = 0x800,
        ShowsAiEvents = 0x4000,
        ShowsAiStates = 0x8000,
        ShowsEyeSight = 0x10000,
        SkipsOpeningPan = 0x80000,
        HasVerdictButtons = 0x100000,
        TeamStartsFit = 0x200000,
        PlacesInAnyColumn = 0x400000,
        EverybodyIsOpen = 0x1000,
        HelpsAtOnce = 0x2000, // the cat comes after the first failures
        AllowsAllAds = 0x20000,
        NoAds = 0x40000,
        ShowsToasts = 0x800000, // about saving and loading
        RunsNoScripts = 0x1000000,
        ShowsZOrders = 0x2000000,
        NeverIdle = 0x4000000, // the town's controls stay
        TapsMakeSpecials = 0x20000000
    };
    int64_t getShowDebugFlag() const { return m_debug; }
    void setShowDebugFlag(int64_t bits) { m_debug = bits; }
    bool isShowDebug(int64_t switches) const { return m_debug & switches; }
    void saveDebugConfig();
    void updateInfoByDebugConfig();

    // Progress
    const vqGameProgressData& getGameProgressData() const { return *m_progress; }
    vqGameProgressData& getGameProgressDataRef() { return *m_progress; }
    void initGame(); // a new game; what the server has not heard yet is sent first
    bool isExistSaveFile() const;
    bool loadGame();                              // false: there is no sound save, nothing changed
    bool saveGame(bool force);                    // false: not saved. Unless forced, not during a tutorial
    bool saveServerGame(const std::string& text); // what the server kept takes the place of what is here
    void reserveSaveGame();                       // in three seconds
    int64_t getReservedSaveTimeMs() const { return m_reservedSaveTimeMs; } // -1: none
    int64_t getLastSaveGameMs() const { return m_lastSaveGameMs; }         // the last try, also when it failed

    // The town, with the decorations that the player has. Loading may run on a thread of its own while the game waits.
    void loadGameMap();
    const vqMapData& getMapData() const { return *m_map; }
    vqMapData& getMapDataRef() { return *m_map; }

    // What the player owns
    int64_t getAsset(int slot) const;
    const vqGameResourceData& getAsset() const;
    void setAsset(const vqGameResourceData&);
    void setAsset(int slot, int64_t amount);
    void addAsset(int slot, int64_t amount);
    void addAsset(const vqGameResourceData&); // not counted as gained
    void useAsset(int slot, int64_t amount);  // never below 0
    void useAsset(const vqGameResourceData&);
    bool isCanUseAsset(int slot, int64_t amount) const { return getAsset(slot) >= amount; }
    bool isCanUseAsset(const vqGameResourceData&) const;
    void addReward(std::span<const int> rewards); // the assets among them
    void addReward(const vqGameDataReward* row);

    int getCurrentLoginType() const { return m_login.currentLoginType; } // -1: none
    void setCurrentLoginType(int type);
    bool saveLoginData();
    bool loadLoginData();
    void setGCSignIn(bool on);
    bool isGCSignInSuccess(bool& notAskedYet) const;

    vqNetworkStaticsData& getNetworkStaticsRef() { return m_networkStatics; }

    bool deleteAllSaveFile();

private:
    struct Settings { // as it stands in the file
        uint8_t useBgm = 1, useSound = 1, usePush = 1, unused = 0;
        int32_t language = 0;
        uint8_t reserved = 0, hideBloodEffect = 0, enableIdleTimer = 0, showCompletedAchievement = 0;
        uint8_t reservedToo[8] = {};
    };
    Settings m_settings;
    int64_t m_debug = SkipsMainMenu;
    std::unique_ptr<vqGameProgressData> m_progress;
    std::unique_ptr<vqMapData> m_map;
    vqLoginSaveData m_login;
    vqNetworkStaticsData m_networkStatics;
    bool m_isSaving = false;
    int64_t m_lastSaveGameMs = -1, m_reservedSaveTimeMs = -1;
};

inline vqGameProgressData& player() { return vqSave::the().getGameProgressDataRef(); }
