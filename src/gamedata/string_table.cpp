#include "gamedata/string_table.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "gamedata/cipher.h"
#include "gamedata/sheet.h"

void vqStringManager::init() { initString(engine::language()); }

void vqStringManager::initString(int language) {
    m_texts.clear();
    auto name = gamedata::sheetFile("string");
    auto text = gamedata::readText(name);
    if (!text)
        return;
    gamedata::SheetLines lines(*text, name);
    auto columns = vqLib::Tokenize(lines.header(), ",");
    auto place = [&](std::string_view column) -> size_t {
        auto found = std::find(columns.begin(), columns.end(), column);
        return found == columns.end() ? 0 : found - columns.begin();
    };
    auto key = place("index"), own = place(getLanguageStringFieldName(language)), korean = place("ko");
    while (auto line = lines.nextRow()) {
        auto cells = vqLib::getStringList(*line); // unlike in other sheets, quotes protect commas
        if (key >= cells.size())
            continue;
        std::string text = own < cells.size() ? cells[own] : "";
        if (text.empty() && own < cells.size() && language != engine::Korean) {
            text = korean < cells.size() ? cells[korean] : "";
            if (text.empty())
                lines.complain(
                    canvas::formatText("vqStringManager::parseStringData %s data is null(line=%s)", {cells[0], *line}));
        }
        m_texts.try_emplace(cells[key], std::move(text));
    }
}

const std::string& vqStringManager::getString(std::string_view key) const {
    static const std::string none;
    auto found = m_texts.find(key);
    return found == m_texts.end() ? none : found->second;
}
