// The tables of the game: one record for each row of a sheet, made by a list that says once how a column becomes a
// field. For an example see organisation.h and .cpp.
#pragma once
#include "engine/singleton.h"
#include "gamedata/cipher.h"
#include "gamedata/sheet.h"

struct vqGameDataCommon { // how every record begins
    int index = 0;
    std::string id; // only where the sheet has such a column
};

class vqKQSheetManager : public vqSheetManager { // of the game's own sheets, which are packed
public:
    virtual void init() {} // a table reads its sheet, again when asked again

private:
    std::optional<std::string> getSheetFileData(const std::string& name) const override {
        return gamedata::readText(name);
    }
};

namespace gamedata {

template<class Record> struct Column {
    const char* name;
    void (*read)(Record&, std::string_view cell);
};

template<class Field> struct OwnerOf;
template<class Field, class Record> struct OwnerOf<Field Record::*> { using Type = Record; };

// The field takes the cell as its type says: {"move_limit", into<&vqGameDataStagePuzzle::moveLimit>}.
template<auto field> void into(typename OwnerOf<decltype(field)>::Type& record, std::string_view cell) {
    readCell(cell, record.*field);
}

// A flag that is read as a number: "01" and "1.0" set it too.
template<auto flag> void setByOne(typename OwnerOf<decltype(flag)>::Type& record, std::string_view cell) {
    record.*flag = valueOf<int>(cell) == 1;
}

// A pointer to a record is good until the sheet is read again.
template<class Record> class Table : public vqKQSheetManager {
public:
    void clear() { m_records.clear(); }
    void init() override {
        clear();
        initFile(m_file);
        std::vector<int> places;
        for (auto& column : m_columns)
            places.push_back(getFieldIndex(column.name));
        int index = getFieldIndex("index"), id = isExistFieldname("id") ? getFieldIndex("id") : -1;
        for (int row = 0; row < getSheedDataRowSize(); ++row) {
            Record record;
            readCell(cell(row, index), record.index);
            if (id >= 0)
                record.id = cell(row, id);
            for (size_t i = 0; i < places.size(); ++i)
                m_columns[i].read(record, cell(row, places[i]));
            rowRead(record, row);
            m_records.push_back(std::move(record));
        }
        std::stable_sort(m_records.begin(), m_records.end(), [](auto& a, auto& b) { return a.index < b.index; });
        auto same = [](auto& a, auto& b) { return a.index == b.index; };
        m_records.erase(std::unique(m_records.begin(), m_records.end(), same), m_records.end()); // the first row wins
    }

    int getCommonGameDataSize() const { return int(m_records.size()); }
    const Record* getCommonGameDataByOrder(int n) const { // in ascending index; below 0 is the first
        n = std::max(n, 0);
        return n < getCommonGameDataSize() ? &m_records[n] : nullptr;
    }
    const Record* getCommonGameDataByIndex(int index) const {
        auto less = [](const Record& record, int index) { return record.index < index; };
        auto found = std::lower_bound(m_records.begin(), m_records.end(), index, less);
        return found != m_records.end() && found->index == index ? &*found : nullptr;
    }
    const Record* getCommonGameDataById(std::string_view id) const {
        return first([&](const Record& record) { return record.id == id; });
    }
    template<class Test> const Record* first(Test test) const { // in ascending index
        auto found = std::find_if(m_records.begin(), m_records.end(), test);
        return found == m_records.end() ? nullptr : &*found;
    }
    template<class Test> std::vector<const Record*> all(Test test) const {
        std::vector<const Record*> found;
        for (auto& record : m_records)
            if (test(record))
                found.push_back(&record);
        return found;
    }
    auto begin() const { return m_records.begin(); } // in ascending index
    auto end() const { return m_records.end(); }

protected:
    Table(std::string_view sheet, std::span<const Column<Record>> columns)
        : m_file(sheetFile(sheet))
        , m_columns(columns) {}
    virtual void rowRead(Record&, int row) { (void)row; } // for what several columns make together

private:
    std::string m_file;
    std::span<const Column<Record>> m_columns;
    std::vector<Record> m_records;
};
}
