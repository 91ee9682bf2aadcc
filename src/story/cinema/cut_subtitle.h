#pragma once
#include "canvas/text.h"
#include "story/cinema/cut_common.h"

// <subtitle>: words on a picture, placed in its pixels. They go when it goes.
class vqCinemaCutSubtitle : public vqCinemaCutCommon {
public:
    void parseData(const Element&) override;
    void startScene() override;
    void addSubtitle(canvas::Node& picture) const;

private:
    bool advance(float) override { return false; }

    CVector2<float> m_pos;
    int m_fontSize = -1, m_shadowSize = -1, m_rotate = -1;
    float m_fontWidth = -1;
    Colors m_color{{1, 1, 1, 1}}, m_shadowColor{};
    canvas::Align m_align = canvas::Align::Centre;
};

// The subtitles of a picture that belongs to no cutscene.
class vqImageSubtitleData : public vqCinemaCutCommon {
public:
    void parseData(const Element&) override;
    const std::string& getSrc() const { return m_src; }
    void addSubtitle(canvas::Node* picture) const;

protected:
    std::string m_src;
};

namespace story {
float usableFontSize(float size); // of whatever a script says
}
