#pragma once
#include "framework/kit/window_common.h"

struct vqGameDataEvent;

// The base of every event's window. When it goes, the town's next popup comes.
class vqWindowGameEventCommon : public vqWindowCommon {
public:
    enum { Start = 1 };
    // The window that belongs to the event's type. Null: the player has no such event, or it has no window.
    static vqWindowCommon* makeGameEventWindow(canvas::Node* parent, int z, int event);
    ~vqWindowGameEventCommon() override;

    virtual void initEvent(int event);
    virtual void clickStartButton() = 0;
    virtual void clickEventButton(int number) = 0; // every button, the start button before its own call
    const vqGameDataEvent* gameDataEvent() const;
    void update(float dt) override;

protected:
    template<class Window> static Window* makeAs(canvas::Node* parent, int z, int event) {
        Window* window = parent->add(canvas::build<Window>(), z);
        window->initEvent(event);
        return window;
    }
    void clicked(int number) override;
    void initCommonUi(); // board, title, description, start and close button
    void initChallengeUi();
    void initChallengeRankUi();
    void playTune(const std::string& sound, float seconds); // alone, and only while the window is there

    int m_event = -1;
    bool m_leadsIntoStage = false; // it closes in the next step

private:
    unsigned m_tune = 0;
};
