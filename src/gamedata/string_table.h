// Every text that the player reads, by its key, in the player's language.
#pragma once
#include "canvas/format.h"
#include "engine/language.h"
#include "engine/singleton.h"

class vqStringManager : public vqSingleton<vqStringManager> {
public:
    void init();                   // in the language that the player chose
    void initString(int language); // an engine::Language; where a text is missing, the Korean one
    void clear() { m_texts.clear(); }
    const std::string& getString(std::string_view key) const; // "" without such a key; gone when the language changes
    bool isExistString(std::string_view key) const { return m_texts.find(key) != m_texts.end(); }

    // The text as a pattern, filled: format("msg_104", done, all).
    template<class... A> std::string format(std::string_view key, const A&... values) const {
        return canvas::formatText(getString(key), {canvas::Value(values)...});
    }

private:
    std::map<std::string, std::string, std::less<>> m_texts;
};

inline const std::string& textOf(std::string_view key) { return vqStringManager::the().getString(key); }

inline std::string_view getLanguageStringFieldName(int language) { return engine::traitsOf(language).column; }
inline std::string getLanguageTitle(int language) { return textOf(engine::traitsOf(language).title); }
