#include "story/image_subtitle_data_manager.h"
#include "canvas/files.h"
#include "story/cinema/cut_subtitle.h"
#include "story/cinema/element.h"

void vqImageSubtitleDataManager::init() {
    constexpr const char* file = "image_subtitle.xml";
    m_byPicture.clear();
    vqTinyXmlSystem xml;
    if (!canvas::files::exists(file) || !xml.loadFile(file))
        return;
    for (const story::Element& image : story::Element(xml.getFirstChildElement("data")).children("image")) {
        auto entry = std::make_shared<vqImageSubtitleData>();
        entry->parseData(image);
        m_byPicture.emplace(entry->getSrc(), entry);
    }
}

const vqImageSubtitleData* vqImageSubtitleDataManager::getImageSubtitleData(std::string_view picture) const {
    const auto found = m_byPicture.find(picture);
    return found == m_byPicture.end() ? nullptr : found->second.get();
}

void vqImageSubtitleDataManager::addSubtitle(std::string_view picture, canvas::Node* on) const {
    if (const vqImageSubtitleData* entry = getImageSubtitleData(picture))
        entry->addSubtitle(on);
}
