#include "puzzle/flow/lessons/lesson_cover.h"

namespace puzzle {
namespace {
// Two signs are a cell, column and row, with "a" for 10; four are the corners of a block of cells. The pack's check
// reads this table too.
struct OpenCells {
    int stage;
    std::string_view cells;
};
constexpr OpenCells openCells[] = {
    {1001, "53 4464 5577"}, // also for every stage that is not listed
    {1002, "35 55a8"},
    {1003, "1223 14 5577"},
    {1004, "6061 5476 4989"},
    {1005, "6566"},
    {1006, "62 5373 6465"},
    {1007, "6465"},
    {1010, "4387"},
    {1012, "6263"},
    {1016, "64 4585 66"},
    {1026, "65"},
    {1027, "65"},
    {1035, "2248 82a8"},
    {1037, "6465"},
    {1059, "4547 3656 8587 7696"},
    {1063, "6465"},
    {1075, "4558 7588"},
    {1105, "3898 9297"},
    {1136, "24a5 62 6373"},
    {1168, "5575 64"},
    {1261, "15 4585"},
    {1366, "6263 5477 4686"},
};

int numberOf(char sign) { return sign == 'a' ? 10 : sign - '0'; }
}

bool LessonCover::init(const Places& places, int stage) {
    const auto listed = std::ranges::find(openCells, stage, &OpenCells::stage);
    uncover((listed == std::end(openCells) ? openCells : listed)->cells);
    return BoardCover::init(places);
}

void LessonCover::uncover(std::string_view cells) {
    while (!cells.empty()) {
        const std::string_view word = cells.substr(0, cells.find(' ')), last = word.substr(word.size() - 2);
        for (int x = numberOf(word[0]); x <= numberOf(last[0]); ++x)
            for (int y = numberOf(word[1]); y <= numberOf(last[1]); ++y)
                m_open.set(size_t(y * columns + x));
        cells.remove_prefix(std::min(cells.size(), word.size() + 1));
    }
}
}
