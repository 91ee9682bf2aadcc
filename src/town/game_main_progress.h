#pragma once
#include "engine/singleton.h"

// What goes on while the town is on the screen: requests to the server, its people, timed things, the save of each
// minute and the town's own clock with its script. A cutscene stops all but the first two.
class vqGameMainProgress : public vqSingleton<vqGameMainProgress> {
public:
    void init();           // asks the server about everything timed
    void initGameScript(); // the clock starts at the first day, 00:00
    void clearGameScript();
    void update(float dt);
    void changeGameDay(); // these tell the script
    void changeGameMinute();

private:
    void checkAndAutoSaveGame();
    void progressDay(float dt);
    double m_seconds = 0; // of the town, not on its clock yet
    int m_lastDay = -1, m_lastMinute = -1;
};

inline bool g_isNeedResetTimeCheck = false; // the app came back from the background
