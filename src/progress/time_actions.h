// What comes with time: hearts, the new day, the rewards of buildings. A server says itself when it wants to be asked.
#pragma once
#include "engine/singleton.h"

constexpr float secondsForAnAnswer = 5;             // then a check counts as lost, and the next one goes out
int daysSince1970();                                // of those that begin at the same hour as a server's
inline bool g_requireInitTimeActionManager = false; // the app came back: ask for everything anew

class vqTimeActionManager : public vqSingleton<vqTimeActionManager> {
public:
    void init();
    void update(float dt); // each frame

    // In seconds, from the server's answers; below 0: none is set.
    double remainHeartChargeTime = -1, remainDailyQuestTime = -1;
    double remainDailyRewardTime = -1;        // without a server too; below 0: today's fortune waits
    static void askForBuilding(int building); // what it has ready
    void heartCheckAnswered(float nextCheck); // the next one may be sent

private:
    void serverHeartCheck();
    void serverDailyQuestCheck();
    void checkDailyReset(float dt);
    void checkHeartCharge(float dt);
    float m_heartPatience = 0; // seconds that the last check may still take
};
