#pragma once

namespace puzzle {
// The ways from the stage back to the town. The scene changes behind the running step, so nothing here dies in its own
// call.
class Leaving {
public:
    void goMain();                            // the stage is over; the scene changes two steps later
    void quit(bool isClear, bool recommends); // at once; the stage counts as failed unless it is clear
    bool update(bool isClear);                // true: the stage is being left, and stands still

private:
    enum Step { No, Asked, Due, Gone };
    Step m_step = No;
};
}
