#pragma once
#include "support/gamedata_fixture.h"

// A new game with two chapters: the first has the stories 1 to 4, the second story 5.
struct NewGame : GameData {
    NewGame() {
        write("chapter", "index,next_chapter_index,first_story_index\nBEGIN\n1001,1002,1\n1002,-1,5\nEND\n");
        write("story", "index,chapter_index,story_order,prev_story_index,next_story_index\nBEGIN\n"
                       "1,1001,3,-1,2;-1\n2,1001,2,-1,\n3,1001,1,,\n4,1001,1,1;2,\n5,1002,1,-1,\nEND\n");
        tables.init();
        initHNDateData(0, "");
        save.initGame();
    }
};
