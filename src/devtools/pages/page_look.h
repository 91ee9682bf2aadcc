// What the developers' pages share. They are plain, and in English whatever the game speaks.
#pragma once
#include "canvas/picture.h"
#include "canvas/text.h"
#include "engine/menu_item.h"
#include "framework/kit/card_list.h"

namespace devtools {
constexpr int pageHeight = 0, buildLineHeight = 1, pageButtonsHeight = 10;

void soundOfTap();
void soundOfRefusal();

class Page : public canvas::ColorLayer {
public:
    bool init() { return ColorLayer::init({111, 183, 255}, 255); }
};

struct Plate { // a picture, stretched to a size, with words that fit on it
    canvas::Ptr<canvas::Node> node;
    canvas::Node* picture;
    canvas::Text* words;

    Plate(std::string_view file, canvas::Vec2 size, std::string_view text, float fontSize);
    void write(std::string_view text) const;
};

// By its top left corner in the window. Its tap is told by its number.
void addPlateButton(canvas::Menu& menu, const Plate& plate, int number, canvas::Vec2 corner,
                    std::function<void(int)> clicked);

class WordCards : public vqCommonScrollViewCardList { // a grid as wide as the window
public:
    // On a page, above the strip that the scene keeps for its buttons.
    template<class List> static List* addTo(canvas::Node& page, vqInventoryListener& listener) {
        return addCardList<List>(&page, frame(), &listener);
    }

protected:
    void deal(int columns, std::span<const std::string> words);

private:
    static canvas::Rect frame();
};
}
