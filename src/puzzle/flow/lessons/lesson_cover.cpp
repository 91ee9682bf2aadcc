#include "puzzle/flow/lessons/lesson_cover.h"

namespace puzzle {
namespace {
Spot cellAt(std::string_view signs) {
    const auto number = [](char sign) { return sign >= 'a' ? sign - 'a' + 10 : sign - '0'; };
    return {number(signs[0]), number(signs[1])};
}
}

void LessonCover::light(std::string_view cells) {
    m_lit.reset();
    for (std::string_view word; !cells.empty(); cells.remove_prefix(std::min(cells.size(), word.size() + 1))) {
        word = cells.substr(0, cells.find(' '));
        if (word.size() == 2 || word.size() == 4)
            light(cellAt(word), cellAt(word.substr(word.size() - 2)));
    }
}

void LessonCover::light(Spot from, Spot to) {
    for (int x = 0; x < columns; ++x)
        for (int y = 0; y < rows; ++y)
            if (x >= from.x && x <= to.x && y >= from.y && y <= to.y)
                m_lit.set(size_t(y * columns + x));
}
}
