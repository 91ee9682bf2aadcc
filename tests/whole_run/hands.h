// The player's eyes and finger. He may read whatever the game knows, but changes it only by touching the screen.
#pragma once
#include "canvas/menu.h"
#include "canvas/pilot.h"
#include "puzzle/board/player/player.h"
#include "whole_run/diary.h"
#include <stdexcept>

namespace whole_run {
using canvas::Node;

struct Failure : std::runtime_error {
    using runtime_error::runtime_error;
};
void expect(bool isSo, const std::string& what); // else the run fails

Node* front(); // the window, page or board that lies on top
std::string nameOf(const Node* screen);
template<class T> T* inFront() { return dynamic_cast<T*>(front()); }

Node* findBelow(Node* root, const std::function<bool(Node&)>& isIt); // the visible one that is drawn last
template<class T>
T* find(
    Node* root, const std::function<bool(T&)>& isIt = [](T&) { return true; }) {
    return static_cast<T*>(findBelow(root, [&](Node& node) {
        T* one = dynamic_cast<T*>(&node);
        return one && isIt(*one);
    }));
}
canvas::Button* findButton(int number, Node* root = front());

class Hands {
public:
    Hands(canvas::Pilot& pilot, Diary& diary, std::string pictures)
        : pilot(pilot)
        , diary(diary)
        , m_pictures(std::move(pictures)) {}

    void look(const std::string& screen, int afterSteps = 45); // the first time he lingers, and takes its picture
    void lookAtFront();
    void pause();     // between two things that he does; he waits for a slow server
    void letItOpen(); // what could be bought or begun by a second tap does not answer at once

    void tap(Node* node, const std::string& what); // he scrolls to it first
    void tapAnywhere();
    void back();
    bool tryButton(int number); // of what is in front
    void press(int number);     // waits for it
    void beAway(int64_t seconds);

    void waitUntil(const std::function<bool()>& isSo, const std::string& what);
    template<class T> T* waitFor() {
        waitUntil([] { return inFront<T>(); }, std::string("a window of the kind ") + typeid(T).name());
        lookAtFront();
        return inFront<T>();
    }

    std::function<void()> atPause = [] {}; // may throw
    int patience = 3600;                   // steps that he waits for an answer

    canvas::Pilot& pilot;
    Diary& diary;
    int sight = puzzle::everyMove; // so many of a board's moves he sees
    bool isNewcomer = false;       // he buys things, and goes home without hearts:
    bool isOutOfHearts = false;    // he found none that he likes to pay for
    std::string errand;            // tells apart the pictures of windows that serve many purposes

private:
    void scrollTo(Node& node);
    std::string m_pictures; // a folder; empty: he takes none
};
}
