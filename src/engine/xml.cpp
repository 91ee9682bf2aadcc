/*
 * Holds one tinyxml2 document and reads attributes from its elements. loadFile gets the bytes and
 * passes them to loadFromData, which parses them; getFirstChildElement is then the way in.
 * Elements belong to the document, so pointers to them die with close, with another loadFromData
 * and with this object. The attribute readers are static and need an element that is not null.
 */
#include "engine/xml.h"
#include "canvas/files.h"
#include "engine/logger.h"
#include "engine/string_helper.h"
#include <tinyxml2.h>

// Defined here and not in the header, which only declares XMLDocument: unique_ptr needs the full
// type to delete it.
vqTinyXmlSystem::vqTinyXmlSystem() = default;
vqTinyXmlSystem::~vqTinyXmlSystem() = default;

bool vqTinyXmlSystem::loadFile(const std::string& file) {
    // A file that can't be read becomes empty text, which loadFromData logs and refuses.
    return !m_document && loadFromData(file, canvas::files::read(file).value_or(""));
}

bool vqTinyXmlSystem::loadFromData(const std::string& name, std::string_view bytes) {
    // The document stays even if parsing fails, so loadFile refuses until close is called.
    m_document = std::make_unique<tinyxml2::XMLDocument>();
    if (m_document->Parse(bytes.data(), bytes.size()) == tinyxml2::XML_SUCCESS)
        return true;
    if (bytes.empty())
        vqLogger::the().log(vqLogger::Error, "TiXml fail TIXML_ERROR_DOCUMENT_EMPTY: %s is missing or empty", name);
    else
        vqLogger::the().log(vqLogger::Error, "TiXml fail %s, line %d: %s", name, m_document->ErrorLineNum(),
                            m_document->ErrorName());
    return false;
}

void vqTinyXmlSystem::close() { m_document.reset(); }

const tinyxml2::XMLElement* vqTinyXmlSystem::getFirstChildElement(const char* name) const {
    // A null name matches the first element of any name.
    return m_document ? m_document->FirstChildElement(name) : nullptr;
}

namespace {
// Sifts out text that is a number only at its start: "12px" gives null and so the default, where
// parseInt alone would read 12.
const char* numberText(const tinyxml2::XMLElement* element, const char* name) {
    const char* text = element->Attribute(name);
    return text && vqStringHelper::isNumber(text) ? text : nullptr;
}
}

int vqTinyXmlSystem::getIntAttributeValue(const Element* element, const char* name, int otherwise) {
    const char* text = numberText(element, name);
    // isNumber also accepts fractions, and parseInt then stops at the point: "3.7" gives 3.
    return text ? vqStringHelper::parseInt(text) : otherwise;
}

float vqTinyXmlSystem::getFloatAttributeValue(const Element* element, const char* name, float otherwise) {
    const char* text = numberText(element, name);
    return text ? vqStringHelper::parseFloat(text) : otherwise;
}

bool vqTinyXmlSystem::getBoolAttributeValue(const Element* element, const char* name, bool otherwise) {
    const char* text = element->Attribute(name);
    // The default is for a missing attribute only: "yes" is false even if the default is true.
    return text ? vqStringHelper::parseBool(text) : otherwise;
}

void vqTinyXmlSystem::getStringAttributeValue(const Element* element, const char* name, std::string& out) {
    // Without the attribute `out` keeps its value, so the caller puts the default there
    // beforehand.
    if (const char* text = element->Attribute(name))
        out = text;
}

CVector2<float> vqTinyXmlSystem::getVector2fAttributeValue(const Element* element, const char* name,
                                                           CVector2<float> otherwise) {
    const char* text = element->Attribute(name);
    // Stays false when the attribute is missing, so the last line covers both a missing and an
    // incomplete vector.
    bool ok = false;
    const CVector2<float> value = text ? vqStringHelper::parseVector2f(text, ok) : otherwise;
    return ok ? value : otherwise;
}

vqRect<float> vqTinyXmlSystem::getRectfAttributeValue(const Element* element, const char* name,
                                                      vqRect<float> otherwise) {
    const char* text = element->Attribute(name);
    std::array<float, 4> n;
    // All four numbers or none: "1,2,3" gives the whole default, and the partly filled array is
    // not used.
    return text && vqStringHelper::parseNumbers(text, n) ? vqRect<float>{n[0], n[1], n[2], n[3]} : otherwise;
}

vqColorF vqTinyXmlSystem::getColorAttributeValue(const Element* element, const char* name, vqColorF otherwise) {
    const char* text = element->Attribute(name);
    // As with bool, only a missing attribute gives the default; text without hex digits gives zero
    // in all four channels.
    return text ? vqStringHelper::parseColorF(text) : otherwise;
}

const tinyxml2::XMLElement* vqTinyXmlSystem::getElementWidthAttribute(const Element* element, std::string_view kind,
                                                                      const char* attribute, std::string_view value) {
    // Looks at the siblings only, not at children. A null element ends the loop at once and gives
    // null.
    for (; element; element = element->NextSiblingElement())
        if (const char* text = element->Attribute(attribute); text && kind == element->Name() && value == text)
            return element;
    return nullptr;
}
