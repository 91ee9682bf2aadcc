#include "canvas/files.h"
#include "canvas/picture.h"
#include "engine/lib.h"
#include "engine/string_helper.h"
#include "framework/kit/buttons.h"

using namespace canvas;

namespace {
struct Borders {
    std::string file;
    Rect pixels, inner;
};
using Table = std::unordered_map<std::string, Borders>;

// A line each: name, size of the picture, the part of it that stretches.
Table readTable() {
    Table table;
    const std::string text = files::read("nine_slice.tsv").value_or("");
    for (const std::string& line : vqLib::Tokenize(text, "\n")) {
        const std::vector<std::string> cells = vqLib::Tokenize(line, "\t");
        if (cells.size() < 7 || line.starts_with('#'))
            continue;
        const auto number = [&](size_t i) { return vqStringHelper::parseFloat(cells[i]); };
        const char* ending = cells[0] == "ui/Btn_B03" ? ".Png" : ".png";
        table[cells[0]] = {
            cells[0] + ending, {0, 0, number(1), number(2)}, {number(3), number(4), number(5), number(6)}};
    }
    return table;
}
}

Ptr<Node> makeScale9Button(std::string_view name) {
    if (name == "ui/Board_store_titilebar03") // the one that is never stretched
        return Picture::load("ui/Board_store_titilebar03.png");
    static Table table;
    if (table.empty())
        table = readTable();
    const auto found = table.find(std::string(name));
    if (found == table.end())
        return nullptr;
    const Borders& borders = found->second;
    if (Ptr<NineSlice> slice = NineSlice::find(borders.file, borders.pixels, borders.inner))
        return slice;
    return Picture::load(borders.file); // shows that it is missing
}
