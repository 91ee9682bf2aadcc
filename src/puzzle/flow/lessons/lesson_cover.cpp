#include "puzzle/flow/lessons/lesson_cover.h"

namespace puzzle {
namespace {
// Two hex digits are a cell, column and row; four are the corners of a block of cells. The pack's check reads these
// tables too.
struct OpenCells {
    int index;
    std::string_view cells;
};
constexpr OpenCells ofStages[] = {
    {1001, "53 4464 5577"}, // also for every stage that is not listed
    {1002, "35 55a8"},
    {1003, "1223 14 5577"},
    {1004, "6061 5476 4989"},
    {1005, "6566"},
    {1006, "62 5373 6465"},
    {1007, "6465"},
    {1008, "65 5676 4787 3898 29a9"},
    {1010, "4387"},
    {1012, "6263"},
    {1016, "64 4585 66"},
    {1026, "65"},
    {1027, "65"},
    {1035, "2248 82a8"},
    {1037, "6465"},
    {1045, "23a3 5577 29a9"},
    {1059, "4547 3656 8587 7696"},
    {1063, "6465"},
    {1068, "3439 5559 75 76a6"},
    {1075, "4558 7588"},
    {1080, "5575 4686 5777"},
    {1086, "1334 0557"},
    {1105, "3898 9297"},
    {1136, "24a5 62 6373"},
    {1168, "5575 64"},
    {1261, "15 4585"},
    {1366, "6263 5477 4686"},
};
// Rows that speak of other cells than those of their stage, or of none.
constexpr OpenCells ofRows[] = {
    {10001, "53 4464"},    {10002, "66 5777"},
    {10003, ""},           {10004, ""},
    {10012, "3437 46"},    {10013, "3437 46"},
    {10014, "37"},         {10015, "27a7"},
    {10016, "1223 14"},    {10017, "13"},
    {10018, ""},           {10019, "6061"},
    {10020, "6168 498a"},  {10021, "5375 3647 8697"},
    {10023, ""},           {10025, "65"},
    {10027, ""},           {10029, ""},
    {10030, ""},           {10031, "6466 5777"},
    {10032, "5272 63"},    {10033, ""},
    {10034, "64 4585"},    {10035, "6566"},
    {10049, "63 5474 65"}, {10050, "63 5474 25a5"},
    {10054, ""},           {10055, "64"},
    {30003, ""},           {30004, ""},
};

std::string_view cellsIn(std::span<const OpenCells> table, int index, std::string_view otherwise) {
    const auto listed = std::ranges::find(table, index, &OpenCells::index);
    return listed == table.end() ? otherwise : listed->cells;
}

int numberOf(char sign) { return sign >= 'a' ? sign - 'a' + 10 : sign - '0'; }
}

void LessonCover::openFor(int stage, int row) {
    m_open.reset();
    std::string_view cells = cellsIn(ofRows, row, cellsIn(ofStages, stage, ofStages[0].cells));
    while (!cells.empty()) {
        const std::string_view word = cells.substr(0, cells.find(' ')), last = word.substr(word.size() - 2);
        for (int x = numberOf(word[0]); x <= numberOf(last[0]); ++x)
            for (int y = numberOf(word[1]); y <= numberOf(last[1]); ++y)
                m_open.set(size_t(y * columns + x));
        cells.remove_prefix(std::min(cells.size(), word.size() + 1));
    }
}
}
