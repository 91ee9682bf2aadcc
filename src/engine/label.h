#pragma once
#include "canvas/text.h"
#include "engine/types.h"

// A text with a stroke around it or a shadow behind it. "|" breaks a line.
class vqLabelShadow : public canvas::Node {
public:
    // Colours go from 0 to 255 here. The anchor of the text follows from its alignments. As a stroke of width 0 there
    // is no copy behind it at all.
    bool init(std::string_view text, int fontSize, canvas::Align h, canvas::Align v, vqColorF shadowColor,
              vqColorF textColor, bool outline = false, CVector2<float> box = {-1, -1}, bool stroke = true,
              int strokeWidth = 0, std::string_view font = "", bool fontIsFile = true);
    void setString(std::string_view text);
    const std::string& getString() const { return m_main->text(); }
    void setOpacity(uint8_t) override;                                // of the text and of what lies behind it
    void setAlpha(float alpha) { setOpacity(vqColorF::byte(alpha)); } // 0..1
    void makeHeavy(); // as all with a stroke are: titles and buttons are seen before the small print
    canvas::Text* getMainLabel() const { return m_main; } // spare
    canvas::Text* getBackLabel() const { return m_back; } // spare; may be null

private:
    canvas::Text* m_main = nullptr;
    canvas::Text* m_back = nullptr;
};

// The named one, or what the player's language needs; "": the usual one.
std::string fontOfPlayer(std::string_view font);

// Colours from 0 to 1; the anchor is the top left corner.
canvas::Ptr<canvas::Text> makeTextLabel(std::string_view text, vqColorF color, std::string_view font, float fontSize,
                                        CVector2<float> box = {-1, -1}, canvas::Align h = canvas::Align::Start,
                                        canvas::Align v = canvas::Align::Start, bool fontIsFile = true);
// A layer with such a label, whose top centre is at the layer's origin.
canvas::Ptr<canvas::Layer> makeTextLayer(std::string_view text, vqColorF color, std::string_view font, float fontSize,
                                         CVector2<float> box = {-1, -1}, canvas::Align h = canvas::Align::Start,
                                         canvas::Align v = canvas::Align::Start, bool fontIsFile = true);
