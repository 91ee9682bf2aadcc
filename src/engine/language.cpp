#include "engine/language.h"
#include "canvas/files.h"

using namespace canvas;

namespace engine {
namespace {
constexpr LanguageTraits english{
    .column = "en", .title = "language_2", .folder = "en/", .endings = {"_en"}, .font = ""};
constexpr LanguageTraits korean{
    .column = "ko", .title = "language_1", .folder = "loading_webtoon/", .endings = {"_ko", "_kr"}, .font = ""};
constexpr LanguageTraits japanese{.column = "jp",
                                  .title = "language_3",
                                  .folder = "loading_webtoon/",
                                  .endings = {"_jp"},
                                  .font = "font/NotoSansMonoCJKjp-Bold.otf",
                                  .isDense = true};
constexpr LanguageTraits unknown{.column = "ko", .title = "", .folder = "loading_webtoon/", .endings = {}, .font = ""};

int spoken = English;
std::vector<std::string> roots{""};

void findFiles() {
    std::vector<std::string> folders = roots;
    for (std::string& folder : folders)
        folder += traitsOf().folder;
    files::setFirstPaths(std::move(folders));
}
}

Language language() { return Language(spoken); }

const LanguageTraits& traitsOf(int language) {
    switch (Language(language)) {
    case English: return english;
    case Korean: return korean;
    case Japanese: return japanese;
    }
    return unknown;
}

void setLanguage(int language) {
    spoken = language;
    findFiles();
}

void setLanguageRoots(std::vector<std::string> folders) {
    roots = std::move(folders);
    findFiles();
}

std::string inLanguage(std::string_view file) {
    const size_t end = std::min(file.rfind('.'), file.size());
    for (const std::string_view ending : traitsOf().endings) {
        std::string own(file);
        if (own.insert(end, ending); !ending.empty() && files::exists(own))
            return own;
    }
    return std::string(file);
}
}

std::string TEXTURE_FONT_NAME(bool asPath, bool, std::string_view name) {
    if (!asPath)
        return std::string(name);
    if (const std::string_view only = engine::traitsOf().font; !only.empty())
        return std::string(only);
    return "font/" + std::string(name.empty() ? "BMHANNAPro.ttf" : name);
}
