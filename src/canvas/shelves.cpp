/*
 * Divides a page into shelves over its whole width, and each shelf into rectangles side by side.
 * The same list of gaps serves for both: once for the free rows of the page, once for the free
 * stretch of each shelf.
 */
#include "canvas/shelves.h"

namespace canvas {

std::optional<int> Shelves::Gaps::take(int length) {
    // The first gap that is long enough serves, and its front is cut off: 30 from a gap of 100 at
    // 0 leaves 70 at 30.
    const auto gap = std::ranges::find_if(m_lengthAt, [length](auto& one) { return one.second >= length; });
    if (gap == m_lengthAt.end())
        return std::nullopt;
    const auto [at, has] = *gap;
    m_lengthAt.erase(gap);
    if (has > length)
        m_lengthAt[at + length] = has - length;
    return at;
}

int Shelves::Gaps::giveBack(int at, int length) {
    if (const auto next = m_lengthAt.extract(at + length))
        length += next.mapped();
    if (auto before = m_lengthAt.lower_bound(at);
        before != m_lengthAt.begin() && (--before)->first + before->second == at)
        return before->second += length;
    return m_lengthAt[at] = length;
}

std::optional<Shelves::Size> Shelves::take(Size size) {
    if (size.x > m_width)
        return std::nullopt;
    // For a height of 30, shelves from 30 to 41 will do.
    const int highest = size.y + size.y / 3 + 1; // a higher shelf would waste too much
    for (Shelf& shelf : m_shelves)
        if (shelf.height >= size.y && shelf.height <= highest)
            if (const auto x = shelf.free.take(size.x))
                return Size{*x, shelf.y};
    const auto y = m_freeRows.take(size.y);
    if (!y)
        return std::nullopt;
    m_shelves.push_back({*y, size.y, Gaps(m_width)});
    // Can't fail: the new shelf is empty, and the width was checked above.
    return Size{*m_shelves.back().free.take(size.x), *y};
}

// The corner must be one that take() gave, with the same width; the height is known from the
// shelf.
void Shelves::giveBack(Size corner, int width) {
    const auto shelf = std::ranges::find(m_shelves, corner.y, &Shelf::y);
    // A gap as long as the page is wide means an empty shelf; its rows may then serve for another
    // height.
    if (shelf->free.giveBack(corner.x, width) < m_width)
        return;
    m_freeRows.giveBack(shelf->y, shelf->height);
    m_shelves.erase(shelf);
}
}
