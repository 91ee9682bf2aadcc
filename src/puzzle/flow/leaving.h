#pragma once

namespace puzzle {
struct Stage;

// The ways from the stage back to the town. The scene changes behind the running step, so nothing here dies in its own
// call.
class Leaving {
public:
    enum class Advice { None, WhereDue };        // in the town's shop, on what would have helped
    void goMain();                               // the stage is over; the scene changes two steps later
    void quit(const Stage& lost, Advice advice); // at once
    bool update();                               // true: the stage is being left, and stands still

private:
    enum Step { No, Asked, Due, Gone };
    Step m_step = No;
};
}
