#include "collection/page_looks.h"
#include "engine/language.h"
#include "gamedata/collection.h"
#include "gamedata/string_table.h"

namespace collection {

framework::Widget inJapanese(framework::Widget label, float fontSize) {
    if (engine::traitsOf().isDense)
        label.fontSize = fontSize;
    return label;
}

std::string inOneLine(std::string text) {
    std::ranges::replace(text, '|', ' ');
    return text;
}

std::string hintOf(const vqGameDataCollection& entry) {
    const std::string hint = inOneLine(entry.getOpenDesc());
    const bool isTitle = entry.openStringId.empty() && !hint.empty();
    return isTitle ? vqStringManager::the().format("collection_from_story", hint) : hint;
}
}
