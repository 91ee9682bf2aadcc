// Widgets of single windows.
#pragma once
#include "canvas/text.h"

namespace canvas {

class TextField : public Node { // one line of typed text
public:
    TextField();
    ~TextField() override;
    static Ptr<TextField> of(Vec2 size, TextStyle);
    std::string text() const;
    void setText(std::string_view);
    void setLimit(int characters);
    void setHint(std::string_view, Rgb);
    std::function<void(std::string_view)> changed;

protected:
    void exited() override;

private:
    struct Line;
    std::unique_ptr<Line> m_line;
};

enum class VideoEvent { Playing, Paused, Stopped, Completed, Touched };

class VideoBox : public Node { // this build plays no films: every one is completed at once
public:
    void play(Name file);
    void stop();
    std::function<void(VideoEvent)> happened;
};

class PageBox : public Node { // a readable page: headings, paragraphs and lists of an HTML file, scrolled by the finger
public:
    static Ptr<PageBox> of(Vec2 size);
    void show(Name pageOrAddress);
};
}
