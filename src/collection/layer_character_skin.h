// One outfit of a person, in a small frame above its name.
#pragma once
#include "framework/kit/widgets.h"

class vqLayerCharacterSkin : public canvas::Layer {
public:
    static constexpr canvas::Vec2 cellSize{160, 170};

    void initLayer(int character, const std::string& skin, bool selected);
    void updateLayer(bool selected);                      // draws it anew
    int getCharacterIndex() const { return m_character; } // spare
    const std::string& getSkin() const { return m_skin; }

private:
    framework::Widgets m_widgets;
    int m_character = -1;
    std::string m_skin;
};
