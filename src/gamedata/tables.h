// All tables of the game at once.
#pragma once
#include "gamedata/table.h"

namespace gamedata {

class Tables {
public:
    Tables();    // empty ones
    void init(); // reads the sheets, each after those that it looks things up in

private:
    std::vector<std::unique_ptr<vqKQSheetManager>> m_tables;
};

// For people: a sheet's rows, a stage with its board, a text in all languages. "" when there is no such thing.
std::string describeSheet(std::string_view sheet);
std::string describeStage(int stage);
std::string describeText(std::string_view key);
}
