#pragma once
#include "engine/singleton.h"

class vqImageSubtitleData;
namespace canvas {
class Node;
}

// The words that lie on pictures outside of cutscenes, from "image_subtitle.xml". Pictures are named without ".png".
class vqImageSubtitleDataManager : public vqSingleton<vqImageSubtitleDataManager> {
public:
    void init();
    const vqImageSubtitleData* getImageSubtitleData(std::string_view picture) const; // null: it has none
    void addSubtitle(std::string_view picture, canvas::Node* on) const;              // if it has any

private:
    std::map<std::string, std::shared_ptr<vqImageSubtitleData>, std::less<>> m_byPicture;
};
