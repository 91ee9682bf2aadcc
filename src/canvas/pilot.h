// Drives the game by steps, fingers and keys: in tests, and for `lumo --script`.
#pragma once
#include "canvas/app.h"

namespace canvas {

class Pilot {
public:
    // Headless: no window and no sound; the same steps, label sizes and skeleton times. Otherwise everything happens in
    // a window, in its real time. One at a time.
    explicit Pilot(std::function<Ptr<Scene>()> first = {}, Options = headless({1280, 720}));
    ~Pilot();
    static Options headless(Vec2 window); // a fixed clock and seed, and an empty writable folder of its own

    void steps(int n);
    void makeFrames(Task frame) { m_frame = std::move(frame); } // a measurement makes each step and picture itself
    bool until(const std::function<bool()>& done, int mostSteps = 3600); // steps until it is so
    void down(Vec2, int finger = 0);
    void move(Vec2, int finger = 0);
    void up(int finger = 0);
    void tap(Vec2); // down, one step, up, one step
    void drag(Vec2 from, Vec2 to, int steps);
    void wheel(float amount); // where the first finger was last
    void key(int code);
    void type(std::string_view text); // into the field with the caret; \b takes a sign away

    bool press(int number);               // taps the button with this number that is drawn last and can be reached
    Node* showing(std::string_view text); // the label that shows it: rather alone than among other words
    bool shot(const std::string& png);    // through an off-screen context when there is no window
    void setClock(int64_t ms);            // the wall clock, which moves on with the steps; the game was away meanwhile
    size_t liveNodes() const;
    bool ended() const; // the game asked to end, or has no window
    int exitCode() const;

private:
    Vec2 m_at[10];
    std::string m_ownFolder;
    Task m_frame;
};
}
