#pragma once
#include "engine/xml.h"

namespace story {

// One element of a script. Scripts may be downloaded: whatever they say, numbers come out finite and of a size that
// nothing overflows with, and names of files stay inside the game's folders.
class Element {
public:
    explicit Element(const vqTinyXmlSystem::Element* element) // null has no children
        : m_element(element) {}

    std::string kind() const;                                        // its name, in small letters
    std::vector<Element> children(const char* name = nullptr) const; // all, or those of exactly this name

    bool has(const char* attribute) const;
    std::string text(const char* attribute, std::string otherwise = "") const;
    std::string file(const char* attribute, std::string otherwise = "") const; // "": it leads outside
    bool flag(const char* attribute, bool otherwise) const;
    float number(const char* attribute, float otherwise) const;
    int whole(const char* attribute, int otherwise) const;
    std::vector<std::string> words(const char* attribute) const; // between commas
    std::vector<float> numbers(const char* attribute) const;     // 0 for a word that is none
    CVector2<float> point(const char* attribute, CVector2<float> otherwise) const;

private:
    const vqTinyXmlSystem::Element* m_element;
};
}
