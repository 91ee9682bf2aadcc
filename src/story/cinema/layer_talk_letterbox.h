#pragma once
#include "canvas/node.h"

// The black bars above and below a talk.
class vqLayerTalkLetterbox : public canvas::Layer {
public:
    enum Type { Show = 1, Start = 2, Hide = 4 }; // bits: they stand, slide in before it, slide out after it
    static int getTalkLetterboxTypeByString(std::string_view words); // "start|hide"

    void initLayer(int type);
    void startLetterEndAnimation();
    bool isEndLetterboxAnimationBeforeTalk() const { return m_beforeTalkDone; }
    bool isEndLetterboxAnimationAfterTalk() const { return m_afterTalkDone; }

private:
    void endLetterStartAnimation() { m_beforeTalkDone = true; }
    void endLetterEndAnimation() { m_afterTalkDone = true; }
    canvas::Node* addBar(float share);
    void slide(canvas::Node& bar, float toY, canvas::Task then);

    int m_type = -1;
    bool m_beforeTalkDone = true, m_afterTalkDone = true;
    canvas::Node *m_top = nullptr, *m_bottom = nullptr;
};
