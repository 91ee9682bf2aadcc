#pragma once
#include "canvas/node.h"

// What somebody says or thinks. Its place is the tip of the bubble. With 0 seconds or less it stays.
class vqLayerChatBubble : public canvas::Layer {
public:
    void showTalkBubble(std::string_view text, float seconds);
    void showChatBubble(std::string_view text, float seconds); // a thought
    bool isEndChatBubble() const { return m_ended; }           // at once for an empty text
    void update(float dt) override;

    struct Look;

private:
    void showDialogBox(const Look& look, std::string_view text, float seconds);
    void addWords(const Look& look, std::string_view text);
    void endTalkSpriteAnimation() { m_popsIn = false; }

    canvas::Weak<canvas::Node> m_box;
    float m_remaining = -1;
    bool m_popsIn = false, m_ended = false;
};
