#pragma once
#include "engine/types.h"

namespace tinyxml2 {
class XMLDocument;
class XMLElement;
}

// One parsed document, and readers for the attributes of its elements. A value that can't be read is the default.
class vqTinyXmlSystem {
public:
    using Element = tinyxml2::XMLElement;
    vqTinyXmlSystem();
    ~vqTinyXmlSystem();

    bool loadFile(const std::string& file);                             // refused while another document is loaded
    bool loadFromData(const std::string& name, std::string_view bytes); // takes the place of a loaded one
    void close();
    const Element* getFirstChildElement(const char* name) const;

    static int getIntAttributeValue(const Element*, const char* name, int otherwise);
    static float getFloatAttributeValue(const Element*, const char* name, float otherwise);
    static bool getBoolAttributeValue(const Element*, const char* name,
                                      bool otherwise); // true only for "true", in any case
    static void getStringAttributeValue(const Element*, const char* name, std::string& out);
    static CVector2<float> getVector2fAttributeValue(const Element*, const char* name, CVector2<float> otherwise);
    static vqRect<float> getRectfAttributeValue(const Element*, const char* name, vqRect<float> otherwise);
    static vqColorF getColorAttributeValue(const Element*, const char* name, vqColorF otherwise); // spare
    // The element itself or the first one behind it of this kind, whose attribute holds exactly the value.
    static const Element* getElementWidthAttribute(const Element*, std::string_view kind, const char* attribute,
                                                   std::string_view value);
    static bool isExistElementWidthAttribute(const Element* e, std::string_view kind, const char* attribute,
                                             std::string_view value) { // spare
        return getElementWidthAttribute(e, kind, attribute, value) != nullptr;
    }

private:
    std::unique_ptr<tinyxml2::XMLDocument> m_document;
};
