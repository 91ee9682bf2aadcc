#include "collection/page_looks.h"
#include "gamedata/string_table.h"
#include "progress/save.h"

namespace collection {

framework::Widget inJapanese(framework::Widget label, float fontSize) {
    if (vqSave::the().getLanguage() == vqSave::Japanese)
        label.fontSize = fontSize;
    return label;
}

std::string inOneLine(std::string text) {
    std::ranges::replace(text, '|', ' ');
    return text;
}

}
