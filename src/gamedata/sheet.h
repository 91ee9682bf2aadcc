// A data sheet: one row a line, cells at every comma, no quotes. Cells stay where they stand in the text.
#pragma once
#include "prelude.h"

namespace gamedata {
// What sheets and the string table have in common: comments, the header, a line BEGIN, the rows, a line END.
class SheetLines {
public:
    SheetLines(std::string_view text, std::string_view name); // stops at the rows; the name is for the log
    std::string_view header() const { return m_header; }
    std::optional<std::string_view> nextRow();
    void complain(std::string_view what) const; // about the row that was read last

private:
    bool next();

    std::string_view m_name, m_rest, m_line, m_header;
    int m_number = 0;
};
}

class vqSheetManager {
public:
    vqSheetManager() = default;
    virtual ~vqSheetManager() = default;
    vqSheetManager(const vqSheetManager&) = delete;
    vqSheetManager& operator=(const vqSheetManager&) = delete;

    bool initFile(const std::string& name); // false: nothing to read, the old rows stay
    void parse(std::string text, std::string_view name);

    static bool isCommentLine(std::string_view line);
    bool isExistFieldname(std::string_view column) const;
    int getFieldIndex(std::string_view column) const; // 0 when the header lacks it: such a column reads the first cell
    int getSheedDataRowSize() const { return m_header.empty() ? 0 : int(m_cells.size() / m_header.size()); }
    std::string_view getSheetData(int row, std::string_view column) const { return cell(row, getFieldIndex(column)); }
    int getSheetDataInt(int row, std::string_view column) const;
    long long getSheetDataLongLong(int row, std::string_view column) const; // spare
    float getSheetDataFloat(int row, std::string_view column) const;        // spare
    std::vector<int> getSheetDataIntList(int row, std::string_view column) const;
    int getLineNumberByRowItemName(std::string_view column, std::string_view value) const; // -1: none
    std::string_view cell(int row, int column) const; // empty where the row is too short
    std::span<const std::string_view> header() const { return m_header; }

private:
    virtual std::optional<std::string> getSheetFileData(const std::string& name) const; // a plain text of the package

    std::string m_text;
    std::vector<std::string_view> m_header;
    std::vector<std::string_view> m_cells; // of all rows; each has as many as the header
};

namespace gamedata {
std::string sheetFile(std::string_view sheet); // "stage" is "kq - stage.csv"

// How a cell becomes a value. Lists inside a cell are separated by ";".
void readCell(std::string_view cell, int&);
void readCell(std::string_view cell, int64_t&);
void readCell(std::string_view cell, float&);
void readCell(std::string_view cell, bool&); // set by "1" alone
void readCell(std::string_view cell, std::string&);
void readCell(std::string_view cell, std::vector<int>&);
void readCell(std::string_view cell, std::vector<std::string>&);
template<class T> T valueOf(std::string_view cell) {
    T value{};
    readCell(cell, value);
    return value;
}
}
