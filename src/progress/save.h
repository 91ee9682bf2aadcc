// What the game keeps on this device: settings, the login, the player's progress.
#pragma once
#include "engine/singleton.h"

class vqSave : public vqSingleton<vqSave> {
public:
    vqSave();

    // The setters change the running game; saveConfig() keeps the change.
    bool isUseBgm() const { return m_settings.useBgm; }
    void setUseBgm(bool on) { m_settings.useBgm = on; }
    bool isUseSound() const { return m_settings.useSound; }
    void setUseSound(bool on) { m_settings.useSound = on; }
    bool isUsePush() const { return m_settings.usePush; }
    void setUsePush(bool on) { m_settings.usePush = on; }
    int getLanguage() const; // 0 English, 1 Korean, 2 Japanese
    void setLanguage(int language) { m_settings.language = language; }
    bool isHideBloodEffect() const { return m_settings.hideBloodEffect; }
    void setHideBloodEffect(bool on) { m_settings.hideBloodEffect = on; }
    bool isEnabledIdleTimer() const { return m_settings.enableIdleTimer; }
    void setEnableIdleTimer(bool on) { m_settings.enableIdleTimer = on; }
    bool isShowCompletedAchievement() const { return m_settings.showCompletedAchievement; }
    void setShowCompletedAchievement(bool on) { m_settings.showCompletedAchievement = on; }
    bool saveConfig();
    bool loadConfig();

private:
    struct Settings { // as it stands in the file
        uint8_t useBgm = 1, useSound = 1, usePush = 1, unused = 0;
        int32_t language = 0;
        uint8_t reserved = 0, hideBloodEffect = 0, enableIdleTimer = 0, showCompletedAchievement = 0;
        uint8_t reservedToo[8] = {};
    };
    Settings m_settings;
};
