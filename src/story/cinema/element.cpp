#include "story/cinema/element.h"
#include "canvas/files.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/string_helper.h"
#include <tinyxml2.h>

namespace story {
namespace {
float tamed(float number) {
    constexpr float largest = 100000;
    return std::isnan(number) ? 0 : std::clamp(number, -largest, largest);
}
}

std::string Element::kind() const {
    std::string name = m_element->Name();
    return vqLib::toLowerCase(name);
}

std::vector<Element> Element::children(const char* name) const {
    std::vector<Element> found;
    for (auto* child = m_element ? m_element->FirstChildElement(name) : nullptr; child;
         child = child->NextSiblingElement(name))
        found.emplace_back(child);
    return found;
}

bool Element::has(const char* attribute) const { return m_element->Attribute(attribute); }

std::string Element::text(const char* attribute, std::string otherwise) const {
    vqTinyXmlSystem::getStringAttributeValue(m_element, attribute, otherwise);
    return otherwise;
}

std::string Element::file(const char* attribute, std::string otherwise) const {
    std::string name = text(attribute, std::move(otherwise));
    if (name.empty() || canvas::files::isSafeName(name))
        return name;
    vqLogger::the().log(vqLogger::Error, "script, line %d: \"%s\" leads outside", m_element->GetLineNum(), attribute);
    return "";
}

bool Element::flag(const char* attribute, bool otherwise) const {
    return vqTinyXmlSystem::getBoolAttributeValue(m_element, attribute, otherwise);
}

float Element::number(const char* attribute, float otherwise) const {
    return tamed(vqTinyXmlSystem::getFloatAttributeValue(m_element, attribute, otherwise));
}

int Element::whole(const char* attribute, int otherwise) const { return int(number(attribute, float(otherwise))); }

std::vector<std::string> Element::words(const char* attribute) const { return vqLib::Tokenize(text(attribute), ","); }

std::vector<float> Element::numbers(const char* attribute) const {
    std::vector<float> found;
    for (const std::string& word : words(attribute))
        found.push_back(tamed(vqStringHelper::parseFloat(word)));
    return found;
}

CVector2<float> Element::point(const char* attribute, CVector2<float> otherwise) const {
    const CVector2<float> read = vqTinyXmlSystem::getVector2fAttributeValue(m_element, attribute, otherwise);
    return {tamed(read.x), tamed(read.y)};
}
}
