#include "gamedata/sheet.h"
#include "engine/file.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/string_helper.h"

namespace {
template<class Use> void eachPiece(std::string_view text, char separator, Use use) { // an empty text has no pieces
    for (bool more = !text.empty(); more;) {
        auto end = text.find(separator);
        more = end != text.npos;
        use(vqLib::trim(text.substr(0, end)));
        text.remove_prefix(more ? end + 1 : text.size());
    }
}
}

namespace gamedata {

SheetLines::SheetLines(std::string_view text, std::string_view name)
    : m_name(name)
    , m_rest(text.substr(0, text.find('\0'))) {
    while (next() && vqSheetManager::isCommentLine(m_line)) {}
    m_header = m_line;
    if (m_header.empty())
        vqLogger::the().log(vqLogger::Error, "%s: no header", m_name);
    while (next() && !m_line.starts_with("BEGIN")) {}
    if (m_line.empty())
        vqLogger::the().log(vqLogger::Error, "%s: no line BEGIN, so no rows", m_name);
}

bool SheetLines::next() {
    auto line = vqFile::readLine(m_rest);
    m_line = line.value_or("");
    if (m_line.ends_with('\r')) // at the end of the text
        m_line.remove_suffix(1);
    ++m_number;
    return line.has_value();
}

std::optional<std::string_view> SheetLines::nextRow() {
    while (next()) {
        if (m_line.starts_with("END"))
            m_rest = {};
        else if (m_line.empty())
            complain("an empty line among the rows");
        else if (!vqSheetManager::isCommentLine(m_line))
            return m_line;
    }
    return {};
}

void SheetLines::complain(std::string_view what) const {
    vqLogger::the().log(vqLogger::Error, "%s, line %d: %s", m_name, m_number, what);
}
}

std::optional<std::string> vqSheetManager::getSheetFileData(const std::string& name) const {
    return vqFile::getResourceFileData(name);
}

bool vqSheetManager::initFile(const std::string& name) {
    auto text = getSheetFileData(name);
    if (text)
        parse(std::move(*text), name);
    return text.has_value();
}

void vqSheetManager::parse(std::string text, std::string_view name) {
    m_text = std::move(text);
    m_header.clear();
    m_cells.clear();
    gamedata::SheetLines lines(m_text, name);
    eachPiece(lines.header(), ',', [&](std::string_view column) { m_header.push_back(column); });
    while (auto line = m_header.empty() ? std::nullopt : lines.nextRow()) {
        auto end = m_cells.size() + m_header.size();
        eachPiece(*line, ',', [&](std::string_view cell) {
            if (m_cells.size() < end)
                m_cells.push_back(cell);
        });
        if (m_cells.size() < end)
            lines.complain("cells are missing at the end");
        m_cells.resize(end);
    }
}

bool vqSheetManager::isCommentLine(std::string_view line) {
    return line.starts_with('#') || line.starts_with("//") || line.starts_with("\"//");
}

bool vqSheetManager::isExistFieldname(std::string_view column) const {
    return std::find(m_header.begin(), m_header.end(), column) != m_header.end();
}

int vqSheetManager::getFieldIndex(std::string_view column) const {
    auto found = std::find(m_header.begin(), m_header.end(), column);
    if (found != m_header.end())
        return int(found - m_header.begin());
    if (!m_header.empty())
        vqLogger::the().log(vqLogger::Debug, "a sheet has no column %s, so its first one is read", column);
    return 0;
}

std::string_view vqSheetManager::cell(int row, int column) const {
    return row >= 0 && row < getSheedDataRowSize() ? m_cells[row * m_header.size() + column] : std::string_view();
}

int vqSheetManager::getSheetDataInt(int row, std::string_view column) const {
    return gamedata::valueOf<int>(getSheetData(row, column));
}

long long vqSheetManager::getSheetDataLongLong(int row, std::string_view column) const {
    return gamedata::valueOf<int64_t>(getSheetData(row, column));
}

float vqSheetManager::getSheetDataFloat(int row, std::string_view column) const {
    return gamedata::valueOf<float>(getSheetData(row, column));
}

std::vector<int> vqSheetManager::getSheetDataIntList(int row, std::string_view column) const {
    return gamedata::valueOf<std::vector<int>>(getSheetData(row, column));
}

int vqSheetManager::getLineNumberByRowItemName(std::string_view column, std::string_view value) const {
    int place = getFieldIndex(column);
    for (int row = 0; row < getSheedDataRowSize(); ++row)
        if (cell(row, place) == value)
            return row;
    return -1;
}

namespace gamedata {

std::string sheetFile(std::string_view sheet) { return "kq - " + std::string(sheet) + ".csv"; }

void readCell(std::string_view cell, int& value) { value = vqStringHelper::parseInt(cell); }
void readCell(std::string_view cell, int64_t& value) { value = vqStringHelper::parseLongLong(cell); }
void readCell(std::string_view cell, float& value) { value = vqStringHelper::parseFloat(cell); }
void readCell(std::string_view cell, bool& value) { value = cell == "1"; }
void readCell(std::string_view cell, std::string& value) { value = cell; }

void readCell(std::string_view cell, std::vector<int>& list) {
    list.clear();
    eachPiece(cell, ';', [&](std::string_view piece) { list.push_back(vqStringHelper::parseInt(piece)); });
}

void readCell(std::string_view cell, std::vector<std::string>& list) {
    list.clear();
    eachPiece(cell, ';', [&](std::string_view piece) { list.emplace_back(piece); });
}
}
