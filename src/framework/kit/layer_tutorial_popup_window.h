#pragma once
#include "canvas/node.h"

class vqLayerTutorialPopupWindowListener;

// A lesson's words in their box, and Ada beside it. She stands in the window's parent, and leaves with it.
class vqLayerTutorialPopupWindow : public canvas::Layer {
public:
    enum TalkPlace { Top = 4, Bottom = 8 };
    enum SpeakerSide { Left = 1, Right };

    void setListener(vqLayerTutorialPopupWindowListener* listener) { m_listener = listener; } // then it takes touches
    void createMessage(std::string_view text, int talkPlace, int speakerSide);                // once it has a parent
    void askForTap(); // the mark that a story's lines have too
    void leave() override;

private:
    void addSpeaker(int side);

    vqLayerTutorialPopupWindowListener* m_listener = nullptr;
    canvas::Weak<canvas::Node> m_speaker;
};

namespace lesson {
constexpr float untilPageTurns = 0.25f; // seconds: the second of two taps leaves no page unread
canvas::Finger everyFingerFor(vqLayerTutorialPopupWindowListener* listener); // who may be null
}
