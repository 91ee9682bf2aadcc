#include "story/cinema/cut_subtitle.h"
#include "engine/language.h"
#include "framework/kit/ink.h"
#include "gamedata/string_table.h"
#include "story/cinema/element.h"
#include "story/cinema/screen_cuts.h"
#include "story/cinema/stage.h"

using namespace canvas;

float story::usableFontSize(float size) {
    constexpr float largest = 256;
    return size < 1 ? TextStyle{}.size : std::min(size, largest);
}

void vqCinemaCutSubtitle::parseData(const Element& e) {
    m_msg = e.text("msg");
    m_pos = e.point("pos", {});
    m_fontSize = e.whole("font_size", -1);
    m_shadowSize = e.whole("font_shadow_size", -1);
    m_rotate = e.whole("rotate", -1);
    m_fontWidth = e.number("font_width", -1);
    parseColor(e, "font_color", m_color);
    parseColor(e, "font_shadow_color", m_shadowColor);
    const std::string align = e.text("align");
    m_align = align == "right" ? Align::End : align == "left" ? Align::Start : Align::Centre;
}

void vqCinemaCutSubtitle::startScene() {
    vqCinemaCutCommon::startScene();
    if (const auto* image = dynamic_cast<vqCinemaCutImage*>(getParent()); image && image->getSprite())
        addSubtitle(*image->getSprite());
}

void vqCinemaCutSubtitle::addSubtitle(Node& picture) const {
    constexpr int widestStroke = 32;
    const float share = engine::traitsOf().isDense ? 0.8f : 1;
    const framework::Ink ink{m_color.to.rgb(), m_shadowColor.to.rgb(),
                             uint8_t(std::clamp(m_shadowSize, 0, widestStroke))};
    Node* words = picture.add(
        framework::makeLabel(textOf(m_msg), story::usableFontSize(float(m_fontSize) * share), ink, m_align), 4);
    words->setPosition(m_pos);
    words->setAngle(float(m_rotate));
    framework::fit(*words, m_fontWidth);
}

void vqImageSubtitleData::parseData(const Element& e) {
    m_src = e.file("src");
    for (const Element& child : e.children())
        if (child.kind() == "subtitle")
            addChild(build<vqCinemaCutSubtitle>(), child);
}

void vqImageSubtitleData::addSubtitle(Node* picture) const {
    for (const auto& child : m_children)
        if (picture)
            static_cast<const vqCinemaCutSubtitle&>(*child).addSubtitle(*picture);
}
