#include "story/windows/looks.h"
#include "framework/game.h"
#include "gamedata/stories.h"
#include "gamedata/string_table.h"

namespace story {

std::string chapterClearTitle(int chapter) {
    const vqGameDataChapter* row = vqGameDataChapterManager::the().getCommonGameDataByIndex(chapter);
    return (row ? row->getChapterTitleNumber() + " " : "") + textOf("msg_69");
}

void playSound(const char* name) { vqGame::the().playSound(std::string("sound/") + name, "mp3"); }
}
