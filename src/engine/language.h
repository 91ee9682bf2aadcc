// The player's language, and all that follows from it: which files are his, their print, the room that texts need.
#pragma once
#include "prelude.h"

namespace engine {
enum Language { English, Korean, Japanese }; // as they stand in files and go to the server

struct LanguageTraits {
    std::string_view column;                 // of the text table
    std::string_view title;                  // the key of its own name; "" for a number that is no language
    std::string_view folder;                 // a file in it stands for every other of the same name
    std::array<std::string_view, 2> endings; // "ui/wait_jp.png" stands for "ui/wait.png"
    std::string_view font;                   // the only one that has its signs; "": any
    bool isDense = false;                    // signs of many strokes, which clog in small or bold print
};

Language language();
const LanguageTraits& traitsOf(int language = engine::language());
void setLanguage(int language);                          // the save does; whatever is asked from now on follows
void setLanguageRoots(std::vector<std::string> folders); // where the languages' folders lie; the package's own at first

// The file that the player's language has in place of this one: asked whenever it is opened, never kept.
std::string inLanguage(std::string_view file);

template<class T> T byLanguage(T english, T korean, T japanese) {
    return language() == English ? english : language() == Japanese ? japanese : korean;
}
}

std::string TEXTURE_FONT_NAME(bool asPath, bool = false, std::string_view name = "");
