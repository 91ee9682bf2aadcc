// Inside of the layer: room for rectangles on a page, in rows of about equal height. What is given back serves again.
#pragma once
#include "canvas/geometry.h"

namespace canvas {

class Shelves {
public:
    using Size = Vector<int>;
    explicit Shelves(Size page = {})
        : m_width(page.x)
        , m_freeRows(page.y) {}
    std::optional<Size> take(Size); // the corner of the room that it got
    void giveBack(Size corner, int width);
    bool isEmpty() const { return m_shelves.empty(); }

private:
    class Gaps { // what is free of one line
    public:
        explicit Gaps(int length)
            : m_lengthAt{{0, length}} {}
        std::optional<int> take(int length);
        int giveBack(int at, int length); // the length of the gap that it became part of

    private:
        std::map<int, int> m_lengthAt;
    };
    struct Shelf {
        int y, height;
        Gaps free;
    };

    int m_width;
    Gaps m_freeRows;
    std::vector<Shelf> m_shelves;
};
}
