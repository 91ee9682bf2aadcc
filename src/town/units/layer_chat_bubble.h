#pragma once
#include "canvas/node.h"

// What somebody says or thinks, in a box as large as the words need. Its place is the tip of the bubble. With 0 seconds
// or less it stays.
class vqLayerChatBubble : public canvas::Layer {
public:
    vqLayerChatBubble();
    ~vqLayerChatBubble() override;
    void showTalkBubble(std::string_view text, float seconds);
    void showChatBubble(std::string_view text, float seconds); // a thought
    bool isEndChatBubble() const { return m_ended; }           // at once for an empty text
    void update(float dt) override;

    // Leans aside, hangs below the speaker's face or stands beside it, to be in the window and clear of the town's
    // controls. Where it can't, or when the speaker himself is out of sight, it hides. Where there is room, it leaves
    // what others say in sight, and coins too.
    void keepInSight(float speakerHeight);
    canvas::Rect boxInWindow() const; // once it has popped in

    struct Look;

private:
    enum Side { Above, Below, Left, Right }; // of the speaker's face
    struct Stance {
        Side side = Above;
        float lean = 0; // -1: as far to the left as the tail allows
    };
    void showDialogBox(const Look& look, std::string_view text, float seconds);
    void endTalkSpriteAnimation() { m_popsIn = false; }
    canvas::Vec2 tipFor(Stance) const;
    canvas::Vec2 middleFor(Stance) const; // of the box, from the tip
    canvas::Rect boxInWindow(Stance) const;
    void take(Stance);
    bool isSpeakerInSight() const;
    bool hidesEarlierOne(const canvas::Rect& inWindow) const;

    const Look* m_look = nullptr;
    canvas::Weak<canvas::Node> m_whole, m_box, m_tail;
    Stance m_stance;
    float m_remaining = -1, m_speakerHeight = 0;
    bool m_popsIn = false, m_ended = false;
};
